#pragma once

#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// Hides what sticks out of its element below it, also from fingers.
class Mask final : public UIComponent, public ITouchFilter
{
public:
    void Fields(FieldVisitor& visit) override;

    void Prepare(PaintState& state) const override;
    bool CatchesAt(Vector2 pixel) const override { return Get<UIElement>()->ScreenRect().Contains(pixel); }

private:
    float _radius = 0;
    Margin _overhang; // what is seen beyond the element, so that shadows do not end in a line
};
}
