#pragma once

#include "Engine/Drawing/Renderer.h"
#include "Engine/Math/IMeshSource.h"
#include "Engine/Splines/Spline.h"

#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta
{
// A cross-section swept along the `Spline` of its node, and scaled by the spline's size: slides, roads, pipes. It is
// made of stripes, of which only those in sight are drawn. A `MeshCollider` on the node takes its shape.
class SplineMesh final : public Renderer, public IMeshSource
{
public:
    using Companions = WithCompanions<Spline>;

    void Fields(FieldVisitor& visit) override;

    // x to the right of the curve, y up. The surface is seen from one side: from above where the points run to the
    // right, so a solid is listed clockwise. It is smooth but for points that are listed twice.
    void SetSection(std::vector<Vector2> section);
    // Of the stripes, in turn.
    void SetColors(std::vector<Color> colors) { _colors = std::move(colors); }

    std::shared_ptr<const MeshData> ShownMesh() const override;
    Bounds LocalBounds() const override;
    bool IsSolid() const override { return true; }
    void Draw(DrawList& frame) const override;

private:
    // Made anew when section or spline have changed.
    const std::vector<std::shared_ptr<const MeshData>>& Stripes() const;

    std::vector<Vector2> _section{{-0.5f, 0}, {0.5f, 0}};
    std::vector<Color> _colors{Color::White};
    float _stripeLength = 4; // units; stretched so that the last one ends with the curve
    float _step = 1;         // units between two cross-sections, at most
    bool _isUnlit = false;

    mutable std::vector<std::shared_ptr<const MeshData>> _stripes;
    mutable std::optional<int> _builtFor; // the spline's version
};
}
