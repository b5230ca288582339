/*
 * Works out the current reward sequence, and the day within it, from the number of claimed rewards
 * alone. The sequences of a list count as one long row of days, and the pool's row repeats.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsConfig.h"

#include "Application/Scripts/Rewards/CompositeReward.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
int DaysIn(const std::vector<RewardSequence>& sequences)
{
    std::size_t days = 0;
    for (const RewardSequence& sequence : sequences)
    {
        days += RewardsIn(sequence.DailyRewards).size();
    }
    return static_cast<int>(days);
}

// With sequences of 7 and 5 days, day 9 becomes 2 after the first and is found in the second. A
// day past the end gives an index of -1.
DailyRewardStatus FindDay(const std::vector<RewardSequence>& sequences, int day)
{
    for (const RewardSequence& sequence : sequences)
    {
        std::vector<const IRewardConfig*> rewards = RewardsIn(sequence.DailyRewards);
        if (day < std::ssize(rewards))
        {
            return {std::move(rewards), day};
        }
        day -= static_cast<int>(rewards.size());
    }
    return {};
}
}

FIELDS(RewardSequence, DailyRewards)
FIELDS(DailyLoginRewardsConfig, FirstSequences, RepeatingSequencePool)
REGISTER(DailyLoginRewardsConfig)

DailyRewardStatus DailyLoginRewardsConfig::StatusAfter(int claimCount) const
{
    const int firstDays = DaysIn(FirstSequences);
    if (claimCount < firstDays)
    {
        return FindDay(FirstSequences, claimCount);
    }
    const int poolDays = DaysIn(RepeatingSequencePool);
    // With 7 first days and 14 in the pool, a count of 30 gives (30 - 7) % 14 = 9. An empty pool
    // must not reach the division.
    return poolDays > 0 ? FindDay(RepeatingSequencePool, (claimCount - firstDays) % poolDays) : DailyRewardStatus{};
}
}
