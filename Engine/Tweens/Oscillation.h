#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta::Detail
{
// Swings for tweens that return to where they began: both functions are 0 at the shares 0 and 1.

// Reaches 1 in the first swing. The swings to the other side are smaller by the factor `elasticity`.
float PunchAt(float share, int vibration, float elasticity);

// Irregular, within -1..1 on each axis.
Vector3 ShakeAt(float share, int vibration);
}
