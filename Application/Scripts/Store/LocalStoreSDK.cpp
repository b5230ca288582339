/*
 * Plays the part of a store without any payment: prices come from the settings, and the player's
 * answer to a prompt decides the purchase.
 */
#include "Application/Scripts/Store/LocalStoreSDK.h"

#include "Application/Scripts/OutsideServices/LocalScreens.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/Store/LocalStorePrompt.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Loading.h"

namespace Corvalenta::Application
{
std::string LocalStoreSDK::PriceText(const std::string& productId) const
{
    const auto price = _settings.StorePrices.find(productId);
    return price != _settings.StorePrices.end() ? price->second : "";
}

Task<bool> LocalStoreSDK::Purchase(std::string productId, CancellationToken ct)
{
    // Held until the coroutine ends, so it covers the loading of the prompt as well as the
    // question. Locals end in reverse order, so the prompt is destroyed before the block is
    // lifted.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    auto& prompt = co_await InstantiateAsync<LocalStorePrompt>("Application/LocalStorePrompt");
    const Utils::Scope end = DestroyAtEnd(prompt);
    co_return co_await prompt.Ask(PriceText(productId), ct);
}
}
