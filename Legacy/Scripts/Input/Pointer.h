#pragma once

#include "Engine/Math/Ray.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Legacy
{
// The state of the pointer in the current frame. The pointer is the mouse, or the finger that has been down longest.
struct Pointer
{
    static Pointer Current();

    // The ray from the main camera through the pointer.
    Ray GetRay() const;
    // Where the pointer's ray meets the plane of `node`'s x and z axes. If the ray is parallel to the plane, the ray's
    // origin; if it leads away from the plane, a point behind the camera.
    Vector3 OnPlaneOf(const Node& node) const;
    // Whether the pointer is above the lowest part of the screen, which is reserved for an inventory bar.
    bool IsAboveBar() const;

    Vector2 Position{0}; // if no finger is down, where the last one was lifted
    Vector2 Movement{0};
    bool WentDown = false;
    bool IsHeld = false;
    bool WentUp = false;
};
}
