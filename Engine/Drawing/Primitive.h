#pragma once

#include <cstdint>

namespace Corvalenta
{
struct MeshData;

// Solids around the origin, of size 1; a capsule is 2 high, a plane has no height.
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

// Round ones have that many segments all around.
MeshData MakeMesh(Primitive shape, int segments = 24);
}
