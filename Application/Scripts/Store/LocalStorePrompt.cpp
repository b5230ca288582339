/*
 * Shows a price with two buttons, and turns the player's click into the answer to a purchase: true
 * for taking, false for leaving.
 */
#include "Application/Scripts/Store/LocalStorePrompt.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(LocalStorePrompt, Component, _priceText, _takeButton, _leaveButton)

Task<bool> LocalStorePrompt::Ask(std::string price, CancellationToken ct)
{
    _priceText->Set(std::move(price));
    co_return co_await FirstClick(_takeButton, _leaveButton) == _takeButton;
}
}
