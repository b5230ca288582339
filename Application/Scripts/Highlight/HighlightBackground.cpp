#include "Application/Scripts/Highlight/HighlightBackground.h"

#include "Engine/Drawing/Painter.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>
#include <numeric>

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

Rect Union(const Rect& a, const Rect& b)
{
    const Vector2 min = glm::min(a.Min, b.Min);
    return {min, glm::max(a.Max(), b.Max()) - min};
}

// Where a line across the axis has holes on both sides and cuts none. The holes are sorted along the axis.
std::optional<float> FindCut(std::vector<Rect>& holes, int axis, std::size_t& firstBeyond)
{
    std::ranges::sort(holes, {}, [axis](const Rect& hole) { return hole.Min[axis]; });
    float end = holes.front().Max()[axis];
    for (firstBeyond = 1; firstBeyond < holes.size(); ++firstBeyond)
    {
        const Rect& hole = holes[firstBeyond];
        if (hole.Min[axis] >= end)
        {
            return (hole.Min[axis] + end) / 2;
        }
        end = std::max(end, hole.Max()[axis]);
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
        holes.push_back({area.Min + highlight.Place.Center() / pixelsPerUnit - size * 0.5f, size});
    }
    Cover(painter, area, std::move(holes));
}

void HighlightBackground::Cover(Painter& painter, const Rect& part, std::vector<Rect> holes) const
{
    if (holes.empty())
    {
        painter.Box(part, {.Tint = GetColor()});
        return;
    }
    for (const int axis : {0, 1})
    {
        std::size_t firstBeyond = 0;
        if (const std::optional<float> cut = FindCut(holes, axis, firstBeyond))
        {
            const auto middle = holes.begin() + static_cast<std::ptrdiff_t>(firstBeyond);
            Rect before = part;
            before.Size[axis] = *cut - part.Min[axis];
            Rect beyond = part;
            beyond.Min[axis] = *cut;
            beyond.Size[axis] = part.Size[axis] - before.Size[axis];
            Cover(painter, before, {holes.begin(), middle});
            Cover(painter, beyond, {middle, holes.end()});
            return;
        }
    }
    // One, or several that lie over each other.
    const Rect hole = std::accumulate(holes.begin(), holes.end(), holes.front(), Union);
    painter.PushClip(part);
    painter.CoverAllBut(hole, _radius, GetColor());
    painter.PopClip();
}
}
