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
    Vector2 Movement{0};     // since the last event
    Ref<UIElement> Target{}; // what was touched: the handler's element or one below it

    // In `OnDragBegin`: leaves the whole drag to the next handler above.
    void PassOn() const { IsPassedOn = true; }
    mutable bool IsPassedOn = false;
};

// Fingers are told to the element that was touched or its nearest ancestor with a component that handles that kind and
// is enabled. If that component or its node is deactivated meanwhile, it hears nothing more of that finger.
class IPressHandler
{
public:
    virtual ~IPressHandler() = default;
    virtual void OnPress(const PointerEvent& event) = 0;
    // The pressing finger went off the element, or came back. It also leaves what it can no longer click.
    virtual void OnLeave(const PointerEvent& event) {}
    virtual void OnReturn(const PointerEvent& event) {}
    // Anywhere on the screen; also when another element takes the finger for a drag.
    virtual void OnRelease(const PointerEvent& event) = 0;
};

// Pressed and released on the same element by a finger that stayed in its place: who steers or drags clicks nothing.
class IClickHandler
{
public:
    virtual ~IClickHandler() = default;
    virtual void OnClick(const PointerEvent& event) = 0;
};

class IDragHandler
{
public:
    virtual ~IDragHandler() = default;
    // False: a drag begins with the first movement instead of beyond `Input::DragThreshold`.
    virtual bool HasDragThreshold() const { return true; }
    // A finger came down that may begin a drag.
    virtual void OnTouch(const PointerEvent& event) {}
    virtual void OnDragBegin(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent& event) = 0;
};

// Refuses touches for its element and everything below it.
class ITouchFilter
{
public:
    virtual ~ITouchFilter() = default;
    virtual bool CatchesAt(Vector2 pixel) const = 0;
};
}
