#pragma once

#include "Engine/Input/Input.h"
#include "Engine/Math/Ray.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Scene/Node.h"

#include <optional>

namespace Corvalenta::Shared
{
// These functions tell what the main camera shows at a pixel of the screen. Without a camera there is no ray, hit or
// component.

// The ray from the camera through `pixel`.
std::optional<Ray> RayUnder(Vector2 pixel);
// The point of `plane` that is seen at `pixel`. If the plane is not visible there, the point from which the camera's
// ray starts. Without a camera, `plane.Point`.
Vector3 PointUnder(Vector2 pixel, const Plane& plane);
// The first collider that is hit at `pixel`.
std::optional<QueryHit> HitUnder(Vector2 pixel, QueryFilter filter = {});

// The component `T` on the node of the first collider that is hit at `pixel`, or on the nearest node above it that has
// one.
template <class T>
T* FindUnder(Vector2 pixel, QueryFilter filter = {})
{
    const auto hit = HitUnder(pixel, filter);
    return hit ? hit->GetNode().GetAbove<T>(Search::Active) : nullptr;
}
// The component `T` of the first collider under `finger`, or of a node above it. Null if the finger touches a screen
// that lies over the world.
template <class T>
T* FindUnder(const Finger& finger, QueryFilter filter = {})
{
    return finger.IsOverUI ? nullptr : FindUnder<T>(finger.Position, filter);
}
}
