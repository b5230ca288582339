/*
 * The tests follow a stack from its random draws to the rings in the scene, and end with the
 * rewards table. `GenerateStack` is called directly where only its data matters, while `DrillTest`
 * builds a playable level where rotation, background or colour is checked. Levels are indices from
 * 0 throughout. The generator's result for a seed is pinned, so a change in the number or order of
 * its draws shows up here.
 */
#include "Engine/Content/Assets.h"
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvRewardsConfig.h"
#include "Games/ZazerOrivuv/Scripts/Scene/Scenery.h"
#include "Games/ZazerOrivuv/Scripts/Stack/StackGenerator.h"
#include "Games/ZazerOrivuv/Tests/DrillTest.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <limits>

namespace Corvalenta::ZazerOrivuv
{
TEST(ZazerOrivuvStack, TheGeneratorDrawsInItsFixedOrder)
{
    // Seed 0 draws .726 .817 .768 .558 .206 .559 .906 .442, then .978 .274 .292 .467 .633 .470 .982 .030 and .862.
    const GeneratedStack stack = GenerateStack(0, 30, 8);
    // In this ring a draw of .558 or more gives 1, and one of .442 or less gives 0. The fifth
    // draw, .206, is therefore the first 0.
    EXPECT_EQ(stack.Patterns[GeneratedStack::RingA], (std::vector<bool>{1, 1, 1, 1, 0, 1, 1, 0}));
    EXPECT_EQ(stack.Patterns[GeneratedStack::RingB], (std::vector<bool>{1, 0, 0, 0, 1, 0, 1, 1}));
}

TEST(ZazerOrivuvStack, EveryGeneratedStackCanBePassedAndHasItsHardRings)
{
    for (int level = 0; level < 200; ++level)
    {
        SCOPED_TRACE(level);
        // The remainder is taken first: level 5 has 6 + 1 * 2 = 8 segments.
        const int segmentsPerRing = 6 + level % 4 * 2; // 6 to 12, as in the game
        const GeneratedStack stack = GenerateStack(level, 50, segmentsPerRing);
        // A ring whose pattern has no true entry would let nobody through.
        EXPECT_THAT(stack.Patterns, testing::Each(testing::Contains(true)));
        EXPECT_TRUE(stack.Patterns[GeneratedStack::RingA][1]);
        // One `AltRing` is due by ring 10 and another by ring 40. `RingB` appears only below the middle.
        const auto countDownTo = [&](int ring, GeneratedStack::Kind kind)
        { return std::count(stack.Rings.begin(), stack.Rings.begin() + ring + 1, kind); };
        // The count includes the named ring, so this covers rings 0 to 10, which are eleven.
        EXPECT_GE(countDownTo(10, GeneratedStack::AltRing), 1);
        EXPECT_GE(countDownTo(40, GeneratedStack::AltRing), 2);
        EXPECT_EQ(countDownTo(25, GeneratedStack::RingB), 0);
    }
}

TEST(ZazerOrivuvStack, ALevelIsAuthoredOrGrowsUpToItsLimit)
{
    // Each ring is turned by -3 degrees against the one above. In generated stacks, ring 25 is turned by a segment too.
    const struct
    {
        int Index;
        int Rings;
        // 25 turns of -3 degrees make -75, which is 285 and the whole yaw of the authored stack.
        // The generated ones add one segment: 60 degrees for six segments give 345, and 30 degrees
        // for twelve give 315.
        float YawOfRing25;
        const char* Background;
    } cases[] = {
        {2, 48, 285, "Lollipops"},
        {5, 50, 345, "Orchard"}, // an empty slot among the authored levels
        {std::numeric_limits<int>::max(), 100, 315, "Balloons"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Index);
        const DrillTest game{{}, c.Index};
        EXPECT_EQ(game.Level().GetStackHeight(), c.Rings);
        EXPECT_NEAR(ToEuler(game.Tower().Rings().at(25)->GetNode().LocalRotation()).y, c.YawOfRing25, 0.01);
        // Rings lie one unit apart and the stack grows downwards, so the goal ring's height is the
        // negative number of rings.
        EXPECT_FLOAT_EQ(FindNode("_goalRing")->Position().y, -c.Rings);
        EXPECT_EQ(FindInScenes<FloatingThings>(Search::Active)->GetNode().Name(), c.Background);
    }
}

TEST(ZazerOrivuvStack, ARainbowRepeatsEveryTenRingsAndStillHasAMaterialForTheBoost)
{
    constexpr int rainbowLevel = 9;
    const DrillTest game{{}, rainbowLevel};
    const auto hueOf = [&](int ring)
    {
        const auto& segments = game.Tower().Rings()[ring]->Segments();
        // Hard segments are skipped, because only the breakable ones carry the rainbow's colour.
        // The result is dereferenced without a test for the end, so each ring that is asked for
        // needs a breakable segment.
        return (*std::ranges::find_if(segments, [](const auto& s) { return s->Breakable; }))
            ->Rend->GetColor()
            .ToHsv()
            .Hue;
    };
    // The hues fit a step of a tenth per ring that starts at 0.1. Ring 9 completes the circle,
    // where 1 is the same hue as 0, and ring 10 looks like ring 0 again.
    EXPECT_NEAR(hueOf(0), 0.1, 0.001);
    EXPECT_NEAR(hueOf(9), 0, 0.001);
    EXPECT_NEAR(hueOf(10), 0.1, 0.001);
    EXPECT_EQ(game.Tower().RingMaterial().Tint, Color::Parse("#FF8FC4")) << "the first soft material";
}

TEST(ZazerOrivuvStack, ALevelThatCannotBePlayedDoesNotLoad)
{
    const std::pair<const char*, const char*> cases[] = {
        // The ninth slot does not count, because a ring of this set has eight.
        {R"("Rings": [ { "PositiveRingSegments": "xxxxxxxxo" } ], "Stack": [0])", "ring 0 has no soft segment"},
        {R"("Rings": [ { "PositiveRingSegments": "o" } ], "Stack": [0, 1])", "the stack names ring 1"},
    };
    for (const auto& [fields, error] : cases)
    {
        // The fields of the case are inserted into an asset that exists only in this test. Doubled
        // braces are literal ones for `fmt`, and the single pair takes the fields.
        Application::ShellTest shell{
            {.Assets = fmt::format(
                 R"({{ "key": "Bad", "ZazerOrivuvLevelData": {{ "RingSet": "ZazerOrivuv/Rings/Round", {} }} }})",
                 fields)}};
        // The error is announced before the load that causes it.
        shell.ExpectError(error);
        const auto level = Assets::Current().Load<ZazerOrivuvLevelData>("Bad");
        shell.Advance(0.1);
        EXPECT_TRUE(level.HasFailed());
    }
}

TEST(ZazerOrivuvRewards, OnlyTheFirstLevelsHaveTheirOwn)
{
    const ZazerOrivuvRewardsConfig config{.RewardsForFirstLevels = {{3}, {5}}, .Rewards = {10}};
    constexpr bool shouldUseTutorialRewards = true;
    // Index 1 is the second of the two entries for first levels. Index 2 lies behind them and gets
    // the general reward, as does index 1 when the flag is off.
    EXPECT_EQ(config.GetRewardsForLevel(1, shouldUseTutorialRewards), 5);
    EXPECT_EQ(config.GetRewardsForLevel(2, shouldUseTutorialRewards), 10);
    EXPECT_EQ(config.GetRewardsForLevel(1, !shouldUseTutorialRewards), 10);
}
}
