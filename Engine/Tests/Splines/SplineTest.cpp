/*
 * Checks the components that tie nodes to a spline: a follower, moved by hand or by its speed, and
 * a projector, which puts a target at the place on the curve next to its source. Each test has its
 * own engine and a straight track of 1,100 units, so a distance is simply the share times 1,100.
 */
#include "Engine/Engine.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Splines/SplineProjector.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class SplineTest : public testing::Test
{
protected:
    SplineTest() { Track.SetPoints({{{0, 0, 0}}, {{0, 0, 500}}, {{0, 0, 1100}}}); }

    void Advance(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    // Has to stand before Track: members are built in the order of their declaration, and the node
    // of Track is created in this engine.
    Engine Game;
    Spline& Track = Node::Create("Track").Add<Spline>(); // 1,100 units straight ahead
};
}

TEST_F(SplineTest, AThousandOneHundredStepsOfOneUnitEndAtTheGoal)
{
    auto& follower = Node::Create("Racer").Add<SplineFollower>();
    follower.SetSpline(&Track);
    // So many small steps add up their rounding errors, which may come to no more than 0.1 units.
    for (int i = 0; i < 1100; ++i)
    {
        follower.Move(1);
    }
    EXPECT_NEAR(follower.Share(), 1, 1e-4);
    EXPECT_NEAR(follower.GetNode().Position().z, 1100, 0.1f);
}

TEST_F(SplineTest, AFollowerMovesWithItsSpeedAndStopsAtTheEnd)
{
    auto& follower = Node::Create("Racer").Add<SplineFollower>();
    follower.SetSpline(&Track);
    follower.SetSpeed(60);
    Advance(60);
    // One frame more or less makes one unit, which the tolerance allows.
    EXPECT_NEAR(follower.GetNode().Position().z, 60, 1.1f);

    follower.SetFollowing(false);
    Advance(60);
    EXPECT_NEAR(follower.GetNode().Position().z, 60, 1.1f);

    follower.SetFollowing(true);
    // This is 1.1 units before the end, so a second at speed 60 would run far past it.
    follower.SetShare(0.999f);
    Advance(60);
    EXPECT_EQ(follower.Share(), 1);
}

TEST_F(SplineTest, TheCurveFollowsItsNode)
{
    Track.GetNode().SetPosition({10, 0, 0});
    Track.GetNode().SetRotation(FromEuler(0, 90, 0));
    // Half the track is 550 units along z. The turn about y brings them to x, where the node adds
    // its 10.
    EXPECT_LT(glm::distance(Track.Evaluate(0.5f).Position, Vector3(560, 0, 0)), 0.01f);
}

TEST_F(SplineTest, AProjectorKeepsItsTargetAtThePlaceNextToItsSource)
{
    auto& projector = Node::Create("Group").Add<SplineProjector>();
    Node& target = Node::Create("Shadow");
    projector.SetSpline(&Track);
    projector.SetTarget(&target);
    projector.GetNode().SetPosition({3, 0, 275});
    // 275 of 1,100 units. No frame has run yet, so share and target must be up to date at once.
    EXPECT_NEAR(projector.Share(), 0.25f, 1e-4);
    EXPECT_LT(glm::distance(target.Position(), Vector3(0, 0, 275)), 0.05f);

    // A group of obstacles places itself.
    projector.SetTarget(&projector.GetNode());
    projector.SetShare(0.5f);
    Advance(3);
    EXPECT_EQ(projector.Share(), 0.5f);
    EXPECT_LT(glm::distance(projector.GetNode().Position(), Vector3(0, 0, 550)), 0.05f);
}
}
