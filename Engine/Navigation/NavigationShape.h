#pragma once

#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;

// The size and abilities of the agents for whom a surface is built. Lengths are in units.
struct NavigationSettings
{
    float Radius = 0.3f; // the floor ends this far from walls and edges
    float Height = 1.8f;
    float Step = 0.4f; // the highest step that agents climb
    float Slope = 45;  // the steepest floor that agents walk on, in degrees
    // The surface is made of cells this wide and high. Smaller ones follow the shapes better, but take longer.
    float CellSize = 0.15f;
    float CellHeight = 0.1f;

    // Separate pieces of floor with a smaller area than this are left out, such as table tops. In square units.
    float SmallestIsland = 1;

    void Fields(FieldVisitor& visit);

    bool operator==(const NavigationSettings&) const = default;
};

// A piece of the world from which a surface is built, in world space.
struct NavigationShape
{
    std::vector<Vector3> Points;
    std::vector<int> Triangles; // three indices each, (b - a) x (c - a) points outwards

    // Whether the triangles form a closed solid without caves, so that there is no floor inside. If false, they are
    // only a surface.
    bool IsSolid = true;
    // If false, the shape only blocks the way.
    bool IsWalkable = true;
};
}
