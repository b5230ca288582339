#pragma once

#include "Engine/Math/Ray.h"
#include "Engine/Math/WorldBend.h"

#include <ranges>

namespace Corvalenta::Utils
{
// For picking in a world that is drawn bent: the line of sight through a pixel is a curve there. Returns
// `maxSegments` rays along that curve, each of which points to where the next begins. The first ray only leads from the
// camera to the beginning of the second. The rays are computed lazily.
inline auto GetCurvedSegmentRays(WorldBend bend, Ray screenPointerRay, float segmentLength, int maxSegments)
{
    // The place in the world that is seen at a point of `screenPointerRay`.
    const auto placeOf = [=](int index)
    {
        const Vector3 drawn = screenPointerRay.At(segmentLength * static_cast<float>(index));
        return drawn - Axis::Up * bend.AmountAt(drawn);
    };
    const auto rayOf = [=](int index)
    {
        const Vector3 start = index > 0 ? placeOf(index - 1) : screenPointerRay.Origin;
        const Vector3 way = placeOf(index) - start;
        const float length = glm::length(way);
        return Ray{start, length > 0.00001f ? way / length : Vector3(0)};
    };
    return std::views::iota(0, maxSegments) | std::views::transform(rayOf);
}
}
