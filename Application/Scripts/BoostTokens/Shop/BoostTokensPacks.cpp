/*
 * Builds the shop items for all six packs from their configs, each with the number of tokens in
 * its reward as the amount.
 */
#include "Application/Scripts/BoostTokens/Shop/BoostTokensPacks.h"

#include "Application/Scripts/BoostTokens/BoostTokensConfig.h"
#include "Application/Scripts/Shop/IShopController.h"

namespace Corvalenta::Application
{
BoostTokensPacks CreateBoostTokensPacks(const BoostTokensConfig& config, const IShopController& shop)
{
    const auto item = [&shop](const IBoostTokensShopProductConfig& pack)
    { return shop.CreateShopProductItem(pack, pack.RewardConfig().Amount()); };
    // The order must match `PackSize`, because the array is indexed by it.
    return {item(config.TinyShopProduct()),  item(config.SmallShopProduct()), item(config.MediumShopProduct()),
            item(config.LargeShopProduct()), item(config.HugeShopProduct()),  item(config.GiganticShopProduct())};
}
}
