#pragma once

#include "Engine/Math/Ray.h"
#include "Engine/Math/WorldBend.h"

#include <ranges>

namespace Corvalenta::Utils
{
// A ray as it runs through a bent world, in at most `maxSegments` straight pieces, each of which ends where the next
// one begins. The first one only leads down to the bent origin. They are worked out one at a time, as they are asked
// for.
inline auto GetCurvedSegmentRays(WorldBend bend, Ray screenPointerRay, float segmentLength, int maxSegments)
{
    const auto bentPoint = [=](int index)
    {
        const Vector3 point = screenPointerRay.At(segmentLength * static_cast<float>(index));
        return point - Axis::Up * bend.AmountAt(point);
    };
    return std::views::iota(0, maxSegments) | std::views::transform(
                                                  [=](int index)
                                                  {
                                                      const Vector3 start =
                                                          index > 0 ? bentPoint(index - 1) : screenPointerRay.Origin;
                                                      const Vector3 way = bentPoint(index) - start;
                                                      const float length = glm::length(way);
                                                      return Ray{start, length > 0.00001f ? way / length : Vector3(0)};
                                                  });
}
}
