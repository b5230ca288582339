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
    // Makes a step that has no rewards.
    BoostPassRewardStepConfig(int requiredPoints, int instantCompleteCost)
        : _requiredPoints(requiredPoints), _instantCompleteCost(instantCompleteCost)
    {
    }

    void Fields(FieldVisitor& visit);

    // The points that this step takes after the previous one is completed.
    int RequiredPoints() const { return _requiredPoints; }
    // True if the step's premium reward can only be claimed with the tier `PremiumPlus`.
    bool IsPremiumPlus() const { return _isPremiumPlus; }
    const IRewardConfig& FreeTierReward() const { return *_freeTierReward; }
    const IRewardConfig& PremiumTierReward() const { return _replacement ? *_replacement : *_premiumTierReward; }
    void ReplacePremiumTierReward(const IRewardConfig& reward) { _replacement = &reward; }
    // The price for completing the whole step at once, in gems. Players pay the share that is still missing.
    int InstantCompleteCost() const { return _instantCompleteCost; }

private:
    int _requiredPoints = 0;
    bool _isPremiumPlus = false;
    Asset<IRewardConfig> _freeTierReward;
    Asset<IRewardConfig> _premiumTierReward;
    const IRewardConfig* _replacement = nullptr;
    int _instantCompleteCost = 10;
};

// The steps of one pass.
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
    // For players who already own the premium tier.
    const TierProduct& PremiumPlusUpgradeProduct() const { return _premiumPlusUpgradeProduct; }
    // The passes in the order in which players go through them. After the last one, the last one starts again each
    // time.
    const std::vector<Asset<BoostPassRewardConfig>>& RewardConfigs() const { return _rewardConfigs; }

private:
    TierProduct _premiumProduct;
    TierProduct _premiumPlusProduct;
    TierProduct _premiumPlusUpgradeProduct;
    std::vector<Asset<BoostPassRewardConfig>> _rewardConfigs;
};
}
