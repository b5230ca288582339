#pragma once

#include "Engine/Math/Pose.h"

class btQuaternion;
class btTransform;
class btVector3;

// Both sides have the same axes and the same sense of turning: only the types differ.
namespace Corvalenta::Detail
{
btVector3 ToBullet(Vector3 vector);
btQuaternion ToBullet(Quaternion rotation);
btTransform ToBullet(const Pose& pose);
Vector3 FromBullet(const btVector3& vector);
Pose FromBullet(const btTransform& transform);

// The library takes whatever is no number without complaint, and finds nothing near it any more. Throws
// `std::invalid_argument`, before anything has changed.
void RequireNumbers(Vector3 vector);
void RequireNumbers(const Pose& pose);

// The shortest turn from one to the other: its axis, as long as its angle in radians.
Vector3 SpinBetween(Quaternion from, Quaternion to);
}
