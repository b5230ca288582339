#pragma once

#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Engine/Services/Service.h"

#include <functional>
#include <optional>
#include <vector>

namespace Corvalenta::Application
{
class IPremiumCurrencyController;
class IShopConnectedPremiumCurrencyController;
class IUIBlockerController;

// Has the listeners open a chest, and takes its price only at the moment at which they give the content.
class ChestOpener final : public Service
{
public:
    using Listener = IChestUnlockSlotsController::IChestUnlockSlotsCallbacks;

    struct Opening
    {
        ChestId Chest;
        // In gems; empty for a free one.
        std::optional<int> Price;
        // Called just before the content is given. Empty for a chest that was never in a slot.
        std::function<void()> FreeSlot{};
    };

    ChestOpener(IPremiumCurrencyController& wallet, IShopConnectedPremiumCurrencyController& shopWallet,
                IUIBlockerController& blocker)
        : _wallet(wallet), _shopWallet(shopWallet), _blocker(blocker)
    {
    }

    void RegisterListener(Listener& listener) { _listeners.push_back(&listener); }
    void UnregisterListener(Listener& listener) { std::erase(_listeners, &listener); }

    // False, and nothing has changed, if the chest has no content or the player too few gems; he is offered more.
    Task<bool> Open(Opening opening, CancellationToken ct);

private:
    void Pay(int price);

    IPremiumCurrencyController& _wallet;
    IShopConnectedPremiumCurrencyController& _shopWallet;
    IUIBlockerController& _blocker;
    std::vector<Listener*> _listeners;
};
}
