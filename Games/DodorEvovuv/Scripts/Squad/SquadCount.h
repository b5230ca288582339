#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::DodorEvovuv
{
// Shows behind the running squad how much power its runners have, and how much the walls behind the finish line ask
// for. Belongs below the `CharacterEngine`.
class SquadCount final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

private:
    int Power() const;

    Ref<WorldText> _text;
    Color _enoughColor{0.55f, 1, 0.45f};
    // Seen from the runner in the middle. Behind him, because above him the text would cover what he runs towards.
    Vector3 _place{0, 0.32f, -0.95f};

    int _goal = 0; // the health of all walls together; 0 until the run has started
    int _shownPower = 0;
};
}
