#pragma once

#include "Engine/UI/Graphic.h"

#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta::Application
{
// Darkens the whole screen but for some elements, which it follows.
class HighlightBackground final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // The way out is a round button: nothing around it is shown.
    void SetHighlights(const std::vector<Ref<UIElement>>& areas, Ref<UIElement> wayOut);

    Vector2 ContentSize(float maxWidth) const override { return Vector2(0); }
    void Paint(Painter& painter, const Rect& area) const override;

private:
    struct Highlight
    {
        Ref<UIElement> Area;
        bool IsWayOut;
        Rect Place{}; // on the screen, when it was last seen
    };

    struct Hole
    {
        Rect Place;
        float Radius;
    };

    // A shape can leave out one hole, so the part is split until each piece meets one at most, or lies inside them.
    void Cover(Painter& painter, const Rect& part, std::vector<Hole> holes) const;
    // The two halves of a part on both sides of a hole's edge. Empty if no edge runs through the part.
    static std::optional<std::pair<Rect, Rect>> SplitAtAnEdge(const Rect& part, const std::vector<Hole>& holes);

    float _padding = 16;
    float _radius = 32;

    mutable std::vector<Highlight> _highlights;
    double _start = 0;
};
}
