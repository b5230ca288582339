/*
 * Checks the rules of the game without playing it: saved records, the choice of road chunks, and
 * the formulas of the configuration. Commands are executed directly on a record, and
 * `GenerateRoad` gets small pools of chunks whose only right answer can be worked out by hand.
 * Configurations are filled in by the tests, so the expected numbers do not depend on the game's
 * assets.
 */
#include "Engine/Testing/GameTest.h"
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"
#include "Games/DedozIvozir/Scripts/Config/RoadGenerator.h"
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace Corvalenta::DedozIvozir
{
using enum DedozIvozirStatic::Chunk;
using enum DedozIvozirStatic::Color;

TEST(DedozIvozirRecord, AWinPaysForAnUpgradeButNotForADearerOne)
{
    GameTest session;
    DedozIvozirSaveState record;
    DedozIvozirLevelStartCommand{}.Execute(record);
    EXPECT_EQ(record.LevelAttempts, 1);
    DedozIvozirLevelCompleteCommand{37}.Execute(record);
    EXPECT_EQ(record.Level, 1);
    EXPECT_EQ(record.LevelAttempts, 0);

    // 38 is one coin more than he has. The purchase for 37 that follows succeeds only if this
    // refusal has taken nothing.
    session.ExpectError("Not enough coins to level up wall distance!");
    EXPECT_FALSE(DedozIvozirLevelUpWallDistanceCommand{38}.Execute(record));
    EXPECT_TRUE(DedozIvozirLevelUpKickCommand{37}.Execute(record));
    EXPECT_EQ(record.Coins, 0);
    EXPECT_EQ(record.KickLevel, 1);
    EXPECT_EQ(record.WallDistanceLevel, 0);
}

TEST(DedozIvozirRoad, EachChunkAcceptsTheColorOfTheOneBefore)
{
    GameTest session;
    // Each chunk has its type, and the colors at its start and end.
    const ChunkFit chunks[] = {
        {End, NoColor, Green}, {Mid, Orange, Yellow}, {Start, Blue, Blue}, {Mid, Blue, Orange}, {Start, Green, Blue}};
    // Only one road fits: chunk 4 starts green and ends blue, 3 leads from blue to orange, 1 takes
    // orange, and 0 ends the road after any color. Every seed must therefore find the same one.
    const RoadRecipe recipe{.StartingColor = Green, .MidChunkCount = 2};
    for (int level = 0; level < 20; ++level)
    {
        EXPECT_EQ(GenerateRoad(level, recipe, chunks), (std::vector{4, 3, 1, 0}));
    }
}

TEST(DedozIvozirRoad, TheLevelNumberDecidesTheLength)
{
    GameTest session;
    const ChunkFit chunks[] = {{Start}, {Mid}, {Mid}, {End}};
    const RoadRecipe recipe{.StartingColor = Green, .MidChunkCount = 1, .MidChunkVariation = 1};
    // The first draws of the seeds 0 and 1 are 0.73 and 0.25, which make one middle chunk more and one fewer.
    EXPECT_EQ(GenerateRoad(0, recipe, chunks).size(), 4u);
    EXPECT_EQ(GenerateRoad(1, recipe, chunks).size(), 2u);
}

TEST(DedozIvozirRoad, APoorPoolStillGivesARoad)
{
    GameTest session;
    const ChunkFit chunks[] = {{Start, Blue, Blue}, {End}};
    // The only start is blue instead of green, and there is no middle chunk. Both lacks are
    // logged, yet the road still gets its start and its end.
    session.ExpectError("color Green, type Start");
    session.ExpectError("3 chunks of type Mid are missing");
    EXPECT_EQ(GenerateRoad(12, {.StartingColor = Green, .MidChunkCount = 3}, chunks), (std::vector{0, 1}));
}

TEST(DedozIvozirConfig, StatsGrowWithSizeAndRoundHalvesToEven)
{
    // A size of 5 at an effect of 0.1 makes 10 into 15. A size of -50 would make 1 into -4, but
    // the result stays at 1. The last case gives 12.5, which becomes 12.
    const struct
    {
        float Effect;
        int Base;
        int Size;
        int Stat;
    } cases[] = {{0.1f, 10, 0, 10}, {0.1f, 10, 5, 15}, {0.1f, 10, -3, 7}, {0.1f, 1, -50, 1}, {0.25f, 10, 1, 12}};
    DedozIvozirConfig config;
    for (const auto& c : cases)
    {
        config.ScaleEffectOnStatsMultiplier = c.Effect;
        EXPECT_EQ(config.GetSizeAppliedStat(c.Base, c.Size), c.Stat) << "size " << c.Size;
    }
}

TEST(DedozIvozirConfig, ABiggerBossStrikesSooner)
{
    DedozIvozirConfig config;
    // The ratio of 0.2 puts the borders at 0.8 and 1.2, and each border belongs to the slower
    // side. NAN fails every comparison, so it must end up with the last interval.
    config.BossSizeRatioForAttackInterval = 0.2f;
    config.BigBossAttackInterval = 1;
    config.MediumBossAttackInterval = 2;
    config.SmallBossAttackInterval = 3;
    const struct
    {
        float Ratio; // not a number if both sizes are 0
        double Interval;
    } cases[] = {{0.79f, 1}, {0.8f, 2}, {1.19f, 2}, {1.2f, 3}, {NAN, 3}};
    for (const auto& c : cases)
    {
        EXPECT_EQ(config.GetBossAttackInterval(c.Ratio), c.Interval) << c.Ratio;
    }
}

TEST(DedozIvozirConfig, WallUpgradesRaiseTheMultiplierUntilThePricesEnd)
{
    DedozIvozirConfig config;
    config.ScoreMultiplierStep = 0.2;
    config.DefaultWallDistance = 10;
    config.WallDistanceLevelEffect = 1;
    config.WallDistanceLevelCosts = {20, 36};
    // The 12 pieces are the default distance of 10 and one more for each of the two upgrades.
    EXPECT_DOUBLE_EQ(config.GetHardWallMultiplier(2), 3.8)
        << "1, 0.4 for rolling on behind the wall, and 0.2 for each of 12 pieces";
    // Prices are looked up by the level he has, counted from 0, so level 2 is already past the end
    // of two prices.
    EXPECT_EQ(config.GetWallDistanceLevelCost(1), 36);
    EXPECT_EQ(config.GetWallDistanceLevelCost(2), DedozIvozirConfig::NoCost);
}
}
