/*
 * Shows a list of primitive solids under one node. Drawing adds one entry per part to the frame,
 * while `ShownMesh` merges the parts into a newly built mesh on each call. Both, like the bounds,
 * rely on `ModelPart::Placement`.
 */
#include "Engine/Drawing/ModelRenderer.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Math/Quaternion.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
FIELDS(ModelPart, Shape, Center, Size, Rotation, Tint, IsUnlit)
COMPONENT(ModelRenderer, Renderer, _parts)

Matrix4 ModelPart::Placement() const
{
    // Applied from right to left: size first, along the part's own axes, then rotation, then
    // center. Scaling after the rotation would skew turned parts.
    return glm::scale(glm::translate(Matrix4(1), Center) * glm::mat4_cast(FromEuler(Rotation)), Size);
}

std::shared_ptr<const MeshData> ModelRenderer::ShownMesh() const
{
    const auto shown = std::make_shared<MeshData>();
    for (const ModelPart& part : _parts)
    {
        shown->Add(*Primitives::Current().MeshOf(part.Shape), part.Placement());
    }
    return shown;
}

Bounds ModelRenderer::LocalBounds() const
{
    if (_parts.empty())
    {
        return {};
    }
    const auto boundsOf = [](const ModelPart& part)
    { return Primitives::BoundsOf(part.Shape).Transformed(part.Placement()); };
    // Starts from a real part, because joining with default bounds could stretch the result beyond
    // the parts.
    Bounds all = boundsOf(_parts.front());
    for (const ModelPart& part : _parts)
    {
        all = all.Joined(boundsOf(part));
    }
    return all;
}

void ModelRenderer::Draw(DrawList& frame) const
{
    const Matrix4 place = GetNode().ShownMatrix();
    for (const ModelPart& part : _parts)
    {
        AddSolid(frame, place * part.Placement(), part.Tint, part.IsUnlit).Shape = part.Shape;
    }
}
}
