/*
 * Pins down two random generators: the one with the wide set of draws, whose answers a test can
 * queue in advance, and the subtractive one, which has to yield fixed numbers. Queued units and
 * ints take the place of the next draws, so the edge cases are hit exactly. The statistical tests
 * use fixed seeds and therefore give the same counts in each run.
 */
#include "Engine/Random/Random.h"
#include "Engine/Random/SubtractiveRandom.h"

#include <algorithm>
#include <climits>
#include <gmock/gmock.h>
#include <numeric>

namespace Corvalenta
{
namespace
{
using testing::ElementsAre;

TEST(Random, SeedDecidesEveryDrawForGood)
{
    // The draws come from one stream, so their order here is part of the expected values.
    Random random(7);
    std::vector<int> list(8);
    std::iota(list.begin(), list.end(), 0);
    random.Shuffle(list);

    // Written down once: scripted plays, and scenery with a fixed seed, count on these very draws.
    EXPECT_THAT(list, ElementsAre(6, 0, 2, 3, 4, 7, 1, 5));
    EXPECT_EQ(random.Int(-1000, 1000), -792);
    EXPECT_EQ(random.Unit(), 0.403706491f);
}

TEST(Random, ForkDrawsWithoutDisturbingItsOrigin)
{
    Random a(1);
    Random b(1);
    Random fork = a.Fork();
    // b forks too, so that a and b have gone through the same calls and only the draw from a's
    // fork could set them apart.
    b.Fork();
    const int first = fork.Int(0, INT_MAX);

    EXPECT_EQ(a.Int(0, INT_MAX), b.Int(0, INT_MAX));
    EXPECT_NE(fork.Int(0, INT_MAX), first);
}

TEST(Random, BoundsAreInOrOutByName)
{
    Random random(3);
    std::array<int, 3> exclusive{};
    std::array<int, 4> inclusive{};
    for (int i = 0; i < 3000; ++i)
    {
        ++exclusive.at(random.Int(0, 3));
        ++inclusive.at(random.IntInclusive(0, 3));
    }

    // 3000 draws give about 1000 for each of three values and 750 for each of four. A draw outside
    // the range would already have thrown in at().
    EXPECT_GT(*std::ranges::min_element(exclusive), 900);
    EXPECT_GT(*std::ranges::min_element(inclusive), 650);
    EXPECT_EQ(random.Int(5, 5), 5);
    EXPECT_EQ(random.IntInclusive(INT_MAX, INT_MAX), INT_MAX);
    // The width of this range is 4,294,967,295, which does not fit an int.
    EXPECT_LT(random.Int(INT_MIN, INT_MAX), INT_MAX);
}

TEST(Random, NothingDrawsTheUpperEndOfAFloatRange)
{
    // Plain scaling would fail with this unit: 1 + 0.99999994 * (2 - 1) rounds to the float 2, the
    // excluded end.
    const float largestUnit = std::nextafter(1.0f, 0.0f);
    const struct
    {
        float From;
        float To;
    } ranges[] = {{0, 1}, {1, 2}, {-1, 100}, {1e6f, 1e6f + 1}, {2, 1}};
    for (const auto& range : ranges)
    {
        Random random(0);
        random.QueueUnits({largestUnit, 0});
        EXPECT_NE(random.Float(range.From, range.To), range.To);
        EXPECT_EQ(random.Float(range.From, range.To), range.From);
    }
}

TEST(Random, PointsFillTheSphereEvenly)
{
    Random random(11);
    int inner = 0;
    Vector3 sum(0);
    for (int i = 0; i < 8000; ++i)
    {
        const Vector3 point = random.InSphere();
        ASSERT_LE(glm::length(point), 1);
        inner += glm::length(point) < 0.5f;
        sum += point;
        ASSERT_NEAR(glm::length(random.OnSphere()), 1, 1e-5f);
    }

    EXPECT_NEAR(inner, 1000, 120); // half the radius holds an eighth of the volume
    EXPECT_LT(glm::length(sum) / 8000, 0.03f);
}

TEST(Random, WeightedIndexFollowsTheWeights)
{
    Random random(0);
    const float weights[] = {0, 1, -5, 3, 0}; // one quarter for the second, the rest for the fourth
    // The negative weight counts as 0, so the sum is 4. The unit 0.24 gives 0.96, still within the
    // second weight, and 0.26 gives 1.04, which is past it. The units 0 and 0.999 must not land on
    // the weightless entries at either end.
    random.QueueUnits({0, 0.24f, 0.26f, 0.999f});

    EXPECT_EQ(random.WeightedIndex(weights), 1);
    EXPECT_EQ(random.WeightedIndex(weights), 1);
    EXPECT_EQ(random.WeightedIndex(weights), 3);
    EXPECT_EQ(random.WeightedIndex(weights), 3);

    // Without a positive weight the index is drawn as an int, so this queue answers.
    random.QueueInts({1});
    EXPECT_EQ(random.WeightedIndex(std::array{0.0f, 0.0f}), 1);
}

TEST(Random, QueuedAnswerOutsideTheRangeIsAnError)
{
    Random random(0);
    random.QueueInts({2, 3});

    EXPECT_EQ(random.Int(0, 3), 2);
    EXPECT_THROW(random.Int(0, 3), std::out_of_range);
}

TEST(SubtractiveRandom, YieldsThePublishedSequence)
{
    SubtractiveRandom one(1);
    EXPECT_EQ(one.Draw(), 534011718);
    EXPECT_EQ(one.Draw(), 237820880);
    EXPECT_EQ(one.Draw(), 1002897798);

    SubtractiveRandom zero(0);
    EXPECT_EQ(zero.Draw(), 1559595546);
    EXPECT_EQ(zero.Draw(), 1755192844);
    EXPECT_EQ(zero.Draw(), 1649316166);

    EXPECT_EQ(SubtractiveRandom(1).Int(10, 20), 12);
    EXPECT_EQ(SubtractiveRandom(-1).Draw(), 534011718) << "as for the seed 1";
}

// INT_MIN is among the seeds because its absolute value does not fit an int.
TEST(SubtractiveRandom, StaysInRangeForTheLargestSeeds)
{
    // From 161803399 on, the generator's first value is negative.
    for (const int seed : {INT_MIN, INT_MAX, 161803399, 2000000000})
    {
        SubtractiveRandom random(seed);
        for (int i = 0; i < 200; ++i)
        {
            const double unit = random.Unit();
            ASSERT_GE(unit, 0) << seed;
            ASSERT_LT(unit, 1) << seed;
        }
    }
}
}
}
