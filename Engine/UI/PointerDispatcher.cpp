#include "Engine/UI/PointerDispatcher.h"

#include "Engine/Engine.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/QuickTaps.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
// How far a finger may move in a tap, as a fraction of `Screen::SwipeWidth`.
constexpr float Tremble = 0.04f;
// How far from the last click a tap may lie and still belong to the same row of quick taps, as a fraction of
// `Screen::SwipeWidth`.
constexpr float EchoReach = 0.12f;

template <class Handler>
Ref<Component> FindHandler(const Node* node)
{
    for (; node; node = node->Parent())
    {
        for (Component* component : node->Components())
        {
            if (component->IsActive() && dynamic_cast<Handler*>(component))
            {
                return component;
            }
        }
    }
    return nullptr;
}

template <class Handler>
void Tell(const Ref<Component>& component, void (Handler::*call)(const PointerEvent&), const PointerEvent& event)
{
    if (component && component->IsActive())
    {
        (dynamic_cast<Handler&>(*component).*call)(event);
    }
}

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}

// Tells everything that a finger may drag from here. Returns whether the finger met something that was only passing by.
bool TellOfTouch(const PointerEvent& touch)
{
    bool isPassing = false;
    const Node* node = &touch.Target->GetNode();
    while (const Ref<Component> dragger = FindHandler<IDragHandler>(node))
    {
        isPassing |= dynamic_cast<IDragHandler&>(*dragger).OnTouch(touch);
        node = dragger->GetNode().Parent();
    }
    return isPassing;
}

bool IsOn(const Ref<Component>& component, const Node& node)
{
    return component && &component->GetNode() == &node;
}
}

PointerDispatcher::PointerDispatcher(UISystem& ui, Input& input) : _ui(ui), _input(input)
{
    _listening.push_back(input.FingerBegan.Subscribe([this](const Finger& finger) { Begin(finger); }));
    _listening.push_back(input.FingerMoved.Subscribe([this](const Finger& finger) { Move(finger); }));
    _listening.push_back(input.FingerEnded.Subscribe([this](const Finger& finger) { End(finger); }));
}

void PointerDispatcher::Forget(const Node& node)
{
    std::erase_if(_presses, [&](const Press& press)
                  { return IsOn(press.Presser, node) || IsOn(press.Clicker, node) || IsOn(press.Dragger, node); });
}

void PointerDispatcher::NoteClosed(const Canvas& canvas)
{
    if (_lastClick.Screens.erase(&canvas) > 0)
    {
        _lastClick.EchoEnd = Now() + PauseAfterTaps;
        _lastClick.RowEnd = Now() + LongestRow;
    }
}

bool PointerDispatcher::IsEcho(Vector2 pixel) const
{
    return Now() < _lastClick.EchoEnd && IsNearLastClick(pixel);
}

bool PointerDispatcher::IsNearLastClick(Vector2 pixel) const
{
    return glm::distance(pixel, _lastClick.Pixel) < EchoReach * Screen::Current().SwipeWidth();
}

void PointerDispatcher::ProlongEcho(const UIElement* target)
{
    // A screen that waits by itself before it takes touches is often one of several celebrations in a row, and the
    // player may tap his way through them as quickly as he likes.
    if (!target || LateControls::ArrivalOf(target->GetNode()) >= 1)
    {
        _lastClick.EchoEnd = std::min(Now() + PauseAfterTaps, _lastClick.RowEnd);
    }
}

PointerDispatcher::Press* PointerDispatcher::Find(int finger)
{
    const auto press = std::ranges::find(_presses, finger, [](const Press& one) { return one.Last.Finger; });
    return press != _presses.end() ? &*press : nullptr;
}

void PointerDispatcher::Begin(const Finger& finger)
{
    UIElement* target = _ui.HitTest(finger.Position);
    const bool isEcho = IsEcho(finger.Position);
    if (isEcho)
    {
        ProlongEcho(target);
    }
    if (!target)
    {
        return;
    }
    const Node* node = &target->GetNode();
    Press press{.Last = {.Finger = finger.Id, .Position = finger.Position, .Start = finger.Position, .Target = target},
                .Presser = FindHandler<IPressHandler>(node),
                .Clicker = FindHandler<IClickHandler>(node),
                .Dragger = FindHandler<IDragHandler>(node),
                .HasBegunInPlay = !Standstill::IsOn()};
    const bool isForNoControl = TellOfTouch(press.Last) || isEcho;
    for (Ref<Component>* handler : {&press.Presser, &press.Clicker, &press.Dragger})
    {
        // `Refuses` is always asked, because each refused touch prolongs the wait of some controls.
        if (*handler && (*handler)->Get<Control>() && (LateControls::Refuses((*handler)->GetNode()) || isForNoControl))
        {
            *handler = nullptr;
        }
    }
    if (!press.Presser && !press.Clicker && !press.Dragger && IsNearLastClick(finger.Position))
    {
        // The target is probably a loading screen, on which the player taps because he is impatient. What lies below
        // is not what he means.
        _lastClick.Screens.insert(target->GetCanvas());
    }
    _presses.push_back(press);
    Tell(press.Presser, &IPressHandler::OnPress, press.Last);
}

