#pragma once

#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// Hides the parts of all elements below that lie outside of its own element, and lets no touch reach them.
class Mask final : public UIComponent, public ITouchFilter
{
public:
    void Fields(FieldVisitor& visit) override;

    void Prepare(PaintState& state) const override;
    bool CatchesAt(Vector2 pixel) const override { return Get<UIElement>()->ScreenRect().Contains(pixel); }

private:
    float _radius = 0; // of the corners
    Margin _overhang;  // how far elements stay visible beyond the mask's edges, so that shadows are not cut off
};
}
