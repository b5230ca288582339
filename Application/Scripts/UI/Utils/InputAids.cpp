/*
 * Extends buttons and scroll views with two unrelated aids. One counts time in each frame while
 * its button is held, and clicks it when enough has passed; the other watches the scroll position
 * and puts it back into the range from 0 to 1.
 */
#include "Application/Scripts/UI/Utils/InputAids.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
COMPONENT(HoldDownToTrigger, Component, _activationDelay, _repeatRate)

void HoldDownToTrigger::OnCreated()
{
    _button = Get<Button>();
    _button->Pressed.Subscribe(this,
                               [this]
                               {
                                   // Starting below zero delays only the first click: by default
                                   // it comes after 0.6 + 0.5 = 1.1 seconds, and the next ones
                                   // every 0.5.
                                   _elapsedTime = -_activationDelay;
                                   _isPressed = true;
                               });
    _button->Released.Subscribe(this, [this] { _isPressed = false; });
    _button->FingerLeft.Subscribe(this, [this] { _isPressed = false; });
}

void HoldDownToTrigger::OnUpdate()
{
    // A button that is disabled while it is held no longer counts as held, even if it is enabled again.
    _isPressed = _isPressed && _button->IsInteractable();
    if (!_isPressed)
    {
        return;
    }
    _elapsedTime += GetClock().Delta(TimeBase::Unscaled);
    if (_elapsedTime < _repeatRate - Clock::Tolerance)
    {
        return;
    }
    // Keeps the remainder instead of starting again at zero, so that the rate does not depend on
    // the frame times.
    _elapsedTime -= _repeatRate;
    // The last click may have opened something that covers the button now.
    const UIElement* const touched = UISystem::Current().HitTest(_button->Get<UIElement>()->ScreenCenter());
    // The element that is hit may be a child of the button, such as its label, so the search goes
    // upwards from it.
    _isPressed = touched && touched->GetNode().GetAbove<Button>(Search::Active) == &*_button;
    if (_isPressed)
    {
        _button->Click();
    }
}

COMPONENT(InfiniteScrollRect, Component, _wrapsWhileDragged)

void InfiniteScrollRect::OnCreated()
{
    _scrollRect = Get<ScrollView>();
    _scrollRect->Position().OnChange(this, &InfiniteScrollRect::Wrap);
}

void InfiniteScrollRect::Wrap(const Vector2& position)
{
    const auto wrap = [](float share)
    {
        // 1.2 becomes 0.2 and -0.3 becomes 0.7, while exactly 0 and 1 stay. A jump of more than
        // one length ends at the edge: 2.5 becomes 1.
        return share > 1 ? std::min(share - 1, 1.0f) : share < 0 ? std::max(share + 1, 0.0f) : share;
    };
    const Vector2 wrapped(wrap(position.x), wrap(position.y));
    // A wrapped position is within the range, so if setting it leads to another call, that one
    // changes nothing.
    if (wrapped != position && (_wrapsWhileDragged || !_scrollRect->IsDragging()))
    {
        _scrollRect->SetPosition(wrapped);
    }
}
}
