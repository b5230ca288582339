/*
 * Fixes the conventions for rotations: which way positive angles turn, in which order Euler angles
 * apply and in which ranges they are read back. Results are compared as turned vectors or angles
 * with a tolerance, and exactly only where a function has to return a given rotation, such as the
 * target once it is reached.
 */
#include "Engine/Math/Pose.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
void ExpectNear(Vector3 actual, Vector3 expected, float tolerance)
{
    EXPECT_NEAR(actual.x, expected.x, tolerance);
    EXPECT_NEAR(actual.y, expected.y, tolerance);
    EXPECT_NEAR(actual.z, expected.z, tolerance);
}
}

TEST(Rotation, PositiveAnglesTurnForwardRightForwardDownAndRightUp)
{
    ExpectNear(FromEuler(0, 90, 0) * Axis::Forward, Axis::Right, 1e-6f);
    ExpectNear(FromEuler(90, 0, 0) * Axis::Forward, -Axis::Up, 1e-6f);
    ExpectNear(FromEuler(0, 0, 90) * Axis::Right, Axis::Up, 1e-6f);
    // An angle beyond 90 shows that both horizontal components are used; an arc sine alone would
    // give 50.
    EXPECT_NEAR(Yaw(FromEuler(0, 130, 0) * Axis::Forward), 130, 1e-4);
    EXPECT_NEAR(SignedAngle(Axis::Forward, Axis::Right, Axis::Up), 90, 1e-4);
    ExpectNear(DirectionOfYaw(-90), -Axis::Right, 1e-6f);
}

TEST(Rotation, EulerAnglesAreAppliedZThenXThenYAndReadBackWithinTheCircle)
{
    ExpectNear(FromEuler(90, 90, 90) * Axis::Right, Axis::Right, 1e-6f); // up, then forward, then right

    const struct
    {
        // Angles are read back from 0 up to 360, so -10 becomes 350. An x of 100 tips over
        // backwards and is read as 80 with y and z turned by 180. Straight up, only the sum 40 +
        // 15 = 55 is known; it goes to y, and z becomes 0.
        Vector3 Written, Read;
    } cases[] = {
        {{0, 0, 0}, {0, 0, 0}},        {{10, 20, 30}, {10, 20, 30}},  {{-10, -20, -30}, {350, 340, 330}},
        {{0, 360, 720}, {0, 0, 0}},    {{100, 0, 0}, {80, 180, 180}}, {{90, 40, 0}, {90, 40, 0}},
        {{-90, 40, 15}, {270, 55, 0}}, // looks straight up, where y and z turn about the same axis
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(testing::Message() << c.Written.x << ", " << c.Written.y << ", " << c.Written.z);
        ExpectNear(ToEuler(FromEuler(c.Written)), c.Read, 2e-3f);
        // The angles read may differ from those written, but must stand for the same rotation.
        EXPECT_LT(Angle(FromEuler(c.Written), FromEuler(c.Read)), 1e-3f);
    }
    ExpectNear(ToEuler(WithEulerY(FromEuler(10, 20, 30), 200)), {10, 200, 30}, 1e-3f);
}

TEST(Rotation, LooksAlongAnyDirection)
{
    // Straight up and down are among them, since there the direction is parallel to the up axis
    // and the two define no sideways axis.
    for (const Vector3& direction : {Vector3{1, 2, 3}, {-4, 0, 0}, {0, 5, 0}, {0, -5, 0}, {0, 0, -1}})
    {
        SCOPED_TRACE(testing::Message() << direction.x << ", " << direction.y << ", " << direction.z);
        const Pose pose{{}, LookRotation(direction)};
        ExpectNear(pose.Forward(), Normalized(direction), 1e-6f);
        EXPECT_GE(pose.Up().y, -1e-6f);
        // Between opposite directions any perpendicular axis gives a shortest turn, so only the
        // result is checked, not the axis.
        ExpectNear(FromTo(direction, -direction) * direction, -direction, 1e-5f);
        ExpectNear(FromTo(direction, Axis::Right) * Normalized(direction), Axis::Right, 1e-6f);
    }
    EXPECT_EQ(LookRotation(Vector3{0}), Quaternion());
}

TEST(Rotation, TurnsTheShortWayWithALimitAndArrives)
{
    const Quaternion from = FromEuler(0, 350, 0);
    const Quaternion to = FromEuler(0, 20, 0);
    // The short way leads through 0: 10 degrees up to 360 and 20 more. So 12 degrees from 350 end
    // at 2, and the middle is at 5.
    EXPECT_NEAR(Angle(from, to), 30, 1e-3);
    ExpectNear(ToEuler(RotateTowards(from, to, 12)), {0, 2, 0}, 1e-3f);
    EXPECT_EQ(RotateTowards(from, to, 31), to);
    ExpectNear(ToEuler(Slerp(from, to, 0.5f)), {0, 5, 0}, 1e-3f);
    // The cosine of so small an angle rounds to 1 in a float, so an arc cosine of the dot product
    // would give 0 here.
    EXPECT_NEAR(Angle(from, FromEuler(0, 350.01f, 0)), 0.01, 1e-4);
}
}
