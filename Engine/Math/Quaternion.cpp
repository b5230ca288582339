#include "Engine/Math/Quaternion.h"

#include <cmath>

namespace Corvalenta
{
namespace
{
// Rounding can turn an angle of 0 into -0.000005 or so. Smaller errors than this count as 0, which would else read as
// 359.99999.
constexpr float ReadingError = 1e-4f;

float WithinCircle(float radians)
{
    const float degrees = glm::degrees(radians);
    const float positive = degrees < 0 ? degrees + 360.0f : degrees;
    return positive > 360.0f - ReadingError ? 0.0f : positive;
}
}

Quaternion FromEuler(Vector3 degrees)
{
    const Vector3 half = glm::radians(degrees) * 0.5f;
    const Quaternion x{std::cos(half.x), std::sin(half.x), 0, 0};
    const Quaternion y{std::cos(half.y), 0, std::sin(half.y), 0};
    const Quaternion z{std::cos(half.z), 0, 0, std::sin(half.z)};
    return y * x * z;
}

Vector3 ToEuler(Quaternion rotation)
{
    const glm::mat3 axes = glm::mat3_cast(glm::normalize(rotation));
    const Vector3 forward = axes[2];
    const float slope = std::hypot(forward.x, forward.z);
    const float x = std::atan2(-forward.y, slope);
    if (slope < 1e-5f)
    {
        // If the rotation looks straight up or down, y and z turn about the same axis. The whole turn then counts as y.
        return {WithinCircle(x), WithinCircle(std::atan2(-axes[0].z, axes[0].x)), 0};
    }
    return {WithinCircle(x), WithinCircle(std::atan2(forward.x, forward.z)),
            WithinCircle(std::atan2(axes[0].y, axes[1].y))};
}

Quaternion WithEulerY(Quaternion rotation, float degrees)
{
    return FromEuler(WithY(ToEuler(rotation), degrees));
}
Quaternion WithEulerZ(Quaternion rotation, float degrees)
{
    return FromEuler(WithZ(ToEuler(rotation), degrees));
}

Quaternion AngleAxis(float degrees, Vector3 axis)
{
    return glm::angleAxis(glm::radians(degrees), Normalized(axis));
}

Quaternion LookRotation(Vector3 direction, Vector3 up)
{
    const Vector3 forward = Normalized(direction);
    const Vector3 right = Normalized(glm::cross(up, forward));
    if (right == Vector3{0})
    {
        return FromTo(Axis::Forward, forward);
    }
    return glm::normalize(glm::quat_cast(glm::mat3{right, glm::cross(forward, right), forward}));
}

Quaternion FromTo(Vector3 from, Vector3 to)
{
    from = Normalized(from);
    to = Normalized(to);
    const float cosine = glm::dot(from, to);
    if (from == Vector3{0} || to == Vector3{0})
    {
        return {1, 0, 0, 0};
    }
    if (cosine < -0.999999f)
    {
        // Opposite directions: half a turn about any axis that is perpendicular to them, preferably the upright one.
        const Vector3 across = ProjectOnPlane(std::abs(from.y) < 0.9f ? Axis::Up : Axis::Right, from);
        return AngleAxis(180, across);
    }
    // A turn by the angle a has the parts cos(a/2) and sin(a/2) * axis. These are in the same ratio as 1 + cos(a) and
    // sin(a) * axis, which is the cross product.
    const Vector3 axis = glm::cross(from, to);
    return glm::normalize(Quaternion{1 + cosine, axis.x, axis.y, axis.z});
}

float Angle(Quaternion from, Quaternion to)
{
    const Quaternion turn = glm::conjugate(from) * to;
    return glm::degrees(2 * std::atan2(glm::length(Vector3{turn.x, turn.y, turn.z}), std::abs(turn.w)));
}

Quaternion Slerp(Quaternion from, Quaternion to, float share)
{
    return glm::slerp(from, to, glm::clamp(share, 0.0f, 1.0f));
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees)
{
    const float angle = Angle(from, to);
    return angle <= maxDegrees ? to : glm::slerp(from, to, maxDegrees / angle);
}
}
