#pragma once

#include "Engine/UI/Graphic.h"

#include <vector>

namespace Corvalenta::Application
{
// Darkens the whole screen but for some elements, which it follows.
class HighlightBackground final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetHighlights(const std::vector<Ref<UIElement>>& areas);

    Vector2 ContentSize(float maxWidth) const override { return Vector2(0); }
    void Paint(Painter& painter, const Rect& area) const override;

private:
    struct Highlight
    {
        Ref<UIElement> Area;
        Rect Place; // on the screen, when it was last seen
    };

    // A shape can leave out one hole, so the part is split until each piece meets one at most, or lies inside them.
    void Cover(Painter& painter, const Rect& part, std::vector<Rect> holes) const;

    float _padding = 16;
    float _radius = 32;

    mutable std::vector<Highlight> _highlights;
    double _start = 0;
};
}
