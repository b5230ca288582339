/*
 * Turns pixels of the screen into rays of the main camera, and these into points on a plane or
 * physics hits. `RayUnder` alone deals with the camera, and the others build on its empty result.
 */
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include "Engine/Drawing/Camera.h"

namespace Corvalenta::Shared
{
std::optional<Ray> RayUnder(Vector2 pixel)
{
    const Camera* const camera = Camera::Main();
    return camera ? std::optional(camera->ScreenToRay(pixel)) : std::nullopt;
}

Vector3 PointUnder(Vector2 pixel, const Plane& plane)
{
    const auto ray = RayUnder(pixel);
    return ray ? ray->At(plane.Hit(*ray).value_or(0)) : plane.Point;
}

std::optional<QueryHit> HitUnder(Vector2 pixel, QueryFilter filter)
{
    const auto ray = RayUnder(pixel);
    return ray ? Physics::Current().Raycast(*ray, Physics::Endless, filter) : std::nullopt;
}
}
