#include "Engine/Json/Json.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelState.h"

#include <gtest/gtest.h>

#include <cmath>
#include <utility>

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

TEST(GrowthEaterRules, LevelsComeRoundAgainWithoutTheTutorial)
{
    GrowthEaterConfig config;
    config.LevelConfigs.resize(5);
    config.LevelConfigs[0].DisableTimer = config.LevelConfigs[0].DisableUpgrades = true;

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
    EXPECT_THROW(config.Check(), JsonError);
    config.SkinConfigs.resize(1);
    EXPECT_NO_THROW(config.Check());
    config.LevelConfigs[0].DisableTimer = config.LevelConfigs[0].DisableUpgrades = true;
    EXPECT_THROW(config.Check(), JsonError);
}

TEST(GrowthEaterRules, TheRewardGrowsWithTheShareEaten)
{
    GrowthEaterLevelConfig level;
    level.MinCoinReward = 10;
    level.BaseCoinReward = 20;
    level.BossKillReward = 7;

    const std::pair<float, int> cases[] = {{NAN, 10}, {0.25f, 12}, {0.35f, 14}, {0.9999f, 20}, {1.0f, 27}};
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

    // With the bonus the eater's size is 10.
    const std::pair<float, float> cases[] = {{10.0f, 60.0f}, {2.0f, 12.0f}, {1.0f, 1.5f}, {0.0f, 0.0f}};
    for (const auto& [size, experience] : cases)
    {
        EXPECT_FLOAT_EQ(GetExperienceForItem(config, level, 1, 1, 1, size), experience) << size;
    }
}

TEST(GrowthEaterRules, TheBossTakesALittleMoreExperienceThanHeHasHitPoints)
{
    const struct
    {
        int BossHp;
        float Experience;
        bool IsBeaten;
    } cases[] = {{100, 101.5f, false}, {100, 101.6f, true}, {101, 102.5f, true}, {0, 0.0f, false}};
    for (const auto& c : cases)
    {
        GrowthEaterLevelState state{GrowthEaterLevelConfig{}};
        state.BossHp = c.BossHp;
        state.TotalExperienceCollected = c.Experience;
        EXPECT_EQ(state.CanPlayerKillBoss(), c.IsBeaten) << c.Experience;
    }
}
