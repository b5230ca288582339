/*
 * Gives gem rewards a config type of their own, by which bundles find them; the amount is
 * inherited.
 */
#pragma once

#include "Application/Scripts/Rewards/AmountRewardConfig.h"

namespace Corvalenta::Application
{
class IPremiumCurrencyRewardConfig : public IAmountRewardConfig
{
};

class PremiumCurrencyRewardConfig : public AmountRewardConfig<IPremiumCurrencyRewardConfig>
{
public:
    using AmountRewardConfig::AmountRewardConfig;
};
}
