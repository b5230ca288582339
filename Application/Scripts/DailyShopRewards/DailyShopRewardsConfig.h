#pragma once

#include "Application/Scripts/Rewards/CompositeReward.h"

namespace Corvalenta::Application
{
struct DailyShopRewardProductConfig
{
    Asset<ICompositeRewardConfig> RewardConfig;
    // Advertisements to be watched for it; 0 or less makes it free.
    int AdCost = 0;
    // Nothing reads it: every offer can be claimed once a day.
    int DailyMaximum = 0;

    // Of the first such part of the bundle, or 0.
    int PremiumCurrencyAmount() const;
    int BoostTokenAmount() const;

    void Fields(FieldVisitor& visit);
};

// The panel shows the boost tokens of the first two offers, so each of them needs some.
struct DailyShopRewardsConfig
{
    DailyShopRewardProductConfig FreeDailyConfig;
    DailyShopRewardProductConfig FirstRewardedAdPlacementConfig;
    DailyShopRewardProductConfig SecondRewardedAdPlacementConfig;

    void Fields(FieldVisitor& visit);
};
}
