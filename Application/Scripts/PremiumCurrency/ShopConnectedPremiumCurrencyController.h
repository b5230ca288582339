/*
 * Joins two roles in one class: a wallet for callers who want to spend gems, and the shop's
 * handler for gem packs. Spending leads into the shop when gems run short, and a pack bought there
 * comes back through `LoadRewardOf`.
 */
#pragma once

#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/Shop/ShopProductHandler.h"
#include "Application/Scripts/Shop/ShopProducts.h"

namespace Corvalenta::Application
{
class IPremiumCurrencyController;
class IRewardsController;

class ShopConnectedPremiumCurrencyController final : public ShopProductHandler<IPremiumCurrencyShopProductConfig>,
                                                     public IShopConnectedPremiumCurrencyController
{
public:
    ShopConnectedPremiumCurrencyController(IPremiumCurrencyController& wallet, IShopController& shop,
                                           IRewardsController& rewards);

    const ReadOnlyProperty<int>& CurrentAmount() const override;
    /* True means that the wallet accepted the payment. When gems are short, false comes only after
       the shop's offer has ended. */
    Task<bool> TrySpend(int amount, Utils::BreadCrumb source, std::vector<SaveStateCommand> successCommands,
                        CancellationToken ct) override;

private:
    Task<Owned<RewardHandler>> LoadRewardOf(const IPremiumCurrencyShopProductConfig& pack,
                                            CancellationToken ct) override;

    IPremiumCurrencyController& _wallet;
    IRewardsController& _rewards;
};
}
