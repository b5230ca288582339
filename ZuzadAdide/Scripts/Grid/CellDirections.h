#pragma once

#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"

#include <cstdint>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::ZuzadAdide
{
// Coordinates of a cell in its grid. x is to the right, y is forward, along the world's z axis.
using IntVector2 = Vector2Int;

// The sides of a cell. Up is forward.
enum class CellDirection : std::uint8_t
{
    Up,
    Right,
    Down,
    Left,
};

namespace CellDirections
{
inline constexpr int Count = 4;

// Nothing in the game calls `GetNextClockwise`, `GetNextCounterclockwise` and `RandomValue`.
constexpr CellDirection GetNextClockwise(CellDirection direction)
{
    return static_cast<CellDirection>((static_cast<int>(direction) + 1) % Count);
}
constexpr CellDirection GetOpposite(CellDirection direction)
{
    return static_cast<CellDirection>((static_cast<int>(direction) + 2) % Count);
}
constexpr CellDirection GetNextCounterclockwise(CellDirection direction)
{
    return static_cast<CellDirection>((static_cast<int>(direction) + 3) % Count);
}
CellDirection RandomValue(Random& random);

// A vector of length 1 in that direction.
IntVector2 ToIntVector2(CellDirection direction);
Vector3 ToVector3(CellDirection direction);
// The rotation from forward to that direction.
Quaternion ToRotation(CellDirection direction);
}
}
