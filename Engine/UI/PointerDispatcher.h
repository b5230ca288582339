#pragma once

#include "Engine/Input/Input.h"
#include "Engine/Reactive/Event.h"
#include "Engine/UI/PointerHandlers.h"

#include <vector>

namespace Corvalenta
{
class Canvas;
class Component;
class Node;
class UISystem;

// Tells the components of the UI what fingers do on them.
class PointerDispatcher
{
public:
    PointerDispatcher(UISystem& ui, Input& input);

    // The node was deactivated: its fingers mean nothing any more.
    void Forget(const Node& node);
    void NoteClosed(const Canvas& canvas);
    // A click there has just closed its screen. Another one right after it was meant for that too, and not for what lay
    // below: controls take none.
    bool IsEcho(Vector2 pixel) const;

private:
    // One finger that began on an element.
    struct Press
    {
        PointerEvent Last;
        Ref<Component> Presser;
        Ref<Component> Clicker;
        Ref<Component> Dragger;
        bool IsDragging = false;
        bool IsOverPresser = true;
        bool HasWandered = false; // further than in a tap: it steers or drags
    };

    struct LastClick
    {
        const Canvas* Screen = nullptr;
        Vector2 Pixel{0};
        double Closed = -10; // when its screen went, in unscaled seconds
    };

    void Begin(const Finger& finger);
    void Move(const Finger& finger);
    void End(const Finger& finger);
    void BeginDrag(int finger);
    // Tells the pressed element when its finger leaves it and comes back. One that has wandered never comes back to
    // what is clicked.
    void WatchPresser(Press& press);
    Press* Find(int finger);

    UISystem& _ui;
    std::vector<Press> _presses;
    LastClick _lastClick;
    std::vector<Subscription> _listening;
};
}
