#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class WorldAnchor;
}

namespace Corvalenta::Legacy::Hexa
{
// Shows a player who gets nowhere what he can do next: win an animal that he has enough gems for, or else pay at a near
// arrow. He gets nowhere if he stands still, or runs against the shore of a cell whose arrow points elsewhere.
class Guide final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

private:
    bool IsPlayerBusy() const;
    void PointAtNextGoal();
    // The nearest arrow at which the pointer is clear, or else the nearest one. Null if the player can reach none.
    // Moves the pointer to find out.
    Node* FindArrow() const;
    // False if the pointer lies on an animal's price or on the walking stick, or outside the window.
    bool IsPointerClear() const;

    Ref<WorldAnchor> _pointer;
    double _patience = 2; // seconds without anything happening until the pointer appears

    Vector3 _playersPlace{0};
    double _idleSeconds = 0;
};
}
