/*
 * Checks how values grow with the level, are raised to multiples or picked by a seed. Many cases
 * lie where the rule changes: at the end of a table, at the first harder level, or where a result
 * no longer fits into an int.
 */
#include "Utils/Values/LevelScaling.h"

#include <algorithm>
#include <climits>
#include <gtest/gtest.h>
#include <vector>

namespace Corvalenta::Utils
{
namespace
{
TEST(LevelScaling, GrowsBeyondTheTable)
{
    const int table[] = {5, 8, 13};

    // Index 2 is the last entry, which is returned as it stands.
    EXPECT_EQ(CalculateResultFromPercentualInterpolation(table, 2, 0.5f), 13);
    EXPECT_EQ(CalculateResultFromPercentualInterpolation(table, 3, 0.5f), 20) << "19.5, rounded to the even number";
    // 13 * 1.5 * 1.5 = 29.25. Growth goes on from the unrounded 19.5; from 20 it would reach 30.
    EXPECT_EQ(CalculateResultFromPercentualInterpolation(table, 4, 0.5f), 29);
    EXPECT_EQ(CalculateResultFromPercentualInterpolation(table, 1000, 0.5f), INT_MAX);

    EXPECT_EQ(CalculateResultFromConstantInterpolation(table, 0, 3), 5);
    EXPECT_EQ(CalculateResultFromConstantInterpolation(table, 12, 3), 13 + 10 * 3);
    constexpr int lastExactFloat = 1 << 24;
    // The exact sum is 2^24 + 1, which becomes 2^24 as a float.
    EXPECT_EQ(CalculateResultFromConstantInterpolation(table, 3, lastExactFloat + 1 - 13), lastExactFloat)
        << "a float cannot hold the 1";
    EXPECT_EQ(CalculateResultFromConstantInterpolation(table, INT_MAX, INT_MAX), INT_MAX);

    EXPECT_THROW(CalculateResultFromConstantInterpolation({}, 0, 3), std::out_of_range);
    EXPECT_THROW(CalculateResultFromPercentualInterpolation(table, -1, 0.5f), std::out_of_range);
}

TEST(LevelScaling, RaisesToTheNextMultiple)
{
    // Raising goes towards positive numbers, so -7 becomes 0. A multiple of 0 gives 0, and INT_MAX
    // stays because 2147483650 does not fit.
    const struct
    {
        int Number;
        int Multiple;
        int Result;
    } cases[] = {
        {0, 5, 0}, {1, 10, 10}, {20, 10, 20}, {7, 5, 10}, {-7, 5, 0}, {5, 0, 0}, {INT_MAX, 10, INT_MAX},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(CeilToNextMultiple(c.Number, c.Multiple), c.Result) << c.Number;
    }
}

TEST(LevelScaling, BlocksGetHarderFromLevelTenOn)
{
    EXPECT_EQ(ScaleWithDifficulty(50, 9), 50);
    // The factors match the level divided by 10 and by 2 in whole numbers: 1 and 5 here, 2 and 12
    // at level 25.
    EXPECT_EQ(ScaleWithDifficulty(50, 10), 50 + 1 * 5);
    EXPECT_EQ(ScaleWithDifficulty(100, 25), 100 + 2 * 12);
}

TEST(LevelScaling, ASeedAlwaysPicksTheSameElement)
{
    const std::vector levels = {1, 2, 3, 4, 5, 6, 7};
    std::vector<int> picks;
    for (int seed = 0; seed < 50; ++seed)
    {
        picks.push_back(PickRandomDeterministically(levels, seed));
        EXPECT_EQ(PickRandomDeterministically(levels, seed), picks.back());
    }
    // Without this, a function that ignores the seed would pass.
    EXPECT_NE(std::ranges::min(picks), std::ranges::max(picks));
    EXPECT_THROW(PickRandomDeterministically(std::vector<int>{}, 1), std::out_of_range);
}
}
}
