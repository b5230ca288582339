#include "Engine/Drawing/Primitives.h"

#include "Engine/Math/MeshData.h"

namespace Corvalenta
{
namespace
{
MeshData Make(Primitive shape)
{
    switch (shape)
    {
    case Primitive::Sphere:
        return MeshData::Sphere();
    case Primitive::Capsule:
        return MeshData::Capsule();
    case Primitive::Cylinder:
        return MeshData::Cylinder();
    case Primitive::Cone:
        return MeshData::Cone();
    case Primitive::Plane:
        return MeshData::Plane();
    default:
        return MeshData::Box();
    }
}
}

const std::shared_ptr<const MeshData>& Primitives::MeshOf(Primitive shape)
{
    auto& mesh = _meshes.at(static_cast<std::size_t>(shape));
    if (!mesh)
    {
        mesh = std::make_shared<const MeshData>(Make(shape));
    }
    return mesh;
}

Bounds Primitives::BoundsOf(Primitive shape)
{
    const float height = shape == Primitive::Capsule ? 2 : shape == Primitive::Plane ? 0 : 1;
    return {Vector3(0), Vector3(0.5f, height * 0.5f, 0.5f)};
}
}
