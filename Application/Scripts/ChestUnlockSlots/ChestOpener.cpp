#include "Application/Scripts/ChestUnlockSlots/ChestOpener.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>
#include <stdexcept>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* PaymentSource = "chest-slot-open";
}

Task<bool> ChestOpener::Open(Opening opening, CancellationToken ct)
{
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    if (opening.Price && !_wallet.HasEnoughToSpend(*opening.Price))
    {
        // `TrySpend` offers more gems here, and returns false even if the player buys some. True would mean that the
        // price is paid.
        if (!co_await _shopWallet.TrySpend(*opening.Price, PaymentSource, {}, ct))
        {
            co_return false;
        }
        opening.Price.reset();
    }

    // All listeners get this action. The first that has a content to give runs it, which pays for the chest and frees
    // its slot; later calls do nothing.
    const auto isOpened = std::make_shared<bool>(false);
    const auto settle = [this, opening, isOpened]
    {
        if (*isOpened)
        {
            return;
        }
        if (opening.Price)
        {
            Pay(*opening.Price);
        }
        *isOpened = true;
        if (opening.FreeSlot)
        {
            opening.FreeSlot();
        }
    };
    const bool showChestAnimation = !opening.FreeSlot;
    for (std::size_t i = 0; i < _listeners.size(); ++i)
    {
        co_await _listeners[i]->ChestClaimedSuccessfully(opening.Chest, {settle}, showChestAnimation, ct);
    }
    co_return *isOpened;
}

void ChestOpener::Pay(int price)
{
    // Input has been blocked since the check above, so the gems should still be there. If they are not, this exception
    // ends the opening before anything is given.
    if (price != 0 && !_wallet.TrySpend(price, PaymentSource, {}))
    {
        throw std::runtime_error{"The gems for a chest were gone when it was opened."};
    }
}
}
