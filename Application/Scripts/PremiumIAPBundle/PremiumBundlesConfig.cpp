/*
 * Reads from assets which bundles are for sale and works out the two amounts shown on a card. Both
 * amounts come from one search through the bundle's rewards.
 */
#include "Application/Scripts/PremiumIAPBundle/PremiumBundlesConfig.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
// With rewards of 300 gems, 2 boost tokens and 50 gems, the search for gems gives 300: it stops at
// the first match and does not add up.
template <class Kind>
int AmountOfFirst(const CompositeRewardConfig& bundle)
{
    for (const IRewardConfig* const reward : bundle.RewardConfigs())
    {
        if (const auto* const ofKind = dynamic_cast<const Kind*>(reward))
        {
            return ofKind->Amount();
        }
    }
    return 0;
}
}

// The reward config is required because the getters dereference it without a check.
FIELDS(PremiumBundleShopProductConfig, _productId, Required(_rewardConfig), _isFirstPurchaseBundle)
REGISTER(PremiumBundleShopProductConfig)

int PremiumBundleShopProductConfig::PremiumCurrencyAmount() const
{
    return AmountOfFirst<PremiumCurrencyRewardConfig>(*_rewardConfig);
}

int PremiumBundleShopProductConfig::BoostTokenAmount() const
{
    return AmountOfFirst<BoostTokensRewardConfig>(*_rewardConfig);
}

FIELDS(PremiumBundlesConfig, Required(_firstPurchaseProduct), Required(_firstNoAdsBundle), Required(_secondNoAdsBundle))
REGISTER(PremiumBundlesConfig)
}
