#pragma once

#include "Engine/Drawing/WorldShape.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizerEngine;

// The ring around the player's feet. Changes its color while the fighter stands on a floe that blinks or sinks, or
// right before one, because a big ball or the joystick may hide the floe itself.
class DangerRing final : public Component
{
public:
    using Companions = WithCompanions<WorldShape>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    Ref<RoziRurizerEngine> _arena;
    Color _dangerColor = Color::White;

    Color _usualColor = Color::White;
};
}
