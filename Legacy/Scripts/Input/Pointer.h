#pragma once

#include "Engine/Math/Ray.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Legacy
{
// The mouse, or the finger that has been down longest, in this frame.
struct Pointer
{
    static Pointer Current();

    // From the main camera.
    Ray GetRay() const;
    // Where the ray meets the floor of a node; its origin if it runs parallel to that.
    Vector3 OnPlaneOf(const Node& node) const;
    // It has left the lowest part of the screen, which belongs to an inventory bar.
    bool IsAboveBar() const;

    Vector2 Position{0}; // without a finger: where the last one was
    Vector2 Movement{0};
    bool WentDown = false;
    bool IsHeld = false;
    bool WentUp = false;
};
}
