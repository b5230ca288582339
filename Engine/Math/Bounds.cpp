/*
 * Computes boxes from points, corners and other boxes, going through corners wherever boxes are
 * joined.
 */
#include "Engine/Math/Bounds.h"

#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

namespace Corvalenta
{
Bounds Bounds::Of(std::span<const Vector3> points)
{
    if (points.empty())
    {
        return {};
    }
    Vector3 min = points.front();
    Vector3 max = min;
    for (const Vector3& point : points)
    {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return FromCorners(min, max);
}

// `min` must not exceed `max` on any axis, or the extents become negative.
Bounds Bounds::FromCorners(Vector3 min, Vector3 max)
{
    return {(min + max) * 0.5f, (max - min) * 0.5f};
}

bool Bounds::Overlaps(const Bounds& other) const
{
    // Boxes that only touch overlap too: centers 3 apart with extents 1 and 2 give 3 <= 3.
    return glm::all(glm::lessThanEqual(glm::abs(other.Center - Center), Extents + other.Extents));
}

Vector3 Bounds::ClosestPoint(Vector3 point) const
{
    return glm::clamp(point, Min(), Max());
}

Bounds Bounds::Joined(const Bounds& other) const
{
    return FromCorners(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

Bounds Bounds::Transformed(const Matrix4& matrix) const
{
    // Absolute values add up the farthest reach of the turned axes. A cube with extents 0.5,
    // turned by 45 degrees, gets 2 * 0.707 * 0.5 = 0.707 across.
    const Vector3 extents = glm::abs(Vector3{matrix[0]}) * Extents.x + glm::abs(Vector3{matrix[1]}) * Extents.y +
                            glm::abs(Vector3{matrix[2]}) * Extents.z;
    return {Vector3{matrix * Vector4{Center, 1}}, extents};
}
}
