#pragma once

#include "Engine/Drawing/Renderer.h"
#include "Engine/Math/IMeshSource.h"
#include "Engine/Splines/Spline.h"

#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta
{
// A surface for slides, roads and pipes: a cross-section that is moved along the `Spline` of its node and scaled by the
// spline's size. It is divided into stripes along the curve, and only the visible ones are drawn. A `MeshCollider` on
// the same node takes this shape.
class SplineMesh final : public Renderer, public IMeshSource
{
public:
    using Companions = WithCompanions<Spline>;

    void Fields(FieldVisitor& visit) override;

    // Sets the cross-section, with x to the right of the curve and y up. The surface is visible from one side only:
    // from above if the points run to the right, so the points of a solid are listed clockwise. Edges look smooth,
    // except at points that are listed twice.
    void SetSection(std::vector<Vector2> section);
    // Sets the colors of the stripes, which are used in turn.
    void SetColors(std::vector<Color> colors) { _colors = std::move(colors); }

    std::shared_ptr<const MeshData> ShownMesh() const override;
    Bounds LocalBounds() const override;
    bool IsSolid() const override { return true; }
    void Draw(DrawList& frame) const override;

private:
    // Builds the stripes again if the section or the spline has changed.
    const std::vector<std::shared_ptr<const MeshData>>& Stripes() const;

    std::vector<Vector2> _section{{-0.5f, 0}, {0.5f, 0}};
    std::vector<Color> _colors{Color::White};
    float _stripeLength = 4; // units; adjusted so that the last stripe ends with the curve
    float _step = 1;         // units between two cross-sections, at most
    bool _isUnlit = false;

    mutable std::vector<std::shared_ptr<const MeshData>> _stripes;
    mutable std::optional<int> _builtFor; // the version of the spline from which the stripes were made
};
}
