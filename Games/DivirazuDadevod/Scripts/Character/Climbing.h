#pragma once

#include "Engine/Math/Vector.h"

#include <optional>

namespace Corvalenta
{
class Body;
class Node;
struct QueryFilter;
}

// How the character and the monsters climb.
namespace Corvalenta::DivirazuDadevod
{
// The time from the end of a climb until the climber stands on top.
inline constexpr double MountSeconds = 0.2;

// If something climbable among `obstacles` stands right ahead of the climber, at `height` above his feet, returns the
// place on top of it. The climber's collider must reach less than 0.4 ahead of him, because he doesn't come near enough
// otherwise.
std::optional<Vector3> FindLedge(const Node& climber, float height, const QueryFilter& obstacles);

// Climbs for one frame. Once the ledge is within reach, moves nothing and returns false.
bool ClimbTowards(Vector3 ledge, Body& climber, float speed);
}
