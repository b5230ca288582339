#pragma once

#include "Engine/Math/Vector.h"

#include <optional>

namespace Corvalenta
{
struct Ray
{
    Vector3 Origin{0};
    Vector3 Direction{Axis::Forward}; // length 1

    Vector3 At(float distance) const { return Origin + Direction * distance; }
};

struct Plane
{
    Vector3 Point{0};
    Vector3 Normal{Axis::Up}; // length 1

    // Positive on the side to which the normal points.
    float DistanceTo(Vector3 point) const { return glm::dot(point - Point, Normal); }

    // Distance along the ray, negative if the plane lies behind its origin; nothing if they are parallel.
    std::optional<float> Hit(const Ray& ray) const;
};
}
