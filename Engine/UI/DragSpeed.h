#pragma once

#include "Engine/Engine.h"
#include "Engine/Math/Vector.h"

#include <algorithm>

// How fast a finger drags something, which glides on when the finger is lifted.
namespace Corvalenta
{
// The speed after this frame, in which the finger has moved by `way`. `before` is the speed after the last frame.
template <class T>
T SpeedOfDrag(T before, T way)
{
    constexpr float memory = 0.06f; // seconds over which the speed is measured
    const auto seconds = std::max(0.001f, static_cast<float>(Engine::Current().GetClock().Delta(TimeBase::Unscaled)));
    return glm::mix(before, way / seconds, std::min(1.0f, seconds / memory));
}

// The same for the frame in which the finger is lifted. Because that may happen early in the frame, the finger can seem
// to have slowed down: this counts only if it has turned back.
template <class T>
T SpeedAtLift(T before, T way)
{
    const T speed = SpeedOfDrag(before, way);
    return glm::dot(way, before) >= 0 && glm::length(before) > glm::length(speed) ? before : speed;
}
}
