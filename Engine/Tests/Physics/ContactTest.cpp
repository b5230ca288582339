/*
 * Checks which contacts the physics world reports, in which step and in which order. Step gives
 * back what happened as text: Enter, Stay and Exit for pairs with a trigger, Begin and End for two
 * solids. The collider that was created first is named first. Tests move, add, remove or configure
 * something between two steps and compare the text of the next one, or look at the list of
 * contacts itself for points, normals and velocities.
 */
#include "Engine/Math/MeshData.h"
#include "Engine/Random/Random.h"
#include "Engine/Tests/Physics/PhysicsPlay.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
const CapsuleShape Walker{.Radius = 0.3f, .Height = 1.8f};
const BodySettings Kinematic{.IsKinematic = true};
}

TEST(Contacts, ATriggerActivatedAroundAStandingPlayerIsEnteredInTheNextStepEachTime)
{
    const struct
    {
        const char* Name;
        ColliderShape Shape;
        bool IsKinematic;
    } cases[] = {{"moved by code", Walker, true}, {"asleep", Walker, false}, {"asleep, a box", BoxShape{}, false}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        PhysicsPlay play;
        play.AddFloor();
        play.AddBody("player", c.Shape, {0, 0.9f, 0},
                     {.IsKinematic = c.IsKinematic, .FrozenRotation = {true, true, true}});
        // Gives the bodies that are not moved by code the time to fall asleep, so that the zone
        // has to find a sleeper.
        play.Run(PhysicsPlay::SecondsToSleep);

        // The second round shows that a removed zone leaves nothing behind: the new one is entered
        // again, not stayed in. The removal itself logs no Exit.
        for (int i = 0; i < 2; ++i)
        {
            const ColliderId zone = play.Add("zone", BoxShape{.Size = {3, 3, 3}}, {1, 0, 0}, AsTrigger);
            EXPECT_EQ(play.Step(), "Enter player zone");
            EXPECT_EQ(play.Step(), "Stay player zone");
            play.Physics.Remove(zone);
            EXPECT_EQ(play.Step(), "");
        }
    }
}

