#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class UIElement;

// What a finger does on the UI. Positions are pixels of the screen from the lower left.
struct PointerEvent
{
    int Finger = 0;
    Vector2 Position{0};
    Vector2 Start{0};
    Vector2 Movement{0};     // since the last event of this finger
    Ref<UIElement> Target{}; // the element that was touched: the handler's own or one below it

    // A handler can call this in `OnDragBegin` to leave the whole drag to the next handler above it.
    void PassOn() const { IsPassedOn = true; }
    mutable bool IsPassedOn = false;
};

// How handlers are found: starting at the touched element, the first node upwards that has an enabled component with
// the interface gets the finger. Once its node is deactivated, it hears nothing more of that finger. A component that
// is only disabled itself hears nothing meanwhile.
class IPressHandler
{
public:
    virtual ~IPressHandler() = default;
    virtual void OnPress(const PointerEvent& event) = 0;
    // The finger that presses has left the element, or has returned to it. For an element that can be clicked, moving
    // further than in a tap also counts as leaving.
    virtual void OnLeave(const PointerEvent& event) {}
    virtual void OnReturn(const PointerEvent& event) {}
    // The finger was lifted, anywhere on the screen, or another element has taken it for a drag.
    virtual void OnRelease(const PointerEvent& event) = 0;
};

// Hears clicks: a finger was pressed and released on the same element without moving further than in a tap. Steering or
// dragging never clicks anything.
class IClickHandler
{
public:
    virtual ~IClickHandler() = default;
    virtual void OnClick(const PointerEvent& event) = 0;
};

class IDragHandler
{
public:
    // Nobody can aim at what passes by faster than this, in units per second.
    static constexpr float FastestAim = 300;

    virtual ~IDragHandler() = default;
    // If false, a drag begins with the finger's first movement; otherwise only after `Input::DragThreshold`.
    virtual bool HasDragThreshold() const { return true; }
    // A finger came down, and may begin a drag later. Unlike the other calls, this one reaches all handlers above the
    // touched element: a list stops gliding even if the finger meets something in it that can be dragged itself.
    // Returns whether the handler was carrying that element along, faster than `FastestAim`. The touch then presses no
    // control.
    virtual bool OnTouch(const PointerEvent& event) { return false; }
    virtual void OnDragBegin(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    // The finger was lifted, or the play in which it came down has been hidden by a screen (see `Standstill`). A finger
    // that stays down beyond that drags nothing more.
    virtual void OnDragEnd(const PointerEvent& event) = 0;
};

// Decides whether its element and everything below it can be touched at a pixel.
class ITouchFilter
{
public:
    virtual ~ITouchFilter() = default;
    virtual bool CatchesAt(Vector2 pixel) const = 0;
};
}
