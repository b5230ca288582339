#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta::Detail
{
// Both are 0 at the ends of 0..1.

// Reaches 1 in its first swing; the swings to the other side shrink to `elasticity`.
float PunchAt(float share, int vibration, float elasticity);

// Irregular, within -1..1 on each axis.
Vector3 ShakeAt(float share, int vibration);
}
