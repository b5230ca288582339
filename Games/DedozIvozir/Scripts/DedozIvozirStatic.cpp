/*
 * Finds the road's height with a ray cast straight down from a height of 100, so a road above that
 * isn't found.
 */
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include "Engine/Physics/Physics.h"

#include <optional>

namespace Corvalenta::DedozIvozir
{
std::optional<float> DedozIvozirStatic::GetRoadHeightOnPosition(Vector3 position)
{
    const auto hit =
        Physics::Current().Raycast({WithY(position, 100), -Axis::Up}, Physics::Endless, {.Layers = 1u << RoadLayer});
    return hit ? std::optional{hit->Point.y} : std::nullopt;
}
}
