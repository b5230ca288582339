#pragma once

#include "Engine/Scene/Component.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"

namespace Corvalenta::RoziRuriz
{
// Steers the fighter on its node by the joystick of the older toolkit, always at full speed. For scenes without the
// shell. No scene uses it yet.
class RoziRurizPlayerController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { _character = Get<RoziRurizCharacter>(); }
    void OnUpdate() override;

private:
    float _moveSpeed = 5;

    Ref<RoziRurizCharacter> _character;
};
}
