#pragma once

#include "Engine/UI/Control.h"

#include <concepts>
#include <cstdint>
#include <vector>

namespace Corvalenta
{
class Button final : public Control, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised after each click: `button->Clicked.Subscribe(this, &ShopUI::Buy)`.
    Event<> Clicked;
    void RemoveClickListeners() { Clicked.RemoveSubscribers(); }

    // Acts as if a finger had clicked the button, even if the button is hidden or not interactable. For the back key
    // and similar shortcuts.
    void Click();

    void OnClick(const PointerEvent& event) override;
};

// `co_await FirstClick(_buyButton, _closeButton) == _buyButton`. Only clicks count that happen after the wait began.
class [[nodiscard]] ClickWait
{
public:
    explicit ClickWait(std::vector<Ref<Button>> buttons) : _buttons(std::move(buttons)) {}

    // Called by `co_await`.
    Task<Ref<Button>> Run(CancellationToken token) const { return Wait(_buttons, std::move(token)); }

private:
    static Task<Ref<Button>> Wait(std::vector<Ref<Button>> buttons, CancellationToken token);

    std::vector<Ref<Button>> _buttons;
};

inline ClickWait FirstClick(std::vector<Ref<Button>> buttons)
{
    return ClickWait(std::move(buttons));
}
inline ClickWait FirstClick(const std::vector<Button*>& buttons)
{
    return ClickWait({buttons.begin(), buttons.end()});
}
template <class... Buttons>
    requires(std::convertible_to<Buttons&, Ref<Button>> && ...)
ClickWait FirstClick(Buttons&... buttons)
{
    return ClickWait({Ref<Button>(buttons)...});
}
inline ClickWait NextClick(Ref<Button> button)
{
    return ClickWait({std::move(button)});
}
}
