/*
 * Gives boost token rewards an interface type of their own, by which
 * `BoostTokensController::GetHandler` recognizes them.
 */
#pragma once

#include "Application/Scripts/Rewards/AmountRewardConfig.h"

namespace Corvalenta::Application
{
class IBoostTokensRewardConfig : public IAmountRewardConfig
{
};

class BoostTokensRewardConfig : public AmountRewardConfig<IBoostTokensRewardConfig>
{
public:
    using AmountRewardConfig::AmountRewardConfig;
};
}
