/*
 * Supplies the rewards of shop products that contain a chest. The base class is tied to the chest
 * product interface, and this class adds only the roll of the chest.
 */
#pragma once

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/Shop/ShopProductHandler.h"
#include "Application/Scripts/Shop/ShopProducts.h"

namespace Corvalenta::Application
{
class ChestProductController final : public ShopProductHandler<IChestShopProductConfig>
{
public:
    ChestProductController(IShopController& shop, IChestRewardsController& chestRewards)
        : ShopProductHandler(shop), _chestRewards(chestRewards)
    {
    }

private:
    Task<Owned<RewardHandler>> LoadRewardOf(const IChestShopProductConfig& product, CancellationToken ct) override
    {
        /* Not a coroutine: the task of the roll itself goes back to the caller. */
        return _chestRewards.RollChestReward(product.ChestConfig(), std::move(ct));
    }

    IChestRewardsController& _chestRewards;
};
}
