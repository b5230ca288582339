#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/UI/Mask.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
struct WheelTurn;

// Shows a part of its content, which fingers push around. It glides on and comes back from beyond its ends.
class ScrollView final : public Component, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement, Mask>;

    void Fields(FieldVisitor& visit) override;

    // 0 is left and bottom, 1 right and top; outside of that while the content is pulled beyond its end. Keeps the
    // velocity.
    const ReadOnlyProperty<Vector2>& Position() const { return _position; }
    void SetPosition(Vector2 position);
    void SetVerticalPosition(float y) { SetPosition({_position.Get().x, y}); }
    void SetHorizontalPosition(float x) { SetPosition({x, _position.Get().y}); }
    // Makes an element below the content visible, in the middle where that is possible.
    void SetPositionTo(const UIElement& element);

    // Of the content, in units per second.
    Vector2 Velocity() const { return _velocity; }
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }

    UIElement& Content() const { return *_content; }
    void SetAxes(bool isHorizontal, bool isVertical);
    bool IsFree(int axis) const { return axis == 0 ? _isHorizontal : _isVertical; }

    Event<> DragBegan;
    Event<> DragEnded;
    bool IsDragging() const { return _isDragging; }

    void OnTouch(const PointerEvent& event) override { _velocity = Vector2(0); }
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    struct Span
    {
        float Hidden = 0; // how much longer the content is than the view
        float Before = 0; // of that, what lies left of or below the view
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
    Vector2 _dragged{0}; // in this frame
    bool _isDragging = false;
    Subscription _wheel;
};
}
