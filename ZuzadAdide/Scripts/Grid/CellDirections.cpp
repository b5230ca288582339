/*
 * Turns a side of a cell into a step, a vector or a rotation, relying on the enum to run clockwise
 * from `Up` as 0.
 */
#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

#include "Engine/Random/Random.h"

namespace Corvalenta::ZuzadAdide::CellDirections
{
CellDirection RandomValue(Random& random)
{
    return static_cast<CellDirection>(random.Int(0, Count));
}

IntVector2 ToIntVector2(CellDirection direction)
{
    constexpr IntVector2 steps[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    return steps[static_cast<int>(direction)];
}

Vector3 ToVector3(CellDirection direction)
{
    const IntVector2 step = ToIntVector2(direction);
    return {step.x, 0, step.y};
}

Quaternion ToRotation(CellDirection direction)
{
    // `Right` is 1 and gives 90 degrees, `Left` is 3 and gives 270.
    return AngleAxis(90.0f * static_cast<float>(direction), Axis::Up);
}
}
