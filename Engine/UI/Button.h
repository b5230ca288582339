#pragma once

#include "Engine/Component.h"
#include "Engine/Event.h"
#include "Engine/Property.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIElement.h"

#include <initializer_list>
#include <vector>

namespace Corvalenta
{
class Button final : public Component, public IPressHandler, public IClickHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    // `button->Clicked.Subscribe(this, &ShopUI::Buy)`: listeners are called in order.
    Event<> Clicked;
    void RemoveClickListeners();
    Event<> Pressed;
    Event<> Released;
    bool IsPressed() const { return _isPressed; }

    // What a finger does, without asking whether the button is shown or interactable: for the back key and the like.
    void Click();

    // A button that is not interactable catches touches and does nothing. Groups above it have a say.
    bool IsInteractable() const;
    void SetInteractable(bool isInteractable);
    void InteractableWhile(const Stream<bool>& flag) { flag.Subscribe(this, &Button::SetInteractable); }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnClick(const PointerEvent& event) override;
    void OnDisabled() override;

private:
    bool _isInteractable = true;
    bool _isPressed = false;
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
template <class... Buttons>
    requires(std::is_convertible_v<Buttons&, Ref<Button>> && ...)
ClickWait FirstClick(Buttons&... buttons)
{
    return ClickWait({Ref<Button>(buttons)...});
}
inline ClickWait NextClick(Ref<Button> button)
{
    return ClickWait({std::move(button)});
}
}
