#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/UI/Mask.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
struct WheelTurn;

// Shows a part of its content, which the player can drag. After a drag the content glides on, and it returns if it was
// pulled beyond its end.
class ScrollView final : public Component, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement, Mask>;

    void Fields(FieldVisitor& visit) override;

    // Which part of the content is shown, on each axis: 0 is the left or lower end, 1 the right or upper end. The
    // values lie outside of that range while the content is pulled beyond its end. `SetPosition` does not stop a glide.
    const ReadOnlyProperty<Vector2>& Position() const { return _position; }
    void SetPosition(Vector2 position);
    void SetVerticalPosition(float y) { SetPosition({_position.Get().x, y}); }
    void SetHorizontalPosition(float x) { SetPosition({x, _position.Get().y}); }
    // Scrolls to an element of the content, so that it is in the middle of the view if possible.
    void SetPositionTo(const UIElement& element);

    // The speed of the content in units per second.
    Vector2 Velocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    // Whether the content glides or returns from beyond its end too fast for anybody to aim at a part of it.
    bool IsRushing() const;

    UIElement& Content() const { return *_content; }
    void SetAxes(bool isHorizontal, bool isVertical);
    // Whether the content can be scrolled along that axis: 0 horizontally, 1 vertically.
    bool IsFree(int axis) const { return axis == 0 ? _isHorizontal : _isVertical; }

    Event<> DragBegan;
    Event<> DragEnded;
    bool IsDragging() const { return _isDragging; }

    bool OnTouch(const PointerEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    struct Span
    {
        float Hidden = 0; // how much longer the content is than the view; negative if it fits
        float Before = 0; // how much of the content lies left of the view, or below it
    };

    Span SpanOn(int axis) const;
    // How far the content must move to cover the view again.
    float WayBack(int axis) const;
    void MoveContent(Vector2 way);
    void TellPosition();
    void Turn(const WheelTurn& wheel);

    Ref<UIElement> _content;
    bool _isHorizontal = false;
    bool _isVertical = true;

    Property<Vector2> _position{Vector2(0, 1)};
    Vector2 _velocity{0};
    Vector2 _dragged{0}; // how far the finger has moved the content in this frame
    bool _isDragging = false;
    Subscription _wheel;
};
}
