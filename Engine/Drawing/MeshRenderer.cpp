/*
 * Shows a primitive or a custom mesh, offset and scaled within its node. Drawing, bounds and the
 * mesh given to other code apply the same center and size, so a change to one must reach the
 * others. The custom mesh wins while it is set.
 */
#include "Engine/Drawing/MeshRenderer.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
COMPONENT(MeshRenderer, Renderer, _shape, _center, _size, _color, _isUnlit)

void MeshRenderer::SetMaterial(const Material& material)
{
    _color = material.Tint;
    _isUnlit = material.IsUnlit;
    SetOutline(material.Outline, material.OutlineTint);
}

void MeshRenderer::SetPrimitive(Primitive shape)
{
    _shape = shape;
    // A mesh set earlier would otherwise keep hiding the new primitive.
    _mesh = nullptr;
}

void MeshRenderer::SetMesh(std::shared_ptr<const MeshData> mesh)
{
    _mesh = std::move(mesh);
    _meshBounds = _mesh ? _mesh->GetBounds() : Bounds{};
}

std::shared_ptr<const MeshData> MeshRenderer::GetMesh() const
{
    return _mesh ? _mesh : Primitives::Current().MeshOf(_shape);
}

Matrix4 MeshRenderer::Placement() const
{
    return glm::scale(glm::translate(Matrix4(1), _center), _size);
}

std::shared_ptr<const MeshData> MeshRenderer::ShownMesh() const
{
    if (_center == Vector3(0) && _size == Vector3(1))
    {
        return GetMesh();
    }
    const auto shown = std::make_shared<MeshData>();
    shown->Add(*GetMesh(), Placement());
    return shown;
}

Bounds MeshRenderer::LocalBounds() const
{
    const Bounds mesh = _mesh ? _meshBounds : Primitives::BoundsOf(_shape);
    // Extents must stay positive when a negative size mirrors the mesh, but the center has to
    // follow the sign: mesh center 1 with size -2 lands 2 below `_center`.
    return {_center + mesh.Center * _size, mesh.Extents * glm::abs(_size)};
}

void MeshRenderer::Draw(DrawList& frame) const
{
    DrawnMesh& drawn = AddSolid(frame, GetNode().ShownMatrix() * Placement(), _color, _isUnlit);
    drawn.Shape = _shape;
    drawn.Mesh = _mesh;
}
}
