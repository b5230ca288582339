#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
struct DrawList;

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

    // Whether it counts for the size of its node; sparks and trails do not.
    virtual bool IsSolid() const { return false; }

    // Adds what is to be seen in this frame.
    virtual void Draw(DrawList& frame) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Drawing;

    Color _tint = Color::White;
    int _sortingOrder = 0;

    std::size_t _drawingIndex = 0; // in the list of the renderers that are active
};

// Around all solids that the node and its descendants show; at the node and without size if there is none.
Bounds RendererBounds(const Node& node, Search search = Search::Active);
}
