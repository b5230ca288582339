/*
 * Registers renderers with the drawing system while they are enabled, and prepares the entries
 * that solid ones add to a frame. `AddSolid` settles color, material and outline; the calling
 * subclass then fills in what shape to draw.
 */
#include "Engine/Drawing/Renderer.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Fields/Fields.h"

#include <optional>

namespace Corvalenta
{
FIELDS(Material, Tint, IsUnlit, Outline, OutlineTint)
FIELDS(Renderer, _tint, _sortingOrder, _castsShadow, _outline, _outlineColor, _replacingMaterial)

void Renderer::SetOutline(float width, Color color)
{
    _outline = width;
    _outlineColor = color;
}

DrawnMesh& Renderer::AddSolid(DrawList& frame, const Matrix4& matrix, Color color, bool isUnlit) const
{
    const std::optional<Material>& other = _replacingMaterial;
    // A replacing material without an outline leaves the renderer's own outline visible, so width
    // and tint are chosen together.
    const bool hasOtherOutline = other && other->Outline > 0;
    // Of `_tint`, a replacing material takes over only the alpha: 0.5 and 0.4 give 0.2. Faded
    // objects thus stay faded.
    frame.Meshes.push_back({.Matrix = matrix,
                            .Tint = other ? other->Tint.WithAlpha(other->Tint.A * _tint.A) : color * _tint,
                            .Layer = GetNode().Layer(),
                            .SortingOrder = _sortingOrder,
                            .IsUnlit = other ? other->IsUnlit : isUnlit,
                            .CastsShadow = _castsShadow,
                            .Outline = hasOtherOutline ? other->Outline : _outline,
                            .OutlineTint = hasOtherOutline ? other->OutlineTint : _outlineColor});
    // Valid only until the next mesh is added to the frame, so callers finish the entry at once.
    return frame.Meshes.back();
}

void Renderer::OnEnabled()
{
    Drawing::Current().Add(*this);
}

void Renderer::OnDisabled()
{
    Drawing::Current().Remove(*this);
}

Bounds RendererBounds(const Node& node, Search search)
{
    std::optional<Bounds> all;
    for (const Renderer* renderer : node.GetAllBelow<Renderer>(search))
    {
        if (renderer->IsSolid())
        {
            const Bounds bounds = renderer->WorldBounds();
            all = all ? all->Joined(bounds) : bounds;
        }
    }
    // Without any solid renderer, the result sits at the node's position instead of the world's
    // origin.
    return all.value_or(Bounds{node.Position()});
}
}
