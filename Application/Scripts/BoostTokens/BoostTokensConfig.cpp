/*
 * Lists the fields of the packs and requires a reward for each, because `RewardConfig()`
 * dereferences it.
 */
#include "Application/Scripts/BoostTokens/BoostTokensConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(BoostTokensShopProductConfig, _productId, Required(_rewardConfig))

FIELDS(BoostTokensConfig, _tinyShopProduct, _smallShopProduct, _mediumShopProduct, _largeShopProduct, _hugeShopProduct,
       _giganticShopProduct)
REGISTER(BoostTokensConfig)
}
