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

// Something of its node that can be seen. Bounds are rules, not looks: they count without drawing too.
class Renderer : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // In the node's own space.
    virtual Bounds LocalBounds() const = 0;
    Bounds WorldBounds() const { return LocalBounds().Transformed(GetNode().WorldMatrix()); }

    // Multiplied with the colours of what is shown; see-through below opacity 1.
    Color GetTint() const { return _tint; }
    void SetTint(Color tint) { _tint = tint; }

    // Among see-through things, higher ones are drawn over lower ones.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    // Of solids. The width is in units; 0 is off.
    float Outline() const { return _outline; }
    Color OutlineColor() const { return _outlineColor; }
    void SetOutline(float width) { _outline = width; }
    void SetOutline(float width, Color color);

    bool CastsShadow() const { return _castsShadow; }
    void SetCastsShadow(bool castsShadow) { _castsShadow = castsShadow; }

    // Solids show it in place of all their colours and of the tint's, until it is taken off again with `std::nullopt`.
    // The tint's opacity still counts, and so does the outline unless the material has one.
    const std::optional<Material>& ReplacingMaterial() const { return _replacingMaterial; }
    void ReplaceMaterial(const std::optional<Material>& material) { _replacingMaterial = material; }

    // Whether it counts for the size of its node; sparks and trails do not.
    virtual bool IsSolid() const { return false; }

    // Adds what is to be seen in this frame.
    virtual void Draw(DrawList& frame) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // Adds a box of that colour, as this renderer shows its solids. The caller may give it another shape.
    DrawnMesh& AddSolid(DrawList& frame, const Matrix4& matrix, Color color, bool isUnlit) const;

private:
    friend class Drawing;

    Color _tint = Color::White;
    int _sortingOrder = 0;
    bool _castsShadow = true;
    float _outline = 0;
    Color _outlineColor = Color::White;
    std::optional<Material> _replacingMaterial;

    std::size_t _drawingIndex = 0; // in the list of the renderers that are active
};

// Around all solids that the node and its descendants show; at the node and without size if there is none.
Bounds RendererBounds(const Node& node, Search search = Search::Active);
}
