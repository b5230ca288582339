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

// Opens chests. The listeners present the content. The price is paid at the moment when the player gets the content, so
// nobody pays for a chest that fails to open.
class ChestOpener final : public Service
{
public:
    using Listener = IChestUnlockSlotsController::IChestUnlockSlotsCallbacks;

    struct Opening
    {
        ChestId Chest;
        // The price in gems. Empty if the chest is free.
        std::optional<int> Price;
        // Called right before the player gets the content, to remove the chest from its slot. Empty if the chest is in
        // no slot.
        std::function<void()> FreeSlot{};
    };

    ChestOpener(IPremiumCurrencyController& wallet, IShopConnectedPremiumCurrencyController& shopWallet,
                IUIBlockerController& blocker)
        : _wallet(wallet), _shopWallet(shopWallet), _blocker(blocker)
    {
    }

    void RegisterListener(Listener& listener) { _listeners.push_back(&listener); }
    void UnregisterListener(Listener& listener) { std::erase(_listeners, &listener); }

    // Returns false if the chest has no content, or if the player has too few gems, in which case the player is offered
    // some. The chest stays where it is then, and nothing is paid.
    Task<bool> Open(Opening opening, CancellationToken ct);

private:
    void Pay(int price);

    IPremiumCurrencyController& _wallet;
    IShopConnectedPremiumCurrencyController& _shopWallet;
    IUIBlockerController& _blocker;
    std::vector<Listener*> _listeners;
};
}
