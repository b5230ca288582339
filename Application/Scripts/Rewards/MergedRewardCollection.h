#pragma once

#include "Application/Scripts/Rewards/CompositeReward.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
// A bundle that is put together at run time. Amounts of one kind become one reward, in the place of the first of them.
// These belong to the collection: keep it for as long as a handler or a screen has them.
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
