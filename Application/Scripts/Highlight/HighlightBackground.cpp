#include "Application/Scripts/Highlight/HighlightBackground.h"

#include "Engine/Drawing/Painter.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace Corvalenta::Application
{
COMPONENT(HighlightBackground, Graphic, _padding, _radius)

namespace
{
constexpr float FirstScale = 5;
constexpr double PopSeconds = 0.3;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}

// The two halves of a part on both sides of a hole's edge. Empty if no edge runs through the part.
std::optional<std::pair<Rect, Rect>> SplitAtAnEdge(const Rect& part, const std::vector<Rect>& holes)
{
    constexpr float thinnest = 0.01f;
    for (const int axis : {0, 1})
    {
        for (const Rect& hole : holes)
        {
            for (const float edge : {hole.Min[axis], hole.Max()[axis]})
            {
                Rect before = part;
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

void HighlightBackground::SetHighlights(const std::vector<Ref<UIElement>>& areas)
{
    _highlights.clear();
    std::ranges::transform(areas, std::back_inserter(_highlights),
                           [](const Ref<UIElement>& area) { return Highlight{area, {}}; });
    _start = Now();
}

void HighlightBackground::Paint(Painter& painter, const Rect& area) const
{
    const float pixelsPerUnit = Get<UIElement>()->GetCanvas()->ScaleFactor();
    const float time = std::min(1.0f, static_cast<float>((Now() - _start) / PopSeconds));
    const float scale = glm::mix(FirstScale, 1.0f, Easing(Ease::OutQuint)(time));
    std::vector<Rect> holes;
    for (Highlight& highlight : _highlights)
    {
        if (highlight.Area)
        {
            highlight.Place = highlight.Area->ScreenRect();
        }
        const Vector2 size = (highlight.Place.Size / pixelsPerUnit + _padding * 2) * scale;
        // Edges lie between pixels, or the parts of the cover would show seams.
        const auto snap = [&](Vector2 units) { return glm::round(units * pixelsPerUnit) / pixelsPerUnit; };
        holes.push_back({area.Min + snap(highlight.Place.Center() / pixelsPerUnit - size * 0.5f), snap(size)});
    }
    Cover(painter, area, std::move(holes));
}

void HighlightBackground::Cover(Painter& painter, const Rect& part, std::vector<Rect> holes) const
{
    const Rect inside{part.Min + 0.1f, part.Size - 0.2f};
    std::erase_if(holes, [&](const Rect& hole) { return !hole.Overlaps(inside); });
    if (holes.empty())
    {
        painter.Box(part, {.Tint = GetColor()});
    }
    else if (holes.size() == 1)
    {
        painter.PushClip(part);
        painter.CoverAllBut(holes.front(), _radius, GetColor());
        painter.PopClip();
    }
    else if (const auto halves = SplitAtAnEdge(part, holes))
    {
        Cover(painter, halves->first, holes);
        Cover(painter, halves->second, holes);
    }
}
}
