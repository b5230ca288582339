/*
 * Builds primitive meshes and states their bounds. `MeshOf` builds each mesh on first request and
 * then shares it, whereas `BoundsOf` needs no mesh at all.
 */
#include "Engine/Drawing/Primitives.h"

#include "Engine/Math/MeshData.h"

namespace Corvalenta
{
MeshData MakeMesh(Primitive shape, int segments)
{
    switch (shape)
    {
    case Primitive::Sphere:
        return MeshData::Sphere(0.5f, segments);
    case Primitive::Capsule:
        return MeshData::Capsule(0.5f, 2, segments);
    case Primitive::Cylinder:
        return MeshData::Cylinder(0.5f, 1, segments);
    case Primitive::Cone:
        return MeshData::Cone(0.5f, 1, segments);
    case Primitive::Plane:
        return MeshData::Plane();
    case Primitive::Prism:
        return MeshData::Prism();
    // Covers `Box` as well as values that name no shape, such as `Count`.
    default:
        return MeshData::Box();
    }
}

const std::shared_ptr<const MeshData>& Primitives::MeshOf(Primitive shape)
{
    // `at` throws for `Count`, so that value never reaches the fallback to a box here.
    auto& mesh = _meshes.at(static_cast<std::size_t>(shape));
    if (!mesh)
    {
        mesh = std::make_shared<const MeshData>(MakeMesh(shape));
    }
    return mesh;
}

Bounds Primitives::BoundsOf(Primitive shape)
{
    // Must agree with the heights in `MakeMesh`: a capsule of height 2 gets a vertical extent of
    // 1, a plane 0.
    const float height = shape == Primitive::Capsule ? 2 : shape == Primitive::Plane ? 0 : 1;
    return {Vector3(0), Vector3(0.5f, height * 0.5f, 0.5f)};
}
}
