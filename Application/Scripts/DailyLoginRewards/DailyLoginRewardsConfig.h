#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Application
{
struct RewardSequence
{
    // One reward for each day. The calendar cannot show bundles, items, pets, random rewards and the removal of
    // advertisements, so there must be none.
    std::vector<Asset<IRewardConfig>> DailyRewards;

    void Fields(FieldVisitor& visit);
};

// The rewards of one sequence, and the index of the reward that comes next. The index is -1 if there are no rewards.
struct DailyRewardStatus
{
    std::vector<const IRewardConfig*> Rewards;
    int Index = -1;
};

struct DailyLoginRewardsConfig
{
    // The player gets each of `FirstSequences` once, and after them those of `RepeatingSequencePool` over and over.
    std::vector<RewardSequence> FirstSequences;
    std::vector<RewardSequence> RepeatingSequencePool;

    // What comes next for a player who has claimed `claimCount` rewards. The count must not be negative.
    DailyRewardStatus StatusAfter(int claimCount) const;

    void Fields(FieldVisitor& visit);
};
}
