/*
 * Converts vectors, rotations and poses to and from Bullet, tests them for finite numbers and
 * measures the turn between two rotations.
 */
#include "Engine/Physics/BulletMath.h"

#include <LinearMath/btTransform.h>

#include <cmath>
#include <stdexcept>

namespace Corvalenta::Detail
{
btVector3 ToBullet(Vector3 vector)
{
    return {vector.x, vector.y, vector.z};
}

btQuaternion ToBullet(Quaternion rotation)
{
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}

btTransform ToBullet(const Pose& pose)
{
    return btTransform{ToBullet(pose.Rotation), ToBullet(pose.Position)};
}

Vector3 FromBullet(const btVector3& vector)
{
    return {vector.x(), vector.y(), vector.z()};
}

Pose FromBullet(const btTransform& transform)
{
    const btQuaternion rotation = transform.getRotation();
    // Bullet's constructor takes w last, ours takes it first.
    return {FromBullet(transform.getOrigin()), {rotation.w(), rotation.x(), rotation.y(), rotation.z()}};
}

void RequireNumbers(Vector3 vector)
{
    if (!std::isfinite(vector.x) || !std::isfinite(vector.y) || !std::isfinite(vector.z))
    {
        throw std::invalid_argument("Something physical is given a place, speed or force that is no number.");
    }
}

void RequireNumbers(const Pose& pose)
{
    RequireNumbers(pose.Position);
    // A component that is no finite number spreads to the turned vector, so testing that is
    // enough.
    RequireNumbers(pose.Rotation * Axis::Up);
}

Vector3 SpinBetween(Quaternion from, Quaternion to)
{
    const Quaternion turn = to * glm::conjugate(from);
    // A rotation and its negative are the same turn, but a negative w describes the long way
    // round. 270 degrees about an axis thus become 90 about the opposite one.
    const Vector3 axis = turn.w < 0 ? -Vector3{turn.x, turn.y, turn.z} : Vector3{turn.x, turn.y, turn.z};
    return Normalized(axis) * (2 * std::atan2(glm::length(axis), std::abs(turn.w)));
}
}
