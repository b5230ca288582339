/*
 * Lists the config's fields for loading, and finds the amount of gems or tokens in an offer's
 * reward.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsConfig.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
// Looks at the bundle's direct parts in order and stops at the first match: token parts of 50 and
// 20 give 50, not 70. Bundles inside the bundle are not searched.
template <class Kind>
int FirstAmountIn(const ICompositeRewardConfig& bundle)
{
    for (const IRewardConfig* part : bundle.RewardConfigs())
    {
        if (const auto* const amount = dynamic_cast<const Kind*>(part))
        {
            return amount->Amount();
        }
    }
    return 0;
}
}

FIELDS(DailyShopRewardProductConfig, Required(RewardConfig), AdCost, DailyMaximum)
FIELDS(DailyShopRewardsConfig, Required(FreeDailyConfig), Required(FirstRewardedAdPlacementConfig),
       Required(SecondRewardedAdPlacementConfig))
REGISTER(DailyShopRewardsConfig)

int DailyShopRewardProductConfig::PremiumCurrencyAmount() const
{
    // The reward must be set before this is called, as it is dereferenced without a check.
    return FirstAmountIn<IPremiumCurrencyRewardConfig>(*RewardConfig);
}

int DailyShopRewardProductConfig::BoostTokenAmount() const
{
    return FirstAmountIn<IBoostTokensRewardConfig>(*RewardConfig);
}
}
