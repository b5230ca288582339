#pragma once

#include "Engine/Math/Vector.h"

#include <limits>

namespace Corvalenta
{
// One step towards a target that may move, without overshooting. From rest, 59 % of the way is done after `smoothTime`
// seconds, and 98 % after three times as many, unless `maxSpeed` (units per second) takes longer.
// `velocity` belongs to the caller, who keeps it from step to step.
Vector3 SmoothDamp(Vector3 current, Vector3 target, Vector3& velocity, float smoothTime, float deltaTime,
                   float maxSpeed = std::numeric_limits<float>::infinity());
}
