/*
 * Vector helpers that give defined results for vectors without length. Those for two and three
 * dimensions share templates, so a change there reaches both. The angle functions are built on the
 * arc tangent of a sine-like and a cosine-like part, which also gives 0 when both are 0.
 */
#include "Engine/Math/Vector.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace Corvalenta
{
namespace
{
// Its square, 1e-30, is still a normal float, so `glm::length` can measure vectors of this size.
constexpr float ShortestDirection = 1e-15f;

template <class Vector>
Vector NormalizedOf(Vector vector)
{
    const float length = glm::length(vector);
    return length > ShortestDirection ? vector / length : Vector{0};
}

template <class Vector>
Vector ClampLengthOf(Vector vector, float maxLength)
{
    const float length = glm::length(vector);
    return length > maxLength ? vector * (maxLength / length) : vector;
}

template <class Vector>
Vector MoveTowardsOf(Vector from, Vector to, float maxDistance)
{
    const Vector way = to - from;
    const float distance = glm::length(way);
    // The test for 0 matters when `maxDistance` is negative: equal points would otherwise divide
    // by 0.
    return distance <= maxDistance || distance == 0 ? to : from + way * (maxDistance / distance);
}
}

Vector2 Normalized(Vector2 vector)
{
    return NormalizedOf(vector);
}
Vector3 Normalized(Vector3 vector)
{
    return NormalizedOf(vector);
}

Vector2 ClampLength(Vector2 vector, float maxLength)
{
    return ClampLengthOf(vector, maxLength);
}
Vector3 ClampLength(Vector3 vector, float maxLength)
{
    return ClampLengthOf(vector, maxLength);
}

Vector2 MoveTowards(Vector2 from, Vector2 to, float maxDistance)
{
    return MoveTowardsOf(from, to, maxDistance);
}
Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance)
{
    return MoveTowardsOf(from, to, maxDistance);
}

Vector2 Lerp(Vector2 from, Vector2 to, float share)
{
    return glm::mix(from, to, glm::clamp(share, 0.0f, 1.0f));
}
Vector3 Lerp(Vector3 from, Vector3 to, float share)
{
    return glm::mix(from, to, glm::clamp(share, 0.0f, 1.0f));
}

// This uses the arc tangent, because the arc cosine of a dot product cannot tell angles below 0.03 degrees from 0.
float Angle(Vector3 from, Vector3 to)
{
    from = Normalized(from);
    to = Normalized(to);
    return glm::degrees(std::atan2(glm::length(glm::cross(from, to)), glm::dot(from, to)));
}

float SignedAngle(Vector3 from, Vector3 to, Vector3 axis)
{
    const float angle = Angle(from, to);
    // Only the sign along the axis counts, so the axis need not have length 1. From forward to
    // right about up gives +90.
    return glm::dot(glm::cross(from, to), axis) < 0 ? -angle : angle;
}

float SignedAngle(Vector2 from, Vector2 to)
{
    // Both parts grow with the product of the lengths, which cancels out: no normalizing is
    // needed.
    return glm::degrees(std::atan2(from.x * to.y - from.y * to.x, glm::dot(from, to)));
}

float Yaw(Vector3 direction)
{
    // x comes first, so that 0 lies on the z axis. Height is ignored, and straight up reads as 0.
    return glm::degrees(std::atan2(direction.x, direction.z));
}

Vector3 DirectionOfYaw(float degrees)
{
    const float radians = glm::radians(degrees);
    return {std::sin(radians), 0, std::cos(radians)};
}
}