TEST(Contacts, OnlyShapesThatTouchCountNotTheirBoundingBoxes)
{
    const Quaternion turned = FromEuler(0, 45, 0);
    const auto cone = std::make_shared<MeshData>(MeshData::Cone(0.5f, 1));
    // The ball has a radius of 0.2. The side of the turned box is 0.5 from its middle: 0.62 on
    // both axes is 0.877 away, which leaves a gap of 0.177, and 0.49 is 0.693 away, an overlap.
    // The corner is at 0.707, so along x the limit is 0.907. The first ball misses although it
    // reaches into the bounding box.
    const struct
    {
        const char* Name;
        ColliderShape Shape;
        Vector3 Ball;
        bool DoTouch;
    } cases[] = {
        {"beside the side of a turned box", BoxShape{}, {0.62f, 0, 0.62f}, false},
        {"at the side of a turned box", BoxShape{}, {0.49f, 0, 0.49f}, true},
        {"beside the corner of a turned box", BoxShape{}, {0.93f, 0, 0}, false},
        {"at the corner of a turned box", BoxShape{}, {0.90f, 0, 0}, true},
        {"in a mesh, which is filled as a trigger", MeshShape{cone}, {0, 0, 0}, true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        PhysicsPlay play;
        play.Physics.AddCollider({.Shape = c.Shape, .IsTrigger = true}, Pose{{0, 0, 0}, turned});
        play.AddBody("ball", SphereShape{.Radius = 0.2f}, c.Ball, Kinematic);
        EXPECT_EQ(!play.Step().empty(), c.DoTouch);
    }
}

TEST(Contacts, WhetherShapesTouchIsExactToAHundredth)
{
    const ColliderShape shapes[] = {SphereShape{.Radius = 1}, BoxShape{.Size = {1, 2, 3}}, CapsuleShape{.Height = 3},
                                    RingSectorShape{.InnerRadius = 1, .OuterRadius = 2, .ToYaw = 150},
                                    HullShape{std::make_shared<MeshData>(MeshData::Cylinder(1, 2, 8))}};
    Random random{7};
    for (const ColliderShape& shape : shapes)
    {
        for (const bool isTrigger : {true, false}) // the ball is the other kind
        {
            PhysicsPlay play;
            const ColliderId solid = play.Physics.AddCollider({.Shape = shape, .IsTrigger = isTrigger}, {});
            const BodyId ball = play.AddBody("ball", SphereShape{.Radius = 0.3f}, {0, 0, 0}, Kinematic, !isTrigger);
            int touching = 0;
            for (int i = 0; i < 2000; ++i)
            {
                const Pose turned{{0, 0, 0}, FromEuler(random.Float(0, 360), random.Float(0, 360), 0)};
                play.Physics.Move(solid, turned);
                const Vector3 place = random.InSphere() * 2.5f;
                play.Physics.Move(ball, Pose{place});
                play.Physics.Step(PhysicsPlay::StepLength);
                const auto contacts = play.Physics.Contacts();
                // A pair that has just parted is still listed, with an Exit, so a list with
                // something in it does not yet mean touching.
                const bool doTouch = !contacts.empty() && contacts[0].Event != ContactEvent::Exit;
                // From the middle of the ball to the nearest point of the shape, less the radius
                // of the ball.
                const float gap = glm::distance(play.Physics.ClosestPointOf(solid, place), place) - 0.3f;
                // The tolerance goes one way: a contact may be reported at a gap of up to 0.01,
                // but an overlap must not be missed.
                ASSERT_TRUE(doTouch ? gap < 0.01f : gap > 0)
                    << fmt::format("shape {}, trigger {}, gap {}", shape.index(), isTrigger, gap);
                touching += doTouch;
            }
            // Makes sure that enough of the balls touched for the check above to mean something.
            EXPECT_GT(touching, 100);
        }
    }
}

TEST(Contacts, APlayerPressedAgainstABlockThatTurnsIntoATriggerEntersItWithoutMoving)
{
    for (const ColliderShape& shape :
         {ColliderShape{BoxShape{}}, ColliderShape{HullShape{std::make_shared<MeshData>(MeshData::Box())}}})
    {
        PhysicsPlay play;
        play.AddFloor();
        const ColliderId block = play.Add("block", shape, {1, 0.5f, 0});
        const BodyId player = play.AddBody("player", SphereShape{.Radius = 0.4f}, {-0.2f, 0.4f, 0},
                                           {.FrozenRotation = {true, true, true}});
        // The player has 0.3 to go until it lies against the block, and keeps pushing for the rest
        // of the second.
        play.Run(1, [&](float) { play.Physics.SetVelocity(player, {1, 0, 0}); });
        EXPECT_EQ(play.Count("Begin block player"), 1);
        play.Run(1); // stands still

        ColliderSettings settings = play.Physics.SettingsOf(block);
        settings.IsTrigger = true;
        play.Physics.Configure(block, settings);
        // One step reports both halves of the change: the pair ends as a solid contact and starts
        // as a trigger one, though nobody moved.
        EXPECT_EQ(play.Step(), "Enter block player, End block player");
    }
}

TEST(Contacts, AFastMoverMeetsEverythingOnItsPathOnceAndInOrderAtEveryFrameRate)
{
    for (const int framesPerSecond : {15, 30, 60})
    {
        for (const bool isTrigger : {true, false})
        {
            SCOPED_TRACE(testing::Message() << framesPerSecond << " frames per second, trigger: " << isTrigger);
            PhysicsPlay play{framesPerSecond};
            // Created against the order of the path.
            play.Add("last", BoxShape{.Size = {2, 2, 0.2f}}, {0, 0, 21.2f});
            play.Add("second", BoxShape{.Size = {2, 2, 0.2f}}, {0, 0, 20.7f}, AsTrigger);
            play.Add("first", BoxShape{.Size = {2, 2, 0.2f}}, {0, 0, 20}, AsTrigger);
            const BodyId runner =
                play.AddBody("runner", Walker, {0, 0, 0}, {.IsKinematic = true, .IsSwept = true}, isTrigger);
            // At 15 frames a second, one frame covers 65 / 15 = 4.3. All three boxes, from 20 to
            // 21.2, can then fall into the same frame, and their order has to come from the path.
            play.Run(1, [&](float time) { play.Physics.Move(runner, Pose{{0, 0, 65 * time}}); });

            const int triggerPairs = isTrigger ? 3 : 2; // `last` is solid, and solids do not enter each other
            EXPECT_EQ(play.Count("Enter"), triggerPairs);
            EXPECT_EQ(play.Count("Exit"), triggerPairs);
            EXPECT_LT(play.Log.find("Enter first"), play.Log.find("Enter second"));
            EXPECT_LT(play.Log.find("Enter second"), play.Log.find(isTrigger ? "Enter last" : "Begin last"));
        }
    }
}

TEST(Contacts, FastMoversMeetOnlyIfOneCatchesUpWithTheOther)
{
    for (const int framesPerSecond : {15, 30, 60})
    {
        SCOPED_TRACE(testing::Message() << framesPerSecond << " frames per second");
        PhysicsPlay play{framesPerSecond};
        const BodySettings settings{.IsKinematic = true, .IsSwept = true};
        const BodyId leader = play.AddBody("leader", Walker, {0, 0, 0}, settings, AsTrigger);
        const BodyId follower = play.AddBody("follower", Walker, {0, 0, 0}, settings, AsTrigger);
        const BodyId champion = play.AddBody("champion", Walker, {0, 0, 0}, settings, AsTrigger);
        const auto race = [&](float time)
        {
            play.Physics.Move(leader, Pose{{0, 0, 30 * time}});
            // Stays 1 behind the leader, more than two radii of 0.3. At 15 frames a second both
            // cover 2 per frame, so the follower crosses places that the leader has just left,
            // which must not count as meeting.
            play.Physics.Move(follower, Pose{{0, 0, 30 * time - 1}});
            // Draws level with the follower at 0.4 seconds and with the leader at about 0.47.
            play.Physics.Move(champion, Pose{{0, 0, 45 * time - 7}}); // overtakes both
        };
        // All three are created in the same place, so they are spread out before the first step.
        race(0);
        play.Run(1, race);

        EXPECT_EQ(play.Count("Enter leader follower"), 0);
        EXPECT_EQ(play.Count("Enter leader champion"), 1);
        EXPECT_EQ(play.Count("Enter follower champion"), 1);
    }
}

TEST(Contacts, WhatIsRemovedIsForgottenWithoutExitAndUnknownToTheRestOfTheStep)
{
    PhysicsPlay play;
    const ColliderId first = play.Add("first", BoxShape{}, {0, 0, 0}, AsTrigger);
    play.Add("second", BoxShape{}, {0.5f, 0, 0}, AsTrigger);
    const BodyId shot = play.AddBody("shot", SphereShape{.Radius = 0.1f}, {0.2f, 0, 0}, Kinematic);
    EXPECT_EQ(play.Step(), "Enter first shot, Enter second shot");
    play.Physics.Remove(first);
    // The list still holds the contacts of the last step, and IsCurrent tells which of them have
    // lost a collider since.
    EXPECT_FALSE(play.Physics.IsCurrent(play.Physics.Contacts()[0]));
    EXPECT_TRUE(play.Physics.IsCurrent(play.Physics.Contacts()[1]));
    EXPECT_EQ(play.Step(), "Stay second shot");
    play.Physics.Move(shot, Pose{{5, 0, 0}});
    EXPECT_EQ(play.Step(), "Exit second shot");
}

TEST(Contacts, APairCountsWhenOneSideHasABodyAndBothLayersAgree)
{
    PhysicsPlay play;
    play.Add("trigger", BoxShape{}, {0, 0, 0}, AsTrigger);
    play.Add("wall", BoxShape{}, {0, 0, 0});
    EXPECT_EQ(play.Step(), "");

    const BodyId left = play.AddBody("left", SphereShape{}, {10, 0, 0}, Kinematic);
    const BodyId right = play.AddBody("right", SphereShape{}, {10.5f, 0, 0}, Kinematic);
    // Its position counts from the body, so it sits at x 10. It does not meet the collider called
    // left, which belongs to the same body.
    play.Add("sensor", SphereShape{.Radius = 1}, {0, 0, 0}, AsTrigger, left);
    EXPECT_EQ(play.Step(), "Begin left right, Enter right sensor");

    play.Physics.SetLayersTouch(0, 0, false);
    EXPECT_EQ(play.Step(), "End left right, Exit right sensor");
    play.Physics.SetLayersTouch(0, 0, true);
    play.Physics.Move(right, Pose{{20, 0, 0}});
    play.Physics.Move(left, Pose{{20, 0, 0}});
    EXPECT_EQ(play.Step(), "Begin left right, Enter right sensor");
}

TEST(Contacts, ASolidContactTellsWhereAndHowFast)
{
    // From each of these places, another gap is left before the step in which they meet.
    for (int i = 0; i < 40; ++i)
    {
        // The face of the wall is at 1.5 and the ball touches it from x 1, so the gap at the start
        // runs from 0.2 down to 0.1025.
        const float start = 0.8f + 0.0025f * static_cast<float>(i);
        const float bounce = static_cast<float>(i % 2);
        SCOPED_TRACE(testing::Message() << "from " << start << " with a bounce of " << bounce);
        PhysicsPlay play;
        play.Physics.SetGravity({0, 0, 0});
        play.Add("wall", BoxShape{.Size = {1, 10, 10}}, {2, 0, 0});
        const BodyId ball = play.AddBody("ball", SphereShape{}, {start, 0, 0}, {.Bounce = bounce});
        play.Physics.SetVelocity(ball, {3, 0, 0});
        // Ends with the first step that reports something; the work is done in the condition.
        // After ten steps it gives up, so a missed contact fails below instead of hanging the
        // test.
        for (int steps = 0; steps < 10 && play.Step().empty(); ++steps)
        {
        }
        ASSERT_EQ(play.Physics.Contacts().size(), 1u);
        const ColliderContact& contact = play.Physics.Contacts()[0];
        ASSERT_EQ(contact.Points.size(), 1u);
        EXPECT_NEAR(contact.Points[0].x, 1.5f, 3 * PhysicsPlay::StepLength);
        EXPECT_NEAR(contact.Normal.x, 1, 1e-3f);    // from the ball to the wall, which was created first
        // The speed at which they met is expected, with or without a bounce, not what is left of
        // it after the step.
        EXPECT_NEAR(contact.Velocity.x, -3, 1e-3f); // the wall's, seen from the ball
    }
}

TEST(Contacts, AShapeThatGrowsOrShrinksIsMetAnew)
{
    PhysicsPlay play;
    play.AddBody("player", SphereShape{}, {5000, 0, 0}, Kinematic);
    const ColliderId magnet = play.Add("magnet", SphereShape{.Radius = 10}, {0, 0, 0}, AsTrigger);
    EXPECT_EQ(play.Step(), "");
    const auto resize = [&](float radius)
    {
        ColliderSettings settings = play.Physics.SettingsOf(magnet);
        settings.Shape = SphereShape{.Radius = radius};
        play.Physics.Configure(magnet, settings);
        return play.Step();
    };
    // Nobody moves here. At 5000 the player is inside a radius of 10000 and outside one of 10, so
    // the new size alone has to bring about the Enter and the Exit.
    EXPECT_EQ(resize(10000), "Enter player magnet");
    EXPECT_EQ(resize(10), "Exit player magnet");
}
}
