#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Shop/TierProduct.h"
#include "Engine/Content/Asset.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
class BoostPassRewardStepConfig
{
public:
    BoostPassRewardStepConfig() = default;
    // Without rewards.
    BoostPassRewardStepConfig(int requiredPoints, int instantCompleteCost)
        : _requiredPoints(requiredPoints), _instantCompleteCost(instantCompleteCost)
    {
    }

    void Fields(FieldVisitor& visit);

    // On top of those of the steps before it.
    int RequiredPoints() const { return _requiredPoints; }
    // Its premium reward needs the highest tier.
    bool IsPremiumPlus() const { return _isPremiumPlus; }
    const IRewardConfig& FreeTierReward() const { return *_freeTierReward; }
    const IRewardConfig& PremiumTierReward() const { return _replacement ? *_replacement : *_premiumTierReward; }
    void ReplacePremiumTierReward(const IRewardConfig& reward) { _replacement = &reward; }
    // In premium currency, for the whole step.
    int InstantCompleteCost() const { return _instantCompleteCost; }

private:
    int _requiredPoints = 0;
    bool _isPremiumPlus = false;
    Asset<IRewardConfig> _freeTierReward;
    Asset<IRewardConfig> _premiumTierReward;
    const IRewardConfig* _replacement = nullptr;
    int _instantCompleteCost = 10;
};

// One pass.
class BoostPassRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<BoostPassRewardStepConfig>& RewardSteps() const { return _rewardSteps; }

private:
    std::vector<BoostPassRewardStepConfig> _rewardSteps;
};

class BoostPassConfig
{
public:
    void Fields(FieldVisitor& visit);

    const TierProduct& PremiumProduct() const { return _premiumProduct; }
    const TierProduct& PremiumPlusProduct() const { return _premiumPlusProduct; }
    // From premium to premium plus.
    const TierProduct& PremiumPlusUpgradeProduct() const { return _premiumPlusUpgradeProduct; }
    // In the order in which they are played. The last one repeats.
    const std::vector<Asset<BoostPassRewardConfig>>& RewardConfigs() const { return _rewardConfigs; }

private:
    TierProduct _premiumProduct;
    TierProduct _premiumPlusProduct;
    TierProduct _premiumPlusUpgradeProduct;
    std::vector<Asset<BoostPassRewardConfig>> _rewardConfigs;
};
}
