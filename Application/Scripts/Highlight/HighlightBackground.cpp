/*
 * Paints a cover in the graphic's color and leaves a bright hole at each highlighted element.
 * Setting the highlights replaces the list and restarts a short animation in which the holes
 * shrink to their final size. Each paint turns the elements' current places into holes in canvas
 * units and hands them to a recursive routine, which cuts the area into pieces that the painter
 * can deal with. An element's last place is kept, so its hole stays when the element is gone.
 */
#include "Application/Scripts/Highlight/HighlightBackground.h"

#include "Engine/Drawing/Painter.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>

namespace Corvalenta::Application
{
COMPONENT(HighlightBackground, Graphic, _padding, _radius)

namespace
{
// The bright areas start at this many times their size, and shrink to it.
constexpr float FirstScale = 5;
constexpr double PopSeconds = 0.3;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

void HighlightBackground::SetHighlights(const std::vector<Ref<UIElement>>& areas, Ref<UIElement> wayOut)
{
    _highlights.clear();
    std::ranges::transform(areas, std::back_inserter(_highlights),
                           [](const Ref<UIElement>& area) { return Highlight{.Area = area, .IsWayOut = false}; });
    if (wayOut)
    {
        _highlights.push_back({.Area = wayOut, .IsWayOut = true});
    }
    _start = Now();
}

void HighlightBackground::Paint(Painter& painter, const Rect& area) const
{
    const float pixelsPerUnit = Get<UIElement>()->GetCanvas()->ScaleFactor();
    // Stays at 1 once 0.3 seconds have passed. An element 100 units wide with a padding of 16
    // needs a hole of 132 units, which starts at 5 * 132 = 660.
    const float time = std::min(1.0f, static_cast<float>((Now() - _start) / PopSeconds));
    const float scale = glm::mix(FirstScale, 1.0f, Easing(Ease::OutQuint)(time));
    std::vector<Hole> holes;
    for (Highlight& highlight : _highlights)
    {
        if (highlight.Area)
        {
            highlight.Place = highlight.Area->ScreenRect();
        }
        const float padding = highlight.IsWayOut ? 0 : _padding;
        const Vector2 size = (highlight.Place.Size / pixelsPerUnit + padding * 2) * scale;
        // The edges are rounded to whole pixels. Otherwise there would be visible seams between the parts of the cover.
        const auto snap = [&](Vector2 units) { return glm::round(units * pixelsPerUnit) / pixelsPerUnit; };
        // Half the shorter side as radius makes the hole of a square button a circle.
        holes.push_back({{area.Min + snap(highlight.Place.Center() / pixelsPerUnit - size * 0.5f), snap(size)},
                         highlight.IsWayOut ? std::min(size.x, size.y) * 0.5f : _radius});
    }
    Cover(painter, area, std::move(holes));
}

void HighlightBackground::Cover(Painter& painter, const Rect& part, std::vector<Hole> holes) const
{
    // Holes that only touch the part's edge do not count.
    const Rect inside{part.Min + 0.1f, part.Size - 0.2f};
    std::erase_if(holes, [&](const Hole& hole) { return !hole.Place.Overlaps(inside); });
    if (holes.empty())
    {
        painter.Box(part, {.Tint = GetColor()});
    }
    else if (holes.size() == 1)
    {
        painter.PushClip(part);
        painter.CoverAllBut(holes.front().Place, holes.front().Radius, GetColor());
        painter.PopClip();
    }
    else if (const auto halves = SplitAtAnEdge(part, holes))
    {
        // Both pieces start with all holes and drop those that miss them. If no edge cuts the
        // part, nothing is painted and it stays bright.
        Cover(painter, halves->first, holes);
        Cover(painter, halves->second, holes);
    }
}

std::optional<std::pair<Rect, Rect>> HighlightBackground::SplitAtAnEdge(const Rect& part,
                                                                        const std::vector<Hole>& holes)
{
    constexpr float thinnest = 0.01f;
    for (const int axis : {0, 1})
    {
        for (const Hole& hole : holes)
        {
            for (const float edge : {hole.Place.Min[axis], hole.Place.Max()[axis]})
            {
                Rect before = part;
                // A part from 0 to 100 with a hole edge at 30 gives 0 to 30 and 30 to 100. An edge
                // at 120 would give a second piece of -20, which the check below refuses.
                before.Size[axis] = edge - part.Min[axis];
                Rect beyond = part;
                beyond.Min[axis] = edge;
                beyond.Size[axis] -= before.Size[axis];
                if (before.Size[axis] > thinnest && beyond.Size[axis] > thinnest)
                {
                    return std::pair{before, beyond};
                }
            }
        }
    }
    return {};
}
}
