#pragma once

#include <cstdint>

namespace Corvalenta
{
struct MeshData;

// Solids around the origin. They have the size 1 along every axis, except that a capsule is 2 high and a plane has no
// height.
enum class Primitive : std::uint8_t
{
    Box,
    Sphere,
    Capsule,
    Cylinder,
    Cone,
    Plane,
    Prism,
    Count,
};

// `segments` is the number of sides of round shapes; other shapes ignore it.
MeshData MakeMesh(Primitive shape, int segments = 24);
}
