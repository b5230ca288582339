/*
 * Moves a content element inside a view by finger, mouse wheel or code, and lets it glide and
 * spring back. `SpanOn` measures the content where it lies now, and `_position` is derived from
 * that by `TellPosition` after each move. While a finger drags, `OnDrag` moves the content and
 * sums the ways in `_dragged`, which `OnLateUpdate` turns into `_velocity` once a frame. After
 * `OnDragEnd`, `OnLateUpdate` uses that velocity to glide.
 */
#include "Engine/UI/ScrollView.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/DragSpeed.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
namespace
{
constexpr float LeftAfterOneSecond = 0.12f; // of the velocity
constexpr float PullBackRate = 14;          // units per second, for each unit beyond the end
constexpr float SlowestGlide = 12;          // units per second
constexpr float WheelStep = 160;            // units for each notch of the mouse wheel
}

COMPONENT(ScrollView, Component, _content, _isHorizontal, _isVertical)

ScrollView::Span ScrollView::SpanOn(int axis) const
{
    const Rect view = Get<UIElement>()->LocalRect();
    const Node& content = _content->GetNode();
    const float start = content.LocalPosition()[axis] + _content->LocalRect().Min[axis] * content.LocalScale()[axis];
    // If the view is 400 wide and the content 1000, starting 150 left of the view, this gives
    // `Hidden` 600 and `Before` 150. Moving the content by some way lowers `Before` by as much.
    return {_content->Size()[axis] * content.LocalScale()[axis] - view.Size[axis], view.Min[axis] - start};
}

float ScrollView::WayBack(int axis) const
{
    const Span span = SpanOn(axis);
    // Content that fits stays at the left or at the top.
    const float target = span.Hidden > 0 ? std::clamp(span.Before, 0.0f, span.Hidden) : (axis == 0 ? 0 : span.Hidden);
    // Positive means to the right or up. Content pulled 50 to the right of its left end has
    // `Before` -50, which gives -50: back to the left.
    return span.Before - target;
}

void ScrollView::MoveContent(Vector2 way)
{
    Node& content = _content->GetNode();
    content.SetLocalPosition(content.LocalPosition() + Vector3(way, 0));
}

void ScrollView::SetPosition(Vector2 position)
{
    Vector2 way(0);
    for (int axis = 0; axis < 2; ++axis)
    {
        const Span span = SpanOn(axis);
        // With 600 units hidden and `Before` 150, position 0.5 gives a way of -150. Nothing is
        // clamped: a position outside of 0 to 1 puts the content beyond its end, and
        // `OnLateUpdate` brings it back on a free axis.
        way[axis] = span.Hidden > 0 ? span.Before - position[axis] * span.Hidden : 0;
    }
    MoveContent(way);
    TellPosition();
}

void ScrollView::SetPositionTo(const UIElement& element)
{
    const Rect view = Get<UIElement>()->LocalRect();
    const Vector2 center(GetNode().ToLocalPoint(element.GetNode().ToWorldPoint({element.LocalRect().Center(), 0})));
    Vector2 position = _position;
    for (int axis = 0; axis < 2; ++axis)
    {
        const Span span = SpanOn(axis);
        if (IsFree(axis) && span.Hidden > 0)
        {
            position[axis] = std::clamp((span.Before + center[axis] - view.Center()[axis]) / span.Hidden, 0.0f, 1.0f);
        }
    }
    SetPosition(position);
}

void ScrollView::SetAxes(bool isHorizontal, bool isVertical)
{
    _isHorizontal = isHorizontal;
    _isVertical = isVertical;
}

void ScrollView::TellPosition()
{
    Vector2 position(0, 1);
    for (int axis = 0; axis < 2; ++axis)
    {
        if (const Span span = SpanOn(axis); span.Hidden > 0)
        {
            position[axis] = span.Before / span.Hidden;
        }
    }
    // `OnLateUpdate` comes here even when nothing has moved, so the event needs a real change.
    if (_position.Get() != position)
    {
        _position = position;
        UISystem::Current().Scrolled.Raise();
    }
}

bool ScrollView::IsRushing() const
{
    Vector2 velocity = _velocity;
    for (int axis = 0; axis < 2; ++axis)
    {
        // The return starts at this speed, so content that rests 22 units beyond its end already
        // counts as rushing: 14 * 22 = 308, above 300.
        velocity[axis] += IsFree(axis) ? PullBackRate * WayBack(axis) : 0;
    }
    return glm::length(velocity) > FastestAim;
}

bool ScrollView::OnTouch(const PointerEvent& event)
{
    // Must be asked before the velocity is cleared, or a fast glide would no longer count.
    const bool isPassing = IsRushing() && event.Target->GetNode().IsBelow(_content->GetNode());
    _velocity = Vector2(0);
    return isPassing;
}

