#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Application
{
struct RewardSequence
{
    // One for each day. Only the kinds that the calendar can show: no bundle, item, pet or random pick.
    std::vector<Asset<IRewardConfig>> DailyRewards;

    void Fields(FieldVisitor& visit);
};

// A sequence, and the day of it that is next; -1 where there is none.
struct DailyRewardStatus
{
    std::vector<const IRewardConfig*> Rewards;
    int Index = -1;
};

struct DailyLoginRewardsConfig
{
    // Each is given once; after them the pool goes round for ever.
    std::vector<RewardSequence> FirstSequences;
    std::vector<RewardSequence> RepeatingSequencePool;

    // After so many claims, 0 or more.
    DailyRewardStatus StatusAfter(int claimCount) const;

    void Fields(FieldVisitor& visit);
};
}
