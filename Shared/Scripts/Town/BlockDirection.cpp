/*
 * Converts block directions into offsets, rotations and other directions. The tables are indexed
 * by the numbers of `BlockDirection`, so a change to its order must be made in each of them too.
 */
#include "Shared/Scripts/Town/BlockDirection.h"

#include "Engine/Random/Random.h"

#include <utility>

namespace Corvalenta::Shared
{
Vector3Int ToVector3Int(BlockDirection direction)
{
    constexpr Vector3Int offsets[] = {{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}};
    return offsets[std::to_underlying(direction)];
}

Quaternion ToRotation(BlockDirection direction)
{
    // Degrees about x, y and z: each side is a further quarter turn about y, while `Above` and
    // `Below` tilt about x.
    constexpr Vector3 angles[] = {{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {-90, 0, 0}};
    return FromEuler(angles[std::to_underlying(direction)]);
}

BlockDirection GetOpposite(BlockDirection direction)
{
    using enum BlockDirection;
    constexpr BlockDirection opposites[] = {Back, Right, Front, Left, Below, Above};
    return opposites[std::to_underlying(direction)];
}

BlockDirection BlockDirectionByIndex(int index)
{
    // The index must not be negative, since `%` keeps the sign: 7 gives `Left`, but -1 stays -1,
    // which is no direction.
    return static_cast<BlockDirection>(index % BlockDirectionCount);
}

BlockDirection GetNextClockwise(BlockDirection direction)
{
    return BlockDirectionByIndex(std::to_underlying(direction) + 1);
}

BlockDirection GetNextCounterclockwise(BlockDirection direction)
{
    // Adds 5 instead of subtracting 1 to keep the index from going negative: `Front` gives 0 + 6 -
    // 1 = 5, which is `Below`.
    return BlockDirectionByIndex(std::to_underlying(direction) + BlockDirectionCount - 1);
}

BlockDirection RandomBlockDirection(Random& random)
{
    return BlockDirectionByIndex(random.Int(0, BlockDirectionCount));
}
}
