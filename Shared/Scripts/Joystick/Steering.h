#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta::Shared
{
// Whether a direction of the joystick means to go anywhere. A finger that has steered and now rests near the middle
// wants to stand, but the joystick still reports its direction.
inline bool IsSteering(Vector2 direction)
{
    constexpr float least = 0.15f;
    return glm::length(direction) > least;
}
}
