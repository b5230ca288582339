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
// The neighbours of a cell. The first four are its sides, and index all lists that have an entry for each side.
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

// The way to that neighbour; the front is towards -z.
Vector3Int ToVector3Int(BlockDirection direction);
// Carries what is modelled on the front of a block to that side.
Quaternion ToRotation(BlockDirection direction);
BlockDirection GetOpposite(BlockDirection direction);

// These go round all six, in the order of their numbers.
BlockDirection BlockDirectionByIndex(int index);
BlockDirection GetNextClockwise(BlockDirection direction);
BlockDirection GetNextCounterclockwise(BlockDirection direction);
BlockDirection RandomBlockDirection(Random& random);
}
