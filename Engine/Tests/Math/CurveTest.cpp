/*
 * Compares curves with values worked out by hand, between their keys and beyond them, for straight
 * lines, given slopes and steps.
 */
#include "Engine/Math/Curve.h"

#include <gtest/gtest.h>

#include <limits>

namespace Corvalenta
{
TEST(Curve, IsEvaluatedBetweenAndBeyondItsKeys)
{
    const std::vector<CurveKey> keys{{3, 6}, {-1, 2}, {1, 0}}; // in any order
    const Curve held{keys};
    const Curve looped{keys, CurveEnds::Loop, CurveEnds::Loop};
    const Curve mirrored{keys, CurveEnds::PingPong, CurveEnds::PingPong};
    const struct
    {
        float Time, Held, Looped, Mirrored;
    } cases[] = {
        {-1, 2, 2, 2}, {-0.5f, 1.5f, 1.5f, 1.5f}, {1, 0, 0, 0}, {2, 3, 3, 3}, {3, 6, 6, 6}, {4, 6, 1, 3}, {-2, 2, 3, 1},
        {10, 6, 3, 3},
    };
    // The keys span 4, from -1 to 3. Time 4 loops to 0, halfway from 2 to 0, which is 1; mirrored
    // it becomes 2, halfway from 0 to 6, which is 3.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Time);
        EXPECT_FLOAT_EQ(held(c.Time), c.Held);
        EXPECT_FLOAT_EQ(looped(c.Time), c.Looped);
        EXPECT_FLOAT_EQ(mirrored(c.Time), c.Mirrored);
    }
    EXPECT_EQ(Curve{}(0.5f), 0);
    // A single key spans no time, so there is no length to loop over and its value holds
    // everywhere.
    EXPECT_EQ(Curve({{4, 7}}, CurveEnds::Loop, CurveEnds::Loop)(9), 7);
}

TEST(Curve, FollowsTheSlopesOfItsKeys)
{
    const Curve eased{{{0, 0, 0, 0}, {2, 1, 0, 0}}};
    EXPECT_FLOAT_EQ(eased(1), 0.5f);
    EXPECT_FLOAT_EQ(eased(0.5f), 0.15625f) << "3t^2 - 2t^3, after a quarter of the time";

    const Curve overshooting{{{0, 0, {}, 4}, {1, 1, 0, {}}}};
    // The values give 0.5 halfway and the leaving slope adds 4 * 0.125 = 0.5.
    EXPECT_FLOAT_EQ(overshooting(0.5f), 1);
    EXPECT_GT(overshooting(0.7f), 1);

    // An infinite slope holds the key's value until the next key is reached.
    const Curve steps{{{0, 1, {}, std::numeric_limits<float>::infinity()}, {1, 5}}};
    EXPECT_EQ(steps(0.99f), 1);
    EXPECT_EQ(steps(1), 5);
}
}
