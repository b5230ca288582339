#include "Utils/Scene/KeepOnScreen.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/UIElement.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace Corvalenta::Utils
{
namespace
{
constexpr float ScreenMargin = 32;
constexpr float Gap = 16; // between the bubble and the elements in `_keepOut`
// The bubble's tip is kept away from its round corners.
constexpr float CornerWidth = 72;
// How fast the bubble moves aside and back, in units per second. Faster than any camera moves the point to which it
// belongs.
constexpr float GlideSpeed = 1500;

// Points on the edge of `area`, within rounding errors, are not inside.
bool IsInside(const Rect& area, Vector2 point)
{
    constexpr float Rounding = 0.1f;
    return Rect{area.Min + Rounding, area.Size - 2 * Rounding}.Contains(point);
}
}

COMPONENT(KeepOnScreen, Component, _farthest, _keepOut, Optional(_tip))

void KeepOnScreen::OnStart()
{
    _place = Get<UIElement>()->AnchoredPosition();
}

void KeepOnScreen::GiveWayTo(UIElement& area)
{
    _keepOut.emplace_back(area);
}

std::optional<Vector2> KeepOnScreen::NearestFreePlace(Vector2 place, Vector2 lowest, Vector2 highest) const
{
    const Rect bubble = Get<UIElement>()->LocalRect();
    const Node& screen = *GetNode().Parent()->Parent();
    std::vector<Rect> taken; // places at which the bubble would cover an element of `_keepOut`
    // Each coordinate of the nearest free place is that of `place` or of an edge in `taken`.
    std::vector<float> columns{place.x};
    std::vector<float> rows{place.y};
    for (const Ref<UIElement>& area : _keepOut)
    {
        const Rect covered = area->LocalRect();
        const Vector2 corner = screen.ToLocalPoint(area->GetNode().ToWorldPoint(Vector3(covered.Min, 0)));
        const Rect& places = taken.emplace_back(corner - Gap - bubble.Max(), covered.Size + bubble.Size + 2 * Gap);
        columns.insert(columns.end(), {places.Min.x, places.Max().x});
        rows.insert(rows.end(), {places.Min.y, places.Max().y});
    }

    std::optional<Vector2> nearest;
    for (const float x : columns)
    {
        for (const float y : rows)
        {
            const Vector2 free{x, y};
            const bool isFree = glm::clamp(free, lowest, highest) == free &&
                                std::ranges::none_of(taken, [&](const Rect& places) { return IsInside(places, free); });
            if (isFree && (!nearest || glm::distance(free, place) < glm::distance(*nearest, place)))
            {
                nearest = free;
            }
        }
    }
    return nearest;
}

void KeepOnScreen::OnLateUpdate()
{
    UIElement& element = *Get<UIElement>();
    const Node& point = *GetNode().Parent();
    const Rect screen = point.Parent()->Get<UIElement>()->LocalRect();
    const Rect bubble = element.LocalRect();

    const Vector2 wanted = Vector2(point.LocalPosition()) + _place;
    const Vector2 first = wanted - _farthest;
    const Vector2 last = wanted + _farthest;
    // At places between these corners the whole bubble is on the screen, or as much of it as `_farthest` allows.
    const Vector2 lowest = glm::clamp(screen.Min - bubble.Min + ScreenMargin, first, last);
    const Vector2 highest = glm::clamp(screen.Max() - bubble.Max() - ScreenMargin, first, last);
    const Vector2 place = glm::max(glm::min(wanted, highest), lowest);
    // If no place on the screen is free, the second search also looks outside: better out of sight than below a button.
    const std::optional<Vector2> free =
        NearestFreePlace(place, lowest, highest).or_else([&] { return NearestFreePlace(place, first, last); });
    const Vector2 aside = free.value_or(place) - place;
    _aside = MoveTowards(_aside.value_or(aside), aside, GlideSpeed * DeltaTime());
    const Vector2 shift = place + *_aside - wanted;
    element.SetAnchoredPosition(_place + shift);

    if (_tip)
    {
        const float reach = std::max(element.Size().x / 2 - CornerWidth, 0.0f);
        _tip->SetAnchoredPosition({std::clamp(-shift.x, -reach, reach), _tip->AnchoredPosition().y});
    }
}
}
