/*
 * Each frame, the track ahead of the train is walked block by block, and the mark is put on the
 * first gap found or hidden if there is none. The walk begins at the train's current block and
 * follows the exits, so it sees the track as it lies now, after the player's last swap.
 */
#include "ZuzadAdide/Scripts/Run/GapWarning.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Train/Train.h"

#include <cmath>
#include <numbers>

namespace Corvalenta::ZuzadAdide
{
COMPONENT(GapWarning, Component, _train, _mark)

void GapWarning::OnUpdate()
{
    const Cell* gap = FindGap();
    _mark->SetActive(gap != nullptr);
    _time = gap ? _time + DeltaTime() : 0;
    if (gap)
    {
        constexpr float throbsPerSecond = 2;
        _mark->SetPosition(gap->GetNode().Position());
        // The sine is folded to positive values, which doubles its beat: the scale is 1 at 0 s,
        // 1.15 at 0.25 s and 1 again at 0.5 s. As `_time` returns to 0 without a gap, a new mark
        // starts at its normal size.
        _mark->SetLocalScale(1 + 0.15f * std::abs(std::sin(_time * throbsPerSecond * std::numbers::pi_v<float>)));
    }
}

const Cell* GapWarning::FindGap() const
{
    const CellGrid& grid = _train->GetGrid();
    const Block* last = &_train->CurrentBlock();
    constexpr int blocksOfWarning = 2;
    for (int ahead = 0; ahead < blocksOfWarning && !last->LeadsOutOfGrid(); ++ahead)
    {
        Block* const next = grid.NextBlock(*last);
        if (!next)
        {
            // Beyond the edge of the grid there is no neighbour, so the last piece is marked
            // instead.
            const Cell* gap = grid.GetNeighbour(last->GetCell(), last->ExitDirection());
            return gap ? gap : &last->GetCell();
        }
        // The side of entry decides which end of a piece is its exit. Without this step, the next
        // round could follow the piece the wrong way.
        next->EnterFrom(CellDirections::GetOpposite(last->ExitDirection()));
        last = next;
    }
    return nullptr;
}
}
