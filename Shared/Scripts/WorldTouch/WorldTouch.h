#pragma once

#include "Engine/Input/Input.h"
#include "Engine/Math/Ray.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Scene/Node.h"

#include <optional>

namespace Corvalenta::Shared
{
// What the main camera shows of the world at a pixel of the screen. Nothing while there is no camera.

std::optional<Ray> RayUnder(Vector2 pixel);
// On a plane. Where that is not in sight, the place of the camera.
Vector3 PointUnder(Vector2 pixel, const Plane& plane);
// The first collider.
std::optional<QueryHit> HitUnder(Vector2 pixel, QueryFilter filter = {});

// The component of the first collider, or of a node above it.
template <class T>
T* FindUnder(Vector2 pixel, QueryFilter filter = {})
{
    const auto hit = HitUnder(pixel, filter);
    return hit ? hit->GetNode().GetAbove<T>(Search::Active) : nullptr;
}
// Null for a finger that is meant for a screen.
template <class T>
T* FindUnder(const Finger& finger, QueryFilter filter = {})
{
    return finger.IsOverUI ? nullptr : FindUnder<T>(finger.Position, filter);
}
}
