/*
 * Checks the game's rules as plain calculations, on configurations and states built in memory
 * without a scene or an application. It covers the choice of a level's configuration, the validity
 * of a configuration, the coins for a level, the experience for an item and the fight with the
 * boss. The expected results are written out as numbers, so a change to a formula or its rounding
 * shows up here.
 */
#include "Engine/Json/Json.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelState.h"

#include <gtest/gtest.h>

#include <cmath>
#include <utility>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
void MakeTutorial(GrowthEaterLevelConfig& level)
{
    level.DisableTimer = level.DisableUpgrades = true;
}
}

TEST(GrowthEaterRules, LevelsComeRoundAgainWithoutTheTutorial)
{
    GrowthEaterConfig config;
    config.LevelConfigs.resize(5);
    MakeTutorial(config.LevelConfigs[0]);

    // Level numbers begin at 1. Levels 1 to 5 use entries 0 to 4, and level 6 goes on with entry 1
    // because the tutorial is left out of the repetition. Addresses are compared, so the very
    // entry must be returned and not an equal one.
    int level = 0;
    for (const int index : {0, 1, 2, 3, 4, 1, 2, 3, 4, 1})
    {
        EXPECT_EQ(&config.GetLevelConfig(++level), &config.LevelConfigs[index]);
    }
}

TEST(GrowthEaterRules, AConfigurationNeedsASkinAndALevelToRepeat)
{
    GrowthEaterConfig config;
    config.LevelConfigs.resize(1);
    // There is a level to repeat here, but no skin yet.
    EXPECT_THROW(config.Check(), JsonError);
    config.SkinConfigs.resize(1);
    EXPECT_NO_THROW(config.Check());
    // Now the only level is the tutorial, which leaves none to repeat.
    MakeTutorial(config.LevelConfigs[0]);
    EXPECT_THROW(config.Check(), JsonError);
}

TEST(GrowthEaterRules, TheRewardGrowsWithTheShareEaten)
{
    GrowthEaterLevelConfig level;
    level.MinCoinReward = 10;
    level.BaseCoinReward = 20;
    level.BossKillReward = 7;

    // Half a coin is rounded to the even number.
    const std::pair<float, int> cases[] = {{NAN, 10}, {0.25f, 12}, {0.35f, 14}, {0.9999f, 20}, {1.0f, 27}};
    // The reward runs from 10 to 20 with the share: 0.25 gives 12.5 and so 12, 0.35 gives 13.5 and
    // so 14. The 7 for the boss is added only at the full share, not at 0.9999, and a share that
    // is not a number earns the minimum.
    for (const auto& [share, coins] : cases)
    {
        EXPECT_EQ(level.GetLevelCoinReward(share), coins) << share;
    }
}

TEST(GrowthEaterRules, CrumbsGiveLessExperience)
{
    GrowthEaterConfig config;
    config.ExpLevelPowEffect = 3;
    GrowthEaterLevelConfig level;
    level.SizeFactor = 2.5f;
    level.SizeExperience = 5;
    level.PlayerLevelSizePow = 2;

    // With these two size levels, the eater's size is 10.
    constexpr int sizeLevel = 1;
    constexpr int sizeBonus = 1;
    constexpr int expLevel = 1;
    const struct
    {
        const char* Name;
        float Size;
        float Experience;
    } cases[] = {
        {"as large as the eater", 10, 60},
        {"a fifth of him, and still worth its size", 2, 12},
        {"a tenth of him", 1, 1.5f},
        {"nothing", 0, 0},
    };
    // The two larger items give 6 points per unit of size. At that rate the item of size 1 would
    // give 6, but it gets only a quarter of that, 1.5.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        EXPECT_FLOAT_EQ(GetExperienceForItem(config, level, expLevel, sizeLevel, sizeBonus, c.Size), c.Experience);
    }
}

TEST(GrowthEaterRules, TheBossTakesALittleMoreExperienceThanHeHasHitPoints)
{
    // One point does not count, and half a point is rounded to the even number.
    const struct
    {
        int BossHp;
        float Experience;
        bool IsBeaten;
    } cases[] = {{100, 101.5f, false}, {100, 101.6f, true}, {101, 102.5f, true}, {0, 0.0f, false}};
    // What remains must exceed the hit points, not just equal them: 101.5 becomes 100.5 and then
    // 100, which doesn't beat 100, while 102.5 becomes 101.5 and then 102, which beats 101.
    for (const auto& c : cases)
    {
        GrowthEaterLevelState state{GrowthEaterLevelConfig{}};
        state.BossHp = c.BossHp;
        state.TotalExperienceCollected = c.Experience;
        EXPECT_EQ(state.CanPlayerKillBoss(), c.IsBeaten) << c.Experience;
    }
}
