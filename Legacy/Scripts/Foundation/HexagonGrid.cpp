/*
 * Computes cell centres and neighbours, both of which depend on whether the row is odd.
 */
#include "Legacy/Scripts/Foundation/HexagonGrid.h"

#include <numbers>

namespace Corvalenta::Legacy
{
Vector3 HexagonGrid::CellCenter(Vector3Int cell) const
{
    constexpr float rowDistance = std::numbers::sqrt3_v<float> / 2;
    // `& 1` also gives 1 for negative odd rows, where `%` would give -1.
    return Vector3(cell.x + 0.5f * (cell.y & 1), 0, cell.y * rowDistance) * Width;
}

Vector3Int HexagonGrid::Neighbour(Vector3Int cell, CellDirection direction)
{
    return cell + (cell.y & 1 ? CellDirections::ToOddVector3Int(direction) : CellDirections::ToVector3Int(direction));
}
}
