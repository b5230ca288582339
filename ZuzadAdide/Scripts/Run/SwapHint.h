#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class WorldAnchor;
}

namespace Corvalenta::ZuzadAdide
{
class CellGrid;
class GameManager;

// Shows a new player what to do: a hand moves a piece to the gap where it belongs, again and again until the player has
// done so.
class SwapHint final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Task<> ShowUntilClosed();
    Task<> MoveHand(Ref<CellGrid> grid, CancellationToken ct);
    Task<> ShowSwap(Vector3 from, Vector3 to, CancellationToken ct);

    Ref<GameManager> _run;
    Ref<WorldAnchor> _hand;
    Ref<Node> _place; // the place in the world at which the hand is shown
};
}
