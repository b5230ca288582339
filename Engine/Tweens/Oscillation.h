#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta::Detail
{
// Swings for tweens that return to where they began. `share` is how far the tween has come, eased: at 1 both functions
// are 0.

// Begins at 0 and reaches 1 in the first swing. The swings to the other side are smaller by the factor `elasticity`.
float PunchAt(float share, int vibration, float elasticity);

// Irregular, within -1..1 on each axis, from the very beginning.
Vector3 ShakeAt(float share, int vibration);
}
