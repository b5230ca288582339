#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
struct Rect
{
    Vector2 Min{0}; // lower left corner
    Vector2 Size{0};

    Vector2 Max() const { return Min + Size; }
    Vector2 Center() const { return Min + Size * 0.5f; }

    // The upper and right edges belong to the neighbor.
    bool Contains(Vector2 point) const
    {
        return point.x >= Min.x && point.y >= Min.y && point.x < Max().x && point.y < Max().y;
    }

    bool Overlaps(const Rect& other) const
    {
        return Min.x < other.Max().x && other.Min.x < Max().x && Min.y < other.Max().y && other.Min.y < Max().y;
    }

    // The point at a share of the size, (0, 0) being the lower left corner.
    Vector2 PointAt(Vector2 share) const { return Min + Size * share; }

    bool operator==(const Rect&) const = default;
};
}
