#pragma once

#include "Application/Scripts/Rewards/CompositeReward.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// A bundle that is put together at run time. Amounts of one kind are combined into one reward, in the place of the
// first of them. The combined rewards belong to this collection, so it must outlive all handlers and screens that use
// them.
class MergedRewardCollection final : public ICompositeRewardConfig
{
public:
    explicit MergedRewardCollection(std::vector<const IRewardConfig*> rewardConfigs);

    std::vector<const IRewardConfig*> RewardConfigs() const override { return _rewardConfigs; }

private:
    std::vector<const IRewardConfig*> _rewardConfigs;
    std::vector<std::shared_ptr<const IRewardConfig>> _merged;
};
}
