#pragma once

#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"

#include <array>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Shared
{
// The six neighbours of a cell. The first four values are the cell's sides. They are the indices of all lists that have
// one entry for each side.
enum class BlockDirection
{
    Front = 0,
    Left = 1,
    Back = 2,
    Right = 3,
    Above = 4,
    Below = 5
};

inline constexpr std::array BlockSides{BlockDirection::Front, BlockDirection::Left, BlockDirection::Back,
                                       BlockDirection::Right};
inline constexpr int BlockDirectionCount = 6;

// The offset from a cell to its neighbour in that direction. The front is towards -z.
Vector3Int ToVector3Int(BlockDirection direction);
// The rotation that turns something modelled on the front of a block to that side.
Quaternion ToRotation(BlockDirection direction);
BlockDirection GetOpposite(BlockDirection direction);

// `BlockDirectionByIndex`, `GetNextClockwise` and `GetNextCounterclockwise` go round all six directions in the order of
// their numbers, `Above` and `Below` included. At present only a test calls `GetNextClockwise` and
// `GetNextCounterclockwise`, and nothing calls `RandomBlockDirection`.
BlockDirection BlockDirectionByIndex(int index);
BlockDirection GetNextClockwise(BlockDirection direction);
BlockDirection GetNextCounterclockwise(BlockDirection direction);
BlockDirection RandomBlockDirection(Random& random);
}
