/*
 * Turns box meshes into navigation shapes: the points of a box are rotated about its middle and
 * then moved to the center. Floor is such a box, lowered by half its thickness of 1.
 */
#pragma once

#include "Engine/Math/MeshData.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationShape.h"

namespace Corvalenta
{
inline NavigationShape SolidBox(Vector3 center, Vector3 size, Quaternion rotation = Quaternion{1, 0, 0, 0})
{
    const MeshData box = MeshData::Box(size);
    NavigationShape shape;
    shape.Triangles = box.Triangles;
    for (const Vector3& point : box.Points)
    {
        shape.Points.push_back(center + rotation * point);
    }
    return shape;
}

// Its top is at height 0.
inline NavigationShape Floor(float width, float depth)
{
    return SolidBox({0, -0.5f, 0}, {width, 1, depth});
}
}
