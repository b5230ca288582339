#pragma once

#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::RaraDuvavad
{
// Euler angles of a rotation that is as likely as any other.
inline Vector3 RandomAngles(Random& random)
{
    // Evenly spread over the sphere of headings, then rolled.
    const Vector3 heading = ToEuler(LookRotation(random.OnSphere()));
    return WithZ(heading, random.Float(0, 360));
}
}
