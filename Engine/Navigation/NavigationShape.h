#pragma once

#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;

// For whom a surface is built. Lengths in units.
struct NavigationSettings
{
    float Radius = 0.3f;
    float Height = 1.8f;
    float Step = 0.4f;
    float Slope = 45; // degrees
    float CellSize = 0.15f;
    float CellHeight = 0.1f;

    // Islands with less floor than this are left out: table tops, the roofs of low walls. Square units.
    float SmallestIsland = 1;

    void Fields(FieldVisitor& visit);

    bool operator==(const NavigationSettings&) const = default;
};

// A piece of the world a surface is built from, in world space.
struct NavigationShape
{
    std::vector<Vector3> Points;
    std::vector<int> Triangles; // three indices each, (b - a) x (c - a) points outwards

    // Closed, and without caves: there is no floor inside. Otherwise a mere surface.
    bool IsSolid = true;
    // Otherwise it only blocks the way.
    bool IsWalkable = true;
};
}
