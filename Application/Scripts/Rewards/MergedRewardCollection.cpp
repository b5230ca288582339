/*
 * Builds the list by taking the first reward, merging it with its kind among the rest, and
 * repeating with what is left.
 */
#include "Application/Scripts/Rewards/MergedRewardCollection.h"

#include "Application/Scripts/Rewards/IMergeableRewardConfig.h"

namespace Corvalenta::Application
{
MergedRewardCollection::MergedRewardCollection(std::vector<const IRewardConfig*> rewardConfigs)
{
    while (!rewardConfigs.empty())
    {
        const IRewardConfig* next = rewardConfigs.front();
        rewardConfigs.erase(rewardConfigs.begin());
        if (const auto* const mergeable = dynamic_cast<const IMergeableRewardConfig*>(next))
        {
            std::vector<const IRewardConfig*> ignored;
            // The raw pointer stays valid when `_merged` grows, because only the smart pointers
            // move, not the rewards.
            next = _merged.emplace_back(mergeable->TryMergeWith(rewardConfigs, ignored)).get();
            // Drops the rewards that were just merged, so they are not added a second time.
            rewardConfigs = std::move(ignored);
        }
        _rewardConfigs.push_back(next);
    }
}
}
