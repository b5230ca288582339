#pragma once

#include "Engine/Engine.h"
#include "Engine/Math/Bounds.h"

#include <array>
#include <cstdint>
#include <memory>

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

struct DrawnMesh;

// The one mesh of each primitive, shared by all that show it.
class Primitives final : public EngineSystem
{
public:
    static Primitives& Current() { return Engine::Current().Get<Primitives>(); }

    const std::shared_ptr<const MeshData>& MeshOf(Primitive shape);

    static Bounds BoundsOf(Primitive shape);

    // Gives it the meshes that draw the primitive.
    void Fill(DrawnMesh& drawn, Primitive shape);

private:
    using Meshes = std::array<std::shared_ptr<const MeshData>, static_cast<std::size_t>(Primitive::Count)>;

    static const std::shared_ptr<const MeshData>& Find(Meshes& meshes, Primitive shape, int segments);

    Meshes _meshes;
    Meshes _coarseMeshes;
};
}
