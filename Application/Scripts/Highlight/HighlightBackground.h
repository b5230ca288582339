#pragma once

#include "Engine/UI/Graphic.h"

#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta::Application
{
// Darkens the whole screen except for some elements. If these move, the bright areas follow them.
class HighlightBackground final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // `wayOut` is a round button, so its bright area is round and has no margin.
    void SetHighlights(const std::vector<Ref<UIElement>>& areas, Ref<UIElement> wayOut);

    Vector2 ContentSize(float maxWidth) const override { return Vector2(0); }
    void Paint(Painter& painter, const Rect& area) const override;

private:
    struct Highlight
    {
        Ref<UIElement> Area;
        bool IsWayOut;
        Rect Place{}; // where the element was on the screen when it last existed
    };

    struct Hole
    {
        Rect Place;
        float Radius;
    };

    // Darkens `part` except for the holes. The painter can leave out only one hole at a time, so the part is split
    // until each piece touches at most one hole, or lies inside of several.
    void Cover(Painter& painter, const Rect& part, std::vector<Hole> holes) const;
    // Splits `part` at the edge of a hole. Empty if no edge runs through the part.
    static std::optional<std::pair<Rect, Rect>> SplitAtAnEdge(const Rect& part, const std::vector<Hole>& holes);

    // In units of the canvas.
    float _padding = 16; // from an element to the edge of its bright area
    float _radius = 32;  // of a bright area's corners

    mutable std::vector<Highlight> _highlights;
    double _start = 0; // the moment of the last `SetHighlights`, in seconds
};
}
