#include "ZuzadAdide/Scripts/Run/SwapHint.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/WorldToUI.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Grid/NextSwap.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(SwapHint, Component, _run, _hand, _place)

void SwapHint::OnStart()
{
    if (!GameManager::KnowsHowToPlay())
    {
        ShowUntilClosed().Forget();
    }
}

Task<> SwapHint::ShowUntilClosed()
{
    _hand->Follow(*_place, -0.5f * Axis::Forward); // at the lower edge of the tile, which stays in sight
    // In the first run the train begins on the intro's grid, which has no gap; in later runs the first grid has one.
    const auto& grids = _run->Grids();
    const Ref<CellGrid> grid = FindNextSwap(*grids.front()) ? grids.front() : grids.back();
    co_await Race([this, grid](CancellationToken ct) { return MoveHand(grid, std::move(ct)); },
                  WaitUntil([run = _run, grid] { return run && (run->IsOver() || (grid && !FindNextSwap(*grid))); }));
    _hand->GetNode().SetActive(false);
}

Task<> SwapHint::MoveHand(Ref<CellGrid> grid, CancellationToken ct)
{
    const auto isTouched = [] { return !GetInput().Fingers().empty(); };
    while (true)
    {
        // The hand is hidden while the player touches the screen.
        co_await WaitUntil([isTouched] { return !isTouched(); });
        const auto swap = grid ? FindNextSwap(*grid) : std::nullopt;
        if (!swap)
        {
            co_return;
        }
        // Only the places are handed on, because the developers' keys may destroy the cells while the hand is shown.
        const Vector3 from = swap->From->GetNode().Position();
        const Vector3 to = swap->To->GetNode().Position();
        co_await Race([this, from, to](CancellationToken ct) { return ShowSwap(from, to, std::move(ct)); },
                      WaitUntil(isTouched));
        _hand->GetNode().SetActive(false);
        co_await Delay(0.5);
    }
}

Task<> SwapHint::ShowSwap(Vector3 from, Vector3 to, CancellationToken ct)
{
    _place->SetPosition(from);
    _hand->GetNode().SetActive(true);
    co_await Delay(0.3);
    co_await MoveTo(*_place, to, 1).Eased(Ease::InOutSine);
    co_await Delay(0.3);
}
}
