#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::GameHub
{
// Random angles in degrees for a coin in flight, which is tilted a little and turned any way.
inline Vector3 DrawCoinTumble(Random& random)
{
    return Vector3(Vector3Int{random.Int(-30, 39), random.Int(0, 360), random.Int(-30, 39)});
}
}
