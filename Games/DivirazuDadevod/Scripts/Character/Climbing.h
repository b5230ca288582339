#pragma once

#include "Engine/Math/Vector.h"

#include <optional>

namespace Corvalenta
{
class Body;
class Node;
}

// What the character and the monsters do alike.
namespace Corvalenta::DivirazuDadevod
{
// From the end of the climb to the place on top.
inline constexpr double MountSeconds = 0.2;

// The place on top of something climbable that stands right ahead, at `height` above the feet. The climber's collider
// must end less than 0.4 before him, or he never comes near enough.
std::optional<Vector3> FindLedge(const Node& climber, float height);

// One frame of the way up. False, and nothing moves, once the ledge is within reach.
bool ClimbTowards(Vector3 ledge, Body& climber, float speed);
}
