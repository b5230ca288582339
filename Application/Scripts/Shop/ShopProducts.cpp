/*
 * Lists the fields of the three product configs for the field system, and holds the accessors that
 * need the complete reward and chest types.
 */
#include "Application/Scripts/Shop/ShopProducts.h"

#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(PremiumCurrencyShopProductConfig, _productId, Required(_rewardConfig))
REGISTER(PremiumCurrencyShopProductConfig)

int PremiumCurrencyShopProductConfig::Amount() const
{
    const auto* const gems = dynamic_cast<const PremiumCurrencyRewardConfig*>(_rewardConfig.Get());
    // The cast gives null both for another kind of reward and for a null pointer, so neither is
    // dereferenced.
    return gems ? gems->Amount() : 0;
}

FIELDS(ChestShopProductConfig, _productId, Required(_chestConfig))
REGISTER(ChestShopProductConfig)

const IChestConfig& ChestShopProductConfig::ChestConfig() const
{
    return *_chestConfig;
}

FIELDS(NonConsumableRewardShopProductConfig, _productId, Required(_rewardConfig))
REGISTER(NonConsumableRewardShopProductConfig)
}
