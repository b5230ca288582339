#pragma once

#include "Engine/Math/Quaternion.h"

// The neighbours of a cell in a grid of hexagons. Rows are parallel to the x axis, and y is the number of the row. Rows
// with an odd number are shifted to the right by half a cell.
namespace Corvalenta::Legacy
{
enum class CellDirection
{
    UpperRight,
    Right,
    LowerRight,
    LowerLeft,
    Left,
    UpperLeft
};

namespace CellDirections
{
inline constexpr int Count = 6;

CellDirection RandomValue();

// The offset from a cell in an even row to its neighbour.
Vector2Int ToVector2Int(CellDirection direction);
Vector3Int ToVector3Int(CellDirection direction);
// The offset from a cell in an odd row to its neighbour.
Vector3Int ToOddVector3Int(CellDirection direction);

CellDirection GetOpposite(CellDirection direction);
CellDirection GetNextClockwise(CellDirection direction);
CellDirection GetNextCounterclockwise(CellDirection direction);

// Rotates something that faces forward so that it faces `direction`.
Quaternion ToRotation(CellDirection direction);
}
}
