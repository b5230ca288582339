/*
 * Supplies the rewards of non-consumable shop products. The base class is tied to that product
 * interface, and this class turns the product's reward config into a handler through the rewards
 * controller.
 */
#pragma once

#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Shop/ShopProductHandler.h"
#include "Application/Scripts/Shop/ShopProducts.h"

namespace Corvalenta::Application
{
class NonConsumeableProductController final : public ShopProductHandler<INonConsumableRewardShopProductConfig>
{
public:
    NonConsumeableProductController(IShopController& shop, IRewardsController& rewards)
        : ShopProductHandler(shop), _rewards(rewards)
    {
    }

private:
    Task<Owned<RewardHandler>> LoadRewardOf(const INonConsumableRewardShopProductConfig& product,
                                            CancellationToken ct) override
    {
        /* Passes the loading task on as it is, so an empty result reaches the caller unchanged. */
        return _rewards.LoadRewardHandler(product.RewardConfig(), std::move(ct));
    }

    IRewardsController& _rewards;
};
}
