/*
 * Answers what lies below one pixel by casting into the scene anew on each call: a block, a point
 * on the water, or the cell for a dragged block. The spots' layer is left out when blocks are
 * sought and is the sole layer when a spot is sought.
 */
#include "Games/TownMerge/Scripts/Board/BoardPointer.h"

#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr LayerMask EmptySpace = LayerMask{1} << Board::EmptySpaceLayer;
constexpr float ReachThroughGlass = 0.36f; // how far beside the middle of a hidden block the finger may point
}

TownMergeBlock* BoardPointer::GetBlockUnderCursor() const
{
    return Shared::FindUnder<TownMergeBlock>(_pixel, {.Layers = ~EmptySpace});
}

TownMergeBlock* BoardPointer::GetTouchedBlock() const
{
    TownMergeBlock* const first = GetBlockUnderCursor();
    const auto isMeant = [ray = Shared::RayUnder(_pixel)](const TownMergeBlock& block)
    {
        // For a direction of length 1, the cross product's length is the distance from the block's
        // middle to the line of sight. The ray is read only after a block was hit.
        return block.IsBehindGlass && !block.IsFlying &&
               glm::length(glm::cross(block.Middle() - ray->Origin, ray->Direction)) < ReachThroughGlass;
    };
    TownMergeBlock* const behind = first && first->House ? _board.Find(isMeant) : nullptr;
    return behind ? behind : first;
}

Vector3 BoardPointer::CursorHitPointOnPlane() const
{
    return Shared::PointUnder(_pixel, {_board.GetNode().Position(), _board.GetNode().Up()});
}

BoardPointer::Placement BoardPointer::GetPlacement(bool getPositionAbove, const TownMergeBlock* lifted) const
{
    const auto spot = Shared::HitUnder(_pixel, {.Layers = EmptySpace});
    // A spot that was hit names the cell by its own position, wherever on it the finger points.
    const Vector3Int cell = _board.CellOf(spot ? spot->GetNode().Position() : CursorHitPointOnPlane());
    return {_board.GetFreeVerticalPosition(getPositionAbove ? Above(cell) : cell, lifted), spot.has_value()};
}
}
