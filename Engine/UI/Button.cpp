#include "Engine/UI/Button.h"

#include "Engine/Fields.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"

#include <memory>

namespace Corvalenta
{
void Button::Fields(FieldVisitor& visit)
{
    visit.List("_isInteractable", {_isInteractable});
}
REGISTER(Button)

void Button::RemoveClickListeners()
{
    // A click under way keeps the old event's list until it has been told.
    std::destroy_at(&Clicked);
    std::construct_at(&Clicked);
}

void Button::Click()
{
    UISystem& ui = UISystem::Current();
    const Ref<Button> self = *this;
    const std::uint64_t click = ++ui.LastClick;
    Clicked.Raise();
    ui.Clicked.Raise(self, click);
}

bool Button::IsInteractable() const
{
    return _isInteractable && AreGroupsInteractable(GetNode());
}

void Button::SetInteractable(bool isInteractable)
{
    _isInteractable = isInteractable;
}

void Button::OnPress(const PointerEvent& event)
{
    if (IsInteractable())
    {
        _isPressed = true;
        Pressed.Raise();
    }
}

void Button::OnRelease(const PointerEvent& event)
{
    if (std::exchange(_isPressed, false))
    {
        Released.Raise();
    }
}

void Button::OnClick(const PointerEvent& event)
{
    if (IsInteractable())
    {
        Click();
    }
}

void Button::OnDisabled()
{
    _isPressed = false;
}

Task<Ref<Button>> ClickWait::Wait(std::vector<Ref<Button>> buttons, CancellationToken token)
{
    UISystem& ui = UISystem::Current();
    // A click whose listeners are still being told began before this wait.
    const auto isMeant = [&buttons, last = ui.LastClick](const Ref<Button>& button, std::uint64_t click)
    { return click > last && std::ranges::find(buttons, button) != buttons.end(); };
    co_return std::get<0>(co_await Next(ui.Clicked, isMeant));
}
}