void ScrollView::OnDragBegin(const PointerEvent& event)
{
    const Vector2 way = glm::abs(event.Position - event.Start);
    // Drags along the other axis are left to the scroll view around this one.
    if (!IsFree(way.x > way.y ? 0 : 1))
    {
        event.PassOn();
    }
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    // Not in `OnDragBegin`: a second finger that stays begins the drag anew when the first one has been lifted.
    if (!std::exchange(_isDragging, true))
    {
        DragBegan.Raise();
    }
    const float unit = Get<UIElement>()->GetCanvas()->ScaleFactor();
    Vector2 way(0);
    for (int axis = 0; axis < 2; ++axis)
    {
        if (IsFree(axis))
        {
            // The further the content is pulled beyond its end, the less it follows the finger.
            const float excess = std::abs(WayBack(axis)) / std::max(1.0f, Get<UIElement>()->Size()[axis]);
            // Pixels become units here. Half a view beyond the end, `excess` is 0.5, and the
            // content follows at a quarter of the finger's speed.
            way[axis] = event.Movement[axis] / unit / (1 + 6 * excess);
        }
    }
    _dragged += way;
    MoveContent(way);
    TellPosition();
}

void ScrollView::OnDragEnd(const PointerEvent& event)
{
    if (std::exchange(_isDragging, false))
    {
        _velocity = SpeedAtLift(_velocity, std::exchange(_dragged, Vector2(0)));
        DragEnded.Raise();
    }
}

void ScrollView::OnEnabled()
{
    _wheel = Engine::Current().Get<Input>().WheelTurned.Subscribe([this](const WheelTurn& wheel) { Turn(wheel); });
}

void ScrollView::OnDisabled()
{
    _wheel.End();
    _isDragging = false;
    _velocity = Vector2(0);
}

void ScrollView::Turn(const WheelTurn& wheel)
{
    // Each enabled view hears every turn of the wheel and runs this same search, so that just the
    // one it finds moves.
    const UIElement* below = UISystem::Current().HitTest(wheel.Position);
    const ScrollView* view = below ? below->GetNode().GetAbove<ScrollView>(Search::Active) : nullptr;
    // A view whose whole content is visible leaves the mouse wheel to the view around it.
    while (view && view->SpanOn(view->_isVertical ? 1 : 0).Hidden < 1)
    {
        const Node* const parent = view->GetNode().Parent();
        view = parent ? parent->GetAbove<ScrollView>(Search::Active) : nullptr;
    }
    if (view == this)
    {
        // Most wheels only turn up and down. In a view that only moves sideways, down leads on to the right.
        const float toTheRight = wheel.Notches.x - (_isVertical ? 0 : wheel.Notches.y);
        // The content moves against the view: one notch down (y = -1) in a view that only moves
        // sideways makes `toTheRight` 1 and shifts the content by -160.
        MoveContent(-WheelStep * Vector2(_isHorizontal ? toTheRight : 0, _isVertical ? wheel.Notches.y : 0));
        TellPosition();
    }
}

void ScrollView::OnLateUpdate()
{
    const auto seconds = static_cast<float>(Engine::Current().GetClock().Delta(TimeBase::Unscaled));
    if (seconds <= 0 || !_content)
    {
        return;
    }
    if (_isDragging)
    {
        _velocity = SpeedOfDrag(_velocity, std::exchange(_dragged, Vector2(0)));
        return;
    }
    _dragged = Vector2(0);
    Vector2 way(0);
    for (int axis = 0; axis < 2; ++axis)
    {
        if (!IsFree(axis))
        {
            continue;
        }
        if (const float back = WayBack(axis); std::abs(back) > 0.01f)
        {
            // The exponential makes the return equally fast at any frame rate; at 60 frames per
            // second it covers about a fifth of the distance in each. It would never quite arrive,
            // so the last half unit is covered at once.
            way[axis] = std::abs(back) < 0.5f ? back : back * (1 - std::exp(-PullBackRate * seconds));
            _velocity[axis] *= std::exp(-2 * PullBackRate * seconds);
        }
        way[axis] += _velocity[axis] * seconds;
        // A glide of 1000 units per second is down to 120 after one second. Below `SlowestGlide`
        // it is cut to 0, as it would otherwise creep on.
        _velocity[axis] *= std::pow(LeftAfterOneSecond, seconds);
        _velocity[axis] = std::abs(_velocity[axis]) < SlowestGlide ? 0 : _velocity[axis];
    }
    if (way != Vector2(0))
    {
        MoveContent(way);
    }
    TellPosition();
}
}
