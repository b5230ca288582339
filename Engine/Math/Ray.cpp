/*
 * Finds where a ray meets a plane: the origin's signed distance, divided by the approach per unit
 * travelled.
 */
#include "Engine/Math/Ray.h"

#include <cmath>

namespace Corvalenta
{
std::optional<float> Plane::Hit(const Ray& ray) const
{
    constexpr float Parallel = 1e-6f;
    const float approach = glm::dot(ray.Direction, Normal);
    return std::abs(approach) < Parallel ? std::nullopt : std::optional{-DistanceTo(ray.Origin) / approach};
}
}
