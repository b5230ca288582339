/*
 * Answers questions about directions from one table, which holds the step from an even row and the
 * yaw for each direction. The steps for odd rows are derived from it, and turning is arithmetic on
 * the enum's values, which therefore must run clockwise.
 */
#include "Legacy/Scripts/Foundation/CellDirections.h"

#include "Engine/Engine.h"

#include <array>

namespace Corvalenta::Legacy::CellDirections
{
namespace
{
struct Way
{
    Vector2Int Step;
    float Yaw;
};

// The diagonal directions are turned 5 degrees further towards the row than those of regular hexagons.
constexpr std::array<Way, Count> Ways{{
    {{0, 1}, 35},
    {{1, 0}, 90},
    {{0, -1}, 145},
    {{-1, -1}, 215},
    {{-1, 0}, 270},
    {{-1, 1}, 325},
}};

// The entries of `Ways` must stand in the order of `CellDirection`, whose value is the index.
const Way& WayOf(CellDirection direction)
{
    return Ways[static_cast<std::size_t>(direction)];
}

// `steps` must not be negative, since `%` could then give a negative result. One step back is
// therefore 5 forward: `UpperRight` (0) becomes `UpperLeft` (5).
CellDirection Turn(CellDirection direction, int steps)
{
    return static_cast<CellDirection>((static_cast<int>(direction) + steps) % Count);
}
}

CellDirection RandomValue()
{
    return static_cast<CellDirection>(Engine::Current().GetRandom().Int(0, Count));
}

Vector2Int ToVector2Int(CellDirection direction)
{
    return WayOf(direction).Step;
}

Vector3Int ToVector3Int(CellDirection direction)
{
    return {ToVector2Int(direction), 0};
}

Vector3Int ToOddVector3Int(CellDirection direction)
{
    const Vector3Int step = ToVector3Int(direction);
    // Odd rows lie half a cell further right, so their diagonal steps get 1 more in x: `UpperLeft`
    // (-1, 1) becomes (0, 1), while `Right` stays (1, 0).
    return {step.x + std::abs(step.y), step.y, 0};
}

CellDirection GetOpposite(CellDirection direction)
{
    return Turn(direction, Count / 2);
}

CellDirection GetNextClockwise(CellDirection direction)
{
    return Turn(direction, 1);
}

CellDirection GetNextCounterclockwise(CellDirection direction)
{
    return Turn(direction, Count - 1);
}

Quaternion ToRotation(CellDirection direction)
{
    return FromEuler(0, WayOf(direction).Yaw, 0);
}
}
