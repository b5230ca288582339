/*
 * Tests numeric helpers at their edges: conversions beyond the range of integers, angles across 0,
 * numbers that bounce between two ends, noise and damped motion. The motion tests hand the last
 * value and the same velocity variable to the next call, as a game does from frame to frame.
 */
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Noise.h"
#include "Engine/Math/SmoothDamp.h"

#include <gtest/gtest.h>

#include <limits>

namespace Corvalenta
{
TEST(Numbers, BecomeIntegersWithoutEverOverflowing)
{
    EXPECT_EQ(ToInt(3e9), 2147483647);
    // Written as a difference because 2147483648 alone doesn't fit into an int.
    EXPECT_EQ(ToInt(-3e9), -2147483647 - 1);
    // The fraction is cut off towards zero, not rounded down to -8.
    EXPECT_EQ(ToInt(-7.5), -7);
    EXPECT_EQ(ToInt(std::numeric_limits<double>::quiet_NaN()), 0);
    EXPECT_EQ(ToInt64(1e30), std::numeric_limits<std::int64_t>::max());
    EXPECT_EQ(ToInt64(-std::numeric_limits<double>::infinity()), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(RoundToInt(19.5), 20);
    EXPECT_EQ(RoundToInt(20.5), 20) << "halves go to the even neighbor";
    EXPECT_EQ(RoundToInt(-0.5), 0);
}

TEST(Numbers, AnglesGoTheShortWayRound)
{
    EXPECT_FLOAT_EQ(DeltaAngle(350, 10), 20);
    EXPECT_FLOAT_EQ(DeltaAngle(10, -10), -20);
}

TEST(Numbers, PingPongTurnsRoundAtBothEnds)
{
    EXPECT_FLOAT_EQ(PingPong(-0.25f, 1), 0.25f);
    // A round trip is 2 long, so 3.75 is the same as 1.75, which is 0.25 before the end of the way
    // back.
    EXPECT_FLOAT_EQ(PingPong(3.75f, 1), 0.25f);
}

TEST(Noise, IsSmoothAndUsesItsRange)
{
    float lowest = 1;
    float highest = 0;
    // Both coordinates change along this slanting line. The samples must also come near both ends
    // of the range, as a constant 0.5 would be smooth too.
    for (float x = -20; x < 20; x += 0.05f)
    {
        const float noise = Noise(x, x * 0.7f + 3);
        EXPECT_NEAR(noise, Noise(x + 0.001f, x * 0.7f + 3), 0.003);
        lowest = std::min(lowest, noise);
        highest = std::max(highest, noise);
    }
    EXPECT_TRUE(lowest >= 0 && lowest < 0.3f) << lowest;
    EXPECT_TRUE(highest <= 1 && highest > 0.7f) << highest;
    EXPECT_FLOAT_EQ(Noise(5, -7), 0.5f) << "the middle, as at all whole numbers";
}

TEST(SmoothDamp, ArrivesWithoutOvershootingAtAnyFrameRate)
{
    // The step of 2 s is far longer than the smoothing time, where a simple integration would
    // shoot past the target.
    for (const float deltaTime : {1 / 15.0f, 1 / 60.0f, 2.0f})
    {
        SCOPED_TRACE(deltaTime);
        Vector3 value{10, 0, 0};
        Vector3 velocity{0};
        for (float time = 0; time < 3; time += deltaTime)
        {
            const Vector3 next = SmoothDamp(value, {20, 0, 0}, velocity, /*smoothTime=*/0.3f, deltaTime);
            EXPECT_TRUE(next.x >= value.x && next.x <= 20) << next.x;
            value = next;
        }
        EXPECT_NEAR(value.x, 20, 0.2);
    }
}

TEST(SmoothDamp, GoesStraightToAFarTargetAtItsHighestSpeed)
{
    constexpr float highestSpeed = 5;
    Vector3 position{0};
    Vector3 velocity{0};
    for (int frame = 0; frame < 60; ++frame)
    {
        position = SmoothDamp(position, {300, 0, 400}, velocity, /*smoothTime=*/0.1f, 1 / 60.0f, highestSpeed);
    }
    // The tolerance leaves room for the time it takes to get up to speed.
    EXPECT_NEAR(glm::length(position), highestSpeed, 0.6) << "after a second";
    // The limit must apply to the length of the movement: limiting x and z one by one would make
    // them equal and the ratio 1, not 300 / 400.
    EXPECT_NEAR(position.x / position.z, 0.75, 1e-4);
}
}
