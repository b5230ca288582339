#pragma once

#include "Engine/Math/Vector.h"

#include <glm/gtc/quaternion.hpp>

namespace Corvalenta
{
// `a * b` turns by b first. `rotation * vector` turns the vector.
using Quaternion = glm::quat;

// Degrees about each axis, applied z first, then x, then y.
Quaternion FromEuler(Vector3 degrees);
inline Quaternion FromEuler(float x, float y, float z)
{
    return FromEuler({x, y, z});
}

// The angles from which `FromEuler` makes this rotation, each in 0..360 (360 excluded).
Vector3 ToEuler(Quaternion rotation);

// The rotation with one of its angles replaced. The other two are as `ToEuler` reads them.
Quaternion WithEulerY(Quaternion rotation, float degrees);
Quaternion WithEulerZ(Quaternion rotation, float degrees);

// The axis need not have length 1.
Quaternion AngleAxis(float degrees, Vector3 axis);

// Turns forward into `direction` and up as near to `up` as it can. Without a direction there is no rotation.
Quaternion LookRotation(Vector3 direction, Vector3 up = Axis::Up);

// The shortest turn that takes one direction into the other.
Quaternion FromTo(Vector3 from, Vector3 to);

// The angle of the turn from one rotation to the other, 0..180.
float Angle(Quaternion from, Quaternion to);

// Turns the short way. The share is held within 0..1.
Quaternion Slerp(Quaternion from, Quaternion to, float share);

// Arrives exactly at `to`.
Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees);
}
