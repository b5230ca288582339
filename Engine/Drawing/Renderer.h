#pragma once

#include "Engine/Drawing/Material.h"
#include "Engine/Math/Bounds.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
struct DrawList;
struct DrawnMesh;

// Base of all components that can be seen in the world. Game rules may use the bounds, so these are right even in a run
// without a picture.
class Renderer : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    virtual Bounds LocalBounds() const = 0;
    Bounds WorldBounds() const { return LocalBounds().Transformed(GetNode().WorldMatrix()); }

    // Multiplied with the colors of everything that this renderer shows. Below opacity 1 it is see-through.
    Color GetTint() const { return _tint; }
    void SetTint(Color tint) { _tint = tint; }

    // Among see-through solids, shapes and texts, higher ones are drawn over lower ones. Particles and ribbons always
    // count as 0.
    int SortingOrder() const { return _sortingOrder; }

    // The outline around solids. Its width is in units; 0 means no outline.
    float Outline() const { return _outline; }
    Color OutlineColor() const { return _outlineColor; }
    void SetOutline(float width) { _outline = width; }
    void SetOutline(float width, Color color);

    void SetCastsShadow(bool castsShadow) { _castsShadow = castsShadow; }

    // Until it is reset with `std::nullopt`, solids show this material instead of all their own colors and the tint's
    // color. The tint's opacity still counts, and so does this renderer's outline unless the material has one.
    const std::optional<Material>& ReplacingMaterial() const { return _replacingMaterial; }
    void ReplaceMaterial(const std::optional<Material>& material) { _replacingMaterial = material; }

    // Whether `RendererBounds` includes this renderer. Sparks and trails, for example, don't count for the size of
    // their node.
    virtual bool IsSolid() const { return false; }

    // Adds everything that this renderer shows now to the frame.
    virtual void Draw(DrawList& frame) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Adds a box of that color with this renderer's tint, outline, layer and material. The caller may then change its
    // shape.
    DrawnMesh& AddSolid(DrawList& frame, const Matrix4& matrix, Color color, bool isUnlit) const;

private:
    friend class Drawing;

    Color _tint = Color::White;
    int _sortingOrder = 0;
    bool _castsShadow = true;
    float _outline = 0;
    Color _outlineColor = Color::White;
    std::optional<Material> _replacingMaterial;

    std::size_t _drawingIndex = 0; // the place of this renderer in `Drawing`'s list of active renderers
};

// The bounds of all solids that the node and its descendants show. Without any, they have no size and lie at the node.
Bounds RendererBounds(const Node& node, Search search = Search::Active);
}
