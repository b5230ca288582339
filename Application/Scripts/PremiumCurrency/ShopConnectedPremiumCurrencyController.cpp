/*
 * Spends gems from the wallet and, when there are too few, offers gem packs in the shop instead.
 * It also loads the rewards of those packs for the shop and allows their gems to be doubled. The
 * balance and the payment itself stay with the wallet.
 */
#include "Application/Scripts/PremiumCurrency/ShopConnectedPremiumCurrencyController.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardHandler.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
ShopConnectedPremiumCurrencyController::ShopConnectedPremiumCurrencyController(IPremiumCurrencyController& wallet,
                                                                               IShopController& shop,
                                                                               IRewardsController& rewards)
    : ShopProductHandler(shop), _wallet(wallet), _rewards(rewards)
{
}

const ReadOnlyProperty<int>& ShopConnectedPremiumCurrencyController::CurrentAmount() const
{
    return _wallet.CurrentAmount();
}

Task<bool> ShopConnectedPremiumCurrencyController::TrySpend(int amount, Utils::BreadCrumb source,
                                                            std::vector<SaveStateCommand> successCommands,
                                                            CancellationToken ct)
{
    if (_wallet.HasEnoughToSpend(amount))
    {
        co_return _wallet.TrySpend(amount, std::move(source), std::move(successCommands));
    }
    // `successCommands` are not used on this path: even if the player buys enough gems now,
    // nothing is spent. With 30 gems and a price of 50, the caller gets false and has to ask
    // again.
    co_await _shop.ShowPremiumCurrencyPurchaseOptions(amount, CurrentAmount(), source.Append("not_enough_currency"),
                                                      ct);
    co_return false;
}

Task<Owned<RewardHandler>>
ShopConnectedPremiumCurrencyController::LoadRewardOf(const IPremiumCurrencyShopProductConfig& pack,
                                                     CancellationToken ct)
{
    Owned<RewardHandler> handler = co_await _rewards.LoadRewardHandler(pack.RewardConfig(), ct);
    // The loaded handler may be empty, so it is tested before the cast. A reward of another kind
    // is passed on unchanged.
    if (auto* const gems = handler ? dynamic_cast<PremiumCurrencyRewardHandler*>(&*handler) : nullptr)
    {
        // Works before or after the handler's own loading, because `ShouldBeDoubled` combines both
        // flags each time it is asked.
        gems->IsDoublingAllowed = true;
    }
    co_return handler;
}
}
