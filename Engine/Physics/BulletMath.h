#pragma once

#include "Engine/Math/Pose.h"

class btQuaternion;
class btTransform;
class btVector3;

// Conversions between our types and those of the physics library. Axes and the direction of rotations are the same on
// both sides.
namespace Corvalenta::Detail
{
btVector3 ToBullet(Vector3 vector);
btQuaternion ToBullet(Quaternion rotation);
btTransform ToBullet(const Pose& pose);
Vector3 FromBullet(const btVector3& vector);
Pose FromBullet(const btTransform& transform);

// Throws `std::invalid_argument` if a value is not a finite number. Call this before changing anything: the library
// accepts such values without complaint, and then finds no contacts near them any more.
void RequireNumbers(Vector3 vector);
void RequireNumbers(const Pose& pose);

// The shortest rotation between the two, as an axis whose length is the angle in radians.
Vector3 SpinBetween(Quaternion from, Quaternion to);
}