void PointerDispatcher::Move(const Finger& finger)
{
    Press* press = Find(finger.Id);
    if (press && press->HasBegunInPlay && Standstill::IsOn())
    {
        // A screen has opened over the play, below which the finger must not steer on.
        EndDrag(*press);
        press = Find(finger.Id);
    }
    if (!press)
    {
        return;
    }
    press->Last.Movement = finger.Position - press->Last.Position;
    press->Last.Position = finger.Position;
    press->HasWandered |= glm::distance(finger.Position, press->Last.Start) > Tremble * Screen::Current().SwipeWidth();
    WatchPresser(*press);
    press = Find(finger.Id);
    if (!press || !press->Dragger)
    {
        return;
    }
    if (!press->IsDragging)
    {
        const bool hasThreshold = dynamic_cast<IDragHandler&>(*press->Dragger).HasDragThreshold();
        if (hasThreshold && glm::distance(finger.Position, press->Last.Start) <= Input::DragThreshold)
        {
            return;
        }
        BeginDrag(finger.Id);
        press = Find(finger.Id);
    }
    if (press)
    {
        const Press told = *press;
        Tell(told.Dragger, &IDragHandler::OnDrag, told.Last);
    }
}

void PointerDispatcher::WatchPresser(Press& press)
{
    if (!press.Presser)
    {
        return;
    }
    const bool isClickLost = press.Clicker && press.HasWandered;
    const UIElement* below = isClickLost ? nullptr : _ui.HitTest(press.Last.Position);
    const bool isOver = below && FindHandler<IPressHandler>(&below->GetNode()) == press.Presser;
    if (std::exchange(press.IsOverPresser, isOver) != isOver)
    {
        const Press told = press;
        Tell(told.Presser, isOver ? &IPressHandler::OnReturn : &IPressHandler::OnLeave, told.Last);
    }
}

// A handler may deactivate or destroy anything, even itself, so the press is looked up again after each call.
void PointerDispatcher::BeginDrag(int finger)
{
    Press* press = Find(finger);
    press->IsDragging = true;
    while (press && press->Dragger)
    {
        const Press told = *press;
        Tell(told.Dragger, &IDragHandler::OnDragBegin, told.Last);
        press = Find(finger);
        if (!press || !told.Last.IsPassedOn)
        {
            break;
        }
        press->Dragger = told.Dragger ? FindHandler<IDragHandler>(told.Dragger->GetNode().Parent()) : nullptr;
    }
    if (!press || !press->Dragger)
    {
        return;
    }
    // The dragging element has taken the finger over: the element that was pressed is released, and there will be no
    // click.
    const Node& taker = press->Dragger->GetNode();
    if (!IsOn(press->Clicker, taker))
    {
        press->Clicker = nullptr;
    }
    if (!IsOn(press->Presser, taker))
    {
        const PointerEvent event = press->Last;
        Release(std::exchange(press->Presser, nullptr), event);
    }
}

void PointerDispatcher::EndDrag(Press& press)
{
    const Press told = press;
    press.Dragger = nullptr;
    if (told.IsDragging)
    {
        Tell(told.Dragger, &IDragHandler::OnDragEnd, told.Last);
    }
}

void PointerDispatcher::Release(const Ref<Component>& presser, const PointerEvent& event) const
{
    const bool isHeldOn =
        presser && presser->Get<Control>() && std::ranges::count(_presses, presser, &Press::Presser) > 0;
    if (!isHeldOn)
    {
        Tell(presser, &IPressHandler::OnRelease, event);
    }
}

void PointerDispatcher::End(const Finger& finger)
{
    Press* found = Find(finger.Id);
    if (found && found->Last.Position != finger.Position)
    {
        Move(finger);
        found = Find(finger.Id);
    }
    if (!found)
    {
        return;
    }
    Press press = *found;
    _presses.erase(_presses.begin() + (found - _presses.data()));

    Release(press.Presser, press.Last);
    const bool canClick = press.Clicker && !press.HasWandered && !_input.IsPaused();
    const UIElement* below = canClick ? _ui.HitTest(finger.Position) : nullptr;
    if (below && FindHandler<IClickHandler>(&below->GetNode()) == press.Clicker)
    {
        _lastClick = {.Screens = {below->GetCanvas()}, .Pixel = finger.Position};
        Tell(press.Clicker, &IClickHandler::OnClick, press.Last);
    }
    EndDrag(press);
}
}
