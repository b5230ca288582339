#pragma once

#include "Application/Scripts/Rewards/CompositeReward.h"

namespace Corvalenta::Application
{
struct DailyShopRewardProductConfig
{
    Asset<ICompositeRewardConfig> RewardConfig;
    // How many advertisements the player must watch for the reward. With 0 or less, it is free.
    int AdCost = 0;
    // Not used: every offer can be claimed once a day.
    int DailyMaximum = 0;

    // The amount of gems or tokens in the reward: that of the first part of this kind, or 0 if there is none.
    // `PremiumCurrencyAmount` is not used: the shop shows only the tokens.
    int PremiumCurrencyAmount() const;
    int BoostTokenAmount() const;

    void Fields(FieldVisitor& visit);
};

// The shop shows how many boost tokens the first two offers contain, so their rewards must contain some.
struct DailyShopRewardsConfig
{
    DailyShopRewardProductConfig FreeDailyConfig;
    DailyShopRewardProductConfig FirstRewardedAdPlacementConfig;
    DailyShopRewardProductConfig SecondRewardedAdPlacementConfig;

    void Fields(FieldVisitor& visit);
};
}
