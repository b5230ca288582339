#pragma once

#include "Engine/Math/Vector.h"

#include <limits>

namespace Corvalenta
{
// One step towards a target that may move: without overshooting, arriving after about `smoothTime` seconds.
// `velocity` belongs to the caller, who keeps it from step to step.
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed = std::numeric_limits<float>::infinity());
}
