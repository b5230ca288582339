/*
 * Tells listeners of a click in a fixed order, and lets coroutines wait for one by comparing click
 * numbers.
 */
#include "Engine/UI/Button.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta
{
COMPONENT(Button, Control, )

void Button::Click()
{
    UISystem& ui = UISystem::Current();
    const Ref<Button> self = *this;
    // The number is kept in a local because a listener may click again: after an inner click 6,
    // the outer one is still reported as 5.
    const std::uint64_t click = ++ui.LastClick;
    ui.Touched.Raise(self, TouchKind::Click);
    Clicked.Raise();
    ui.Clicked.Raise(self, click);
}

void Button::OnClick(const PointerEvent& event)
{
    if (IsInteractable())
    {
        Click();
    }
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
