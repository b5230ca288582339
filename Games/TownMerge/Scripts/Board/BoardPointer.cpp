#include "Games/TownMerge/Scripts/Board/BoardPointer.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Physics/Physics.h"
#include "Games/TownMerge/Scripts/Board/Board.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr LayerMask EmptySpace = LayerMask{1} << Board::EmptySpaceLayer;
constexpr float PlacementReach = 1000;
constexpr float ReachThroughGlass = 0.36f;
}

BoardPointer::BoardPointer(const Board& board, Vector2 pixel) : _board(board)
{
    if (const Camera* const camera = Camera::Main())
    {
        _ray = camera->ScreenToRay(pixel);
    }
}

TownMergeBlock* BoardPointer::GetBlockUnderCursor() const
{
    const auto hit = _ray ? Physics::Current().Raycast(*_ray, Physics::Endless, {.Layers = ~EmptySpace}) : std::nullopt;
    return hit ? hit->GetNode().GetAbove<TownMergeBlock>(Search::Active) : nullptr;
}

TownMergeBlock* BoardPointer::GetTouchedBlock() const
{
    const auto isMeant = [this](const TownMergeBlock& block)
    {
        return block.IsBehindGlass && !block.House &&
               glm::length(glm::cross(block.Middle() - _ray->Origin, _ray->Direction)) < ReachThroughGlass;
    };
    TownMergeBlock* const first = GetBlockUnderCursor();
    TownMergeBlock* const behind = first && first->House ? _board.Find(isMeant) : nullptr;
    return behind ? behind : first;
}

Vector3 BoardPointer::CursorHitPointOnPlane() const
{
    const Plane water{_board.GetNode().Position(), _board.GetNode().Up()};
    return _ray ? _ray->At(water.Hit(*_ray).value_or(0)) : water.Point;
}

BoardPointer::Placement BoardPointer::GetPlacement(bool getPositionAbove, const TownMergeBlock* lifted) const
{
    const auto spot = _ray ? Physics::Current().Raycast(*_ray, PlacementReach, {.Layers = EmptySpace}) : std::nullopt;
    const Vector3Int cell = _board.CellOf(spot ? spot->GetNode().Position() : CursorHitPointOnPlane());
    return {_board.GetFreeVerticalPosition(getPositionAbove ? Above(cell) : cell, lifted), spot.has_value()};
}
}
