/*
 * Checks the boost pass's arithmetic and its saved record without running the application. A table
 * sets single steps against a player's points and compares share, remainder and price. The second
 * test executes commands directly on one record, where each command builds on what the earlier
 * ones left, until completing the pass resets it.
 */
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassStep.h"
#include "Engine/Json/Records.h"

#include <climits>
#include <gtest/gtest.h>

namespace Corvalenta::Application
{
using enum BoostPassPurchaseTier;

TEST(BoostPassStep, KnowsItsShareOfThePointsAndItsPrice)
{
    // A step covers the points from `Total - Required` to `Total`. In "under way" it begins at 5,
    // so 6 points leave 1 earned and 2 remaining, and the price is 30 * 2 / 3 = 20. "Rounded up"
    // turns 7.5 into 8. "In single precision" expects 2 where exact arithmetic gives 1, because
    // the float lies slightly above 1 before it is rounded up. For a step still ahead, the
    // remainder counts from the player's points and may exceed `Required`, but the price stays at
    // the full cost.
    const struct
    {
        const char* Name;
        int Required; // points for this step
        int Total;    // points for the pass up to the end of this step
        int Cost;     // gems for the whole step
        int Points;   // what the player has in the pass
        bool IsCurrent;
        int Earned;    // points that count for this step
        int Remaining; // points until the end of this step
        int Price;     // gems for the rest of this step, at least 1
    } cases[] = {
        {"under way", 3, 8, 30, 6, true, 1, 2, 20},
        {"just begun", 3, 8, 10, 5, true, 0, 3, 10},
        {"just completed", 3, 8, 10, 8, false, 3, 0, 1},
        {"long passed", 5, 5, 10, INT_MAX, false, 5, 0, 1},
        {"still ahead", 4, 12, 10, 6, false, 0, 6, 10},
        {"rounded up", 4, 4, 10, 1, true, 1, 3, 8},
        {"in single precision", 10, 10, 10, 9, true, 9, 1, 2},
        {"never free", 4, 4, 0, 0, true, 0, 4, 1},
        {"without points", 0, 5, 10, 2, false, 0, 3, 1},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const BoostPassRewardStepConfig config{c.Required, c.Cost};
        constexpr int index = 1;
        constexpr bool isFreeTierClaimed = false, isPremiumTierClaimed = false;
        const BoostPassStep step{index, c.Total, config, isFreeTierClaimed, isPremiumTierClaimed};
        EXPECT_EQ(step.IsCurrentStepAt(c.Points), c.IsCurrent);
        EXPECT_EQ(step.IsCompletedAt(c.Points), c.Remaining == 0);
        EXPECT_EQ(step.GetStepBasedPointsAt(c.Points), c.Earned);
        EXPECT_EQ(step.GetRemainingPointsAt(c.Points), c.Remaining);
        EXPECT_EQ(step.GetInstantCompleteCostAt(c.Points), c.Price);
    }
}

TEST(BoostPassRecord, KeepsClaimsByStepUntilThePassIsCompleted)
{
    BoostPassSaveState record{.Points = 37, .CompletedPassesCount = 2, .PurchaseTier = 5};
    EXPECT_EQ(record.GetPurchaseTier(), Free) << "there is no tier 5";
    EXPECT_FALSE(record.HasClaimedAllFreeTierRewardsUpTo(0));

    // Claiming step 3 first leaves gaps that read as unclaimed.
    BoostPassClaimFreeTierRewardCommand{3}.Execute(record);
    BoostPassClaimFreeTierRewardCommand{0}.Execute(record);
    BoostPassClaimPremiumTierRewardCommand{0}.Execute(record);
    BoostPassUnlockPremiumTierCommand{PremiumPlus}.Execute(record);
    // Added to the 37 points, this would overflow an `int`. The sum stops at `INT_MAX` instead.
    BoostPassGainPointsCommand{INT_MAX}.Execute(record);

    EXPECT_EQ(*record.FreeTierClaimedRewards, (std::vector{true, false, false, true}));
    EXPECT_TRUE(record.HasClaimedAllFreeTierRewardsUpTo(1));
    // The argument is a number of steps and not an index: up to 1 looks at step 0 alone, and up to
    // 2 meets the unclaimed step 1.
    EXPECT_FALSE(record.HasClaimedAllFreeTierRewardsUpTo(2));
    EXPECT_TRUE(record.HasClaimedAllPremiumTierRewardsUpTo(10)) << "steps after the last claimed one are not looked at";
    EXPECT_EQ(record.GetPurchaseTier(), PremiumPlus);
    EXPECT_EQ(record.Points, INT_MAX);

    BoostPassCompleteCommand{}.Execute(record);
    // Only the count goes on, from 2 to 3. Comparing the JSON covers points, tier and claims at
    // once.
    EXPECT_EQ(ToJson(record), ToJson(BoostPassSaveState{.CompletedPassesCount = 3}));
}
}
