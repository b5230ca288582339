#pragma once

#include "Engine/Input/Input.h"
#include "Engine/Reactive/Event.h"
#include "Engine/UI/PointerHandlers.h"

#include <set>
#include <vector>

namespace Corvalenta
{
class Canvas;
class Component;
class Node;
class UISystem;

// Passes fingers on to the UI components that they touch.
class PointerDispatcher
{
public:
    PointerDispatcher(UISystem& ui, Input& input);

    // Ends all presses on a node that was deactivated. Its components hear nothing more of these fingers.
    void Forget(const Node& node);
    // Tells that a canvas was closed. If the last click was on that canvas, or a later touch near the click met nothing
    // but that canvas, `IsEcho` refuses touches near the click for a moment.
    void NoteClosed(const Canvas& canvas);
    // Whether a touch at this pixel probably belongs to a row of quick taps, one of which has closed a screen. Controls
    // ignore such a touch, because the player did not mean what lay below that screen or has opened after it. The row
    // ends when he pauses, or after `LongestRow`.
    bool IsEcho(Vector2 pixel) const;

private:
    // A finger that came down on an element and is still down.
    struct Press
    {
        PointerEvent Last;
        Ref<Component> Presser;
        Ref<Component> Clicker;
        Ref<Component> Dragger;
        bool IsDragging = false;
        bool HasBegunInPlay = true; // and not on a screen below which time stands still
        bool IsOverPresser = true;
        // Whether the finger has moved further than in a tap, so that it cannot click any more.
        bool HasWandered = false;
    };

    struct LastClick
    {
        // Those whose closing makes echoes of the touches that follow: the clicked one, and what has covered it since.
        std::set<const Canvas*> Screens;
        Vector2 Pixel{0};
        double EchoEnd = -10; // until when touches near it are refused, in unscaled seconds; at first long ago
        double RowEnd = -10;  // until when refused touches may put that off
    };

    bool IsNearLastClick(Vector2 pixel) const;
    void Begin(const Finger& finger);
    // Lets the touches that follow on an echo be echoes as well.
    void ProlongEcho(const UIElement* target);
    void Move(const Finger& finger);
    void End(const Finger& finger);
    void BeginDrag(int finger);
    void EndDrag(Press& press);
    // Tells the pressed element that a finger no longer holds it. A control hears only of the last one.
    void Release(const Ref<Component>& presser, const PointerEvent& event) const;
    // Tells the pressed element when its finger leaves and when it returns. For an element that can be clicked, a
    // finger that has wandered counts as gone for good.
    void WatchPresser(Press& press);
    Press* Find(int finger);

    UISystem& _ui;
    const Input& _input;
    std::vector<Press> _presses;
    LastClick _lastClick;
    std::vector<Subscription> _listening;
};
}
