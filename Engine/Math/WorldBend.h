#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
// Bends the world with the distance from a pivot: up, or down where the numbers are negative. A value of 1 raises what
// is 10 units away by 0.1, and what is 100 units away by 10.
struct WorldBend
{
    float CurvedX = 0; // along the distance in z
    float CurvedZ = 0; // along the distance in x
    Vector3 Pivot{0};  // its height plays no part

    // By how much a point is drawn above its place.
    float AmountAt(Vector3 point) const
    {
        const float x = point.x - Pivot.x;
        const float z = point.z - Pivot.z;
        return (CurvedX * z * z + CurvedZ * x * x) * 0.001f;
    }

    bool operator==(const WorldBend&) const = default;
};
}
