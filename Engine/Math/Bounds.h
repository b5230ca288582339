#pragma once

#include "Engine/Math/Vector.h"

#include <span>

namespace Corvalenta
{
// A box along the axes. Kept by its half size, not its corners, so that the size of a unit cube
// equals its scale however far from the origin it stands.
struct Bounds
{
    Vector3 Center{0};
    Vector3 Extents{0}; // half the size

    // The smallest box around the points. Without points it is empty and lies at the origin.
    static Bounds Of(std::span<const Vector3> points);
    static Bounds FromCorners(Vector3 min, Vector3 max);

    Vector3 Size() const { return Extents * 2.0f; }
    Vector3 Min() const { return Center - Extents; }
    Vector3 Max() const { return Center + Extents; }

    bool Overlaps(const Bounds& other) const;
    Vector3 ClosestPoint(Vector3 point) const;

    // The smallest box around both.
    Bounds Joined(const Bounds& other) const;

    // The box around this one after it was moved, turned and scaled.
    Bounds Transformed(const Matrix4& matrix) const;

    bool operator==(const Bounds&) const = default;
};
}
