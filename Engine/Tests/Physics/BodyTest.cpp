/*
 * Checks how bodies move in the physics world: how they are pushed, sleep and wake, take forces,
 * grow, hit walls and hold together by links. A test fills a PhysicsPlay with named colliders,
 * runs it for a time or by single steps, and then reads poses, velocities or the log of contacts.
 * What has to happen during a run is passed to Run as a callback. The last two tests share
 * PlayChase, a larger scene that serves to compare two runs and to measure the time they take.
 */
#include "Engine/Math/MeshData.h"
#include "Engine/Testing/ProcessorTime.h"
#include "Engine/Tests/Physics/PhysicsPlay.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
const BodySettings Kinematic{.IsKinematic = true};

class BodyTest : public testing::Test
{
protected:
    // PositionOf and SpeedOf read the fixture's own world. Tests that create a PhysicsPlay for
    // each case hide the member of the same name, so they have to ask their own world directly.
    Vector3 PositionOf(BodyId id) const { return play.Physics.PoseOf(id).Position; }
    float SpeedOf(BodyId id) const { return glm::length(play.Physics.VelocityOf(id)); }

    PhysicsPlay play;
};
}

TEST_F(BodyTest, AKinematicBodyPushesWithTheSpeedOfItsMovementAtEveryFrameRate)
{
    constexpr float speed = 2;
    for (const int framesPerSecond : {15, 30, 60})
    {
        SCOPED_TRACE(framesPerSecond);
        PhysicsPlay play{framesPerSecond};
        play.AddFloor();
        const BodyId box = play.AddBody("box", BoxShape{}, {1.5f, 0.5f, 0});
        const BodyId pusher = play.AddBody("pusher", BoxShape{}, {0, 0.5f, 0}, Kinematic);
        float topSpeed = 0;
        play.Run(1.5,
                 [&](float time)
                 {
                     // The pusher goes from 0 to 2 within a second and then stands. Boxes of width
                     // 1 touch at a distance of 1, so the other one is at 3 by then. The last half
                     // second is left for its sliding.
                     play.Physics.Move(pusher, Pose{{speed * std::min(time, 1.0f), 0.5f, 0}});
                     topSpeed = std::max(topSpeed, play.Physics.VelocityOf(box).x);
                 });
        EXPECT_NEAR(topSpeed, speed, 0.3f);
        EXPECT_NEAR(play.Physics.PoseOf(box).Position.x, 3.2f, 0.2f) << "pushed to 3, it slides on a little";
    }
}

TEST_F(BodyTest, ATeleportPushesNobody)
{
    play.AddFloor();
    const BodyId box = play.AddBody("box", BoxShape{}, {40, 0.5f, 0});
    const BodyId player = play.AddBody("player", BoxShape{}, {0, 0.5f, 0}, Kinematic);
    play.Run(0.5);
    // The player ends up 0.9 away from a box as wide as itself, so they overlap by 0.1. Taken for
    // a movement, the jump of 39.1 would hurl the box away.
    play.Physics.Teleport(player, Pose{{39.1f, 0.5f, 0}});
    play.Step(); // at once, because the next frame may be too short for a step
    play.Run(1);
    EXPECT_GT(PositionOf(box).x, 40.05f) << "it should be moved out of the player";
    EXPECT_LT(PositionOf(box).x, 40.3f) << "it should not be launched";
}

TEST_F(BodyTest, WhatAppearsInsideABodyPushesItOutWithoutLaunchingIt)
{
    play.AddFloor();
    const BodyId box = play.AddBody("box", BoxShape{}, {0, 0.5f, 0});
    // The box is asleep when the crate appears and overlaps it by 0.2. Its way out leads to about
    // x -0.2, and the top speed tells whether it is shoved or shot there.
    play.Run(PhysicsPlay::SecondsToSleep);
    play.Add("crate", BoxShape{}, {0.8f, 0.5f, 0});
    float topSpeed = 0;
    play.Run(1, [&](float) { topSpeed = std::max(topSpeed, SpeedOf(box)); });
    EXPECT_LT(PositionOf(box).x, -0.15f);
    EXPECT_LT(topSpeed, 0.5f);
}

TEST_F(BodyTest, SleepersFallWhenTheirFloorIsLoweredRemovedOrTurnedIntoATrigger)
{
    using Change = std::function<void(PhysicsWorld&, ColliderId)>;
    // None of these changes touches the box itself. The world has to find and wake what rested on
    // the floor.
    const std::pair<const char*, Change> changes[] = {
        {"lowered", [](PhysicsWorld& world, ColliderId floor) { world.Move(floor, Pose{{0, -5, 0}}); }},
        {"removed", [](PhysicsWorld& world, ColliderId floor) { world.Remove(floor); }},
        {"trigger",
         [](PhysicsWorld& world, ColliderId floor)
         {
             ColliderSettings settings = world.SettingsOf(floor);
             settings.IsTrigger = true;
             world.Configure(floor, settings);
         }},
    };
    for (const auto& [name, change] : changes)
    {
        SCOPED_TRACE(name);
        PhysicsPlay play;
        const ColliderId floor = play.AddFloor();
        const BodyId box = play.AddBody("box", BoxShape{}, {0, 0.5f, 0});
        play.Run(PhysicsPlay::SecondsToSleep);
        EXPECT_TRUE(play.Physics.Moves().empty()) << "it should sleep by now";

        change(play.Physics, floor);
        play.Run(0.5);
        EXPECT_LT(play.Physics.PoseOf(box).Position.y, -0.3f);
    }
}

TEST_F(BodyTest, ASleeperFallsWhenTheBodyBelowItIsTakenAway)
{
    play.AddFloor();
    const BodyId lower = play.AddBody("lower", BoxShape{}, {0, 0.5f, 0});
    const BodyId upper = play.AddBody("upper", BoxShape{}, {0, 1.5f, 0});
    play.Run(PhysicsPlay::SecondsToSleep);
    ASSERT_TRUE(play.Physics.Moves().empty()) << "both should sleep by now";

    play.Physics.Teleport(lower, Pose{{10, 0.5f, 0}});
    play.Run(1);
    EXPECT_NEAR(PositionOf(upper).y, 0.5f, 0.02f);
}

TEST_F(BodyTest, ASleeperIgnoresWhoMovesThroughItUntilTheirLayersTouch)
{
    play.AddFloor();
    // Set before the two exist, so that their overlap of half a box is no contact at first.
    play.Physics.SetLayersTouch(1, 2, false);
    const BodyId sleeper = play.Physics.AddBody({}, Pose{{0, 0.5f, 0}});
    play.Name(play.Physics.AddCollider({.Shape = BoxShape{}, .Layer = 1, .Body = sleeper}, {}), "sleeper");
    const BodyId ghost = play.Physics.AddBody({}, Pose{{0.5f, 0.5f, 0}});
    play.Name(play.Physics.AddCollider({.Shape = BoxShape{}, .Layer = 2, .Body = ghost}, {}), "ghost");
    // Moving the ghost to where it already is keeps it awake, while the sleeper must not be woken
    // by it.
    play.Run(PhysicsPlay::SecondsToSleep, [&](float) { play.Physics.Move(ghost, Pose{{0.5f, 0.5f, 0}}); });
    ASSERT_EQ(play.Physics.Moves().size(), 1u) << "only the ghost should be awake";

    play.Physics.SetLayersTouch(1, 2, true);
    EXPECT_EQ(play.Count("Begin sleeper ghost"), 0);
    play.Step();
    EXPECT_EQ(play.Count("Begin sleeper ghost"), 1);
}

TEST_F(BodyTest, AFigureWithItsMiddleAtItsFeetIsHeldByFacesAndEdgesWhicheverWasThereFirst)
{
    const Quaternion lying = FromEuler(0, 0, -90);
    // The house fills x and z from -2 to 2 and y from 0 to 2. With its radius of 0.5, the figure
    // stands at 2.5 against a wall and lies at height 2.5 on the roof. The turn by -90 lays it
    // along x, with the head to the right of the feet.
    const struct
    {
        const char* Name;
        Pose Start;
        Vector3 Push;
        Vector3 End;
    } cases[] = {
        {"on the roof", {{0, 2.5f, 0}}, {0, 0, 0}, {0, 2, 0}},
        {"lying on the roof", {{-0.5f, 3, 0}, lying}, {0, 0, 0}, {-0.5f, 2.5f, 0}},
        {"pushed against the right wall", {{3, 0, 0}}, {-20, 0, 0}, {2.5f, 0, 0}},
        {"pushed against the back wall", {{0, 0, -3}}, {0, 0, 20}, {0, 0, -2.5f}},
        {"lying over the edge of the roof", {{-2.5f, 3, 0}, lying}, {0, 0, 0}, {-2.5f, 2.5f, 0}},
    };
    for (const auto& given : cases)
    {
        for (const bool isFigureFirst : {false, true})
        {
            SCOPED_TRACE(fmt::format("{}, figure first: {}", given.Name, isFigureFirst));
            PhysicsPlay yard;
            const auto addFigure = [&]
            { return yard.Physics.AddBody({.FrozenRotation = {true, true, true}}, given.Start); };
            // The body is created before or after the floor and the house, while its collider is
            // added last in both cases. The result must not depend on that order.
            BodyId figure = isFigureFirst ? addFigure() : BodyId{};
            yard.AddFloor();
            yard.Add("house", BoxShape{.Size = {4, 2, 4}}, {0, 1, 0});
            figure = isFigureFirst ? figure : addFigure();
            yard.Add("figure", CapsuleShape{.Radius = 0.5f, .Height = 2}, {0, 1, 0}, AsSolid, figure);
            for (int step = 0; step < 90; ++step)
            {
                yard.Physics.AddForce(figure, given.Push);
                yard.Step();
            }
            EXPECT_LT(glm::distance(yard.Physics.PoseOf(figure).Position, given.End), 0.05f);
            // A figure that bounced off or lost its hold for a moment would begin the contact a
            // second time.
            EXPECT_EQ(yard.Count("Begin house figure"), 1);
        }
    }
}

TEST_F(BodyTest, AForceActsForOneStepAndDragTakesItsShareOfTheSpeed)
{
    play.Physics.SetGravity({0, 0, 0});
    constexpr float mass = 100;
    constexpr float force = 60000;
    const BodyId ball = play.AddBody("ball", SphereShape{}, {0, 0, 0}, {.Mass = mass});
    play.Physics.AddForce(ball, {force, 0, 0});
    play.Step();
    play.Step();
    // Two steps have run, so a force that stayed on would give twice this speed.
    EXPECT_NEAR(SpeedOf(ball), force / mass * PhysicsPlay::StepLength, 1e-4f);

    const BodyId feather = play.AddBody("feather", SphereShape{}, {5, 0, 0}, {.Drag = 20});
    play.Physics.SetVelocity(feather, {1, 0, 0});
    play.Step();
    // Drag takes a share in proportion to the step: at a step of 0.02, for example, 20 * 0.02 =
    // 0.4 of the speed would go and 0.6 be left.
    EXPECT_NEAR(SpeedOf(feather), 1 - 20 * PhysicsPlay::StepLength, 1e-4f);

    // The explosion is 5 below the ball, with a radius of 10. The check looks at y alone, because
    // the ball still flies along x from the first force.
    play.Physics.AddExplosion(ball, force, PositionOf(ball) - Vector3{0, 5, 0}, 10);
    play.Step();
    EXPECT_NEAR(play.Physics.VelocityOf(ball).y, force / 2 / mass * PhysicsPlay::StepLength, 1e-3f)
        << "half way to the radius, half of the force is left";
}

TEST_F(BodyTest, ARaftGrowsAndShrinksWithoutLosingItsMotionOrItsPivot)
{
    play.Physics.SetGravity({0, 0, 0});
    const BodyId raft = play.AddBody("middle", BoxShape{}, {0, 0, 0}, {.AngularDrag = 0});
    play.Physics.SetVelocity(raft, {2, 0, 0});
    play.Physics.SetAngularVelocity(raft, {0, 90, 0});
    std::vector<ColliderId> pieces;
    for (int i = 1; i <= 8; ++i)
    {
        // All pieces lie on one side of the middle one, yet the raft must go on turning about its
        // origin. After half a second at a speed of 2 and 90 degrees a second, that origin is at x
        // 1 and the raft is turned by 45.
        pieces.push_back(play.Add(fmt::format("piece {}", i), BoxShape{}, {i, 0, 0}, AsSolid, raft));
    }
    play.Run(0.5);
    EXPECT_NEAR(PositionOf(raft).x, 1, 0.05f);
    EXPECT_NEAR(Yaw(play.Physics.PoseOf(raft).Forward()), 45, 2);

    // The outermost piece touches a swimmer, until it breaks off.
    const Vector3 outermost = play.Physics.PoseOf(raft).Position + play.Physics.PoseOf(raft).Right() * 8.0f;
    play.AddBody("swimmer", SphereShape{.Radius = 0.1f}, outermost, Kinematic);
    EXPECT_EQ(play.Step(), "Begin piece 8 swimmer");
    play.Physics.Remove(pieces[0]); // the physics library gives another piece its number
    // Piece 8 still touches the swimmer, so neither an End nor a new Begin may show up.
    EXPECT_EQ(play.Step(), "");
    play.Physics.Remove(pieces[7]);
    EXPECT_EQ(play.Step(), "");
    EXPECT_NEAR(SpeedOf(raft), 2, 0.2f);
}

TEST_F(BodyTest, AShotStopsAtAThinWallOnlyIfItTouchesItsLayer)
{
    constexpr int ignoredLayer = 3;
    for (const float speed : {30.0f, 65.0f, 130.0f})
    {
        for (int start = 0; start < 20; ++start)
        {
            SCOPED_TRACE(testing::Message() << speed << " from " << start);
            PhysicsPlay play;
            play.Physics.SetGravity({0, 0, 0});
            play.Add("wall", BoxShape{.Size = {10, 10, 0.1f}}, {0, 0, 10});
            play.Physics.AddCollider({.Shape = BoxShape{.Size = {10, 10, 0.1f}}, .Layer = ignoredLayer},
                                     Pose{{0, 0, 5}});
            play.Physics.SetLayersTouch(0, ignoredLayer, false);
            // Starts from 0 to 1.33 let the shot meet the wall at different points between two
            // steps, so a wall that is skipped from some distances would show.
            const Vector3 from{0, 0, 0.07f * static_cast<float>(start)};
            const BodyId shot = play.AddBody("shot", SphereShape{.Radius = 0.15f}, from, {.IsSwept = true});
            play.Physics.SetVelocity(shot, {0, 0, speed});
            play.Run(1);
            // The face of the wall is at 9.95, so a shot with a radius of 0.15 touches it at 9.8.
            // To get there it has to pass the plate at 5.
            ASSERT_NEAR(play.Physics.PoseOf(shot).Position.z, 9.7f, 0.2f);
            ASSERT_EQ(play.Count("Begin wall shot"), 1);
        }
    }
}

TEST_F(BodyTest, LinkedRunnersFormARowWithinAThirdOfASecond)
{
    constexpr int count = 10;
    play.Physics.SetGravity({0, 0, 0});
    std::vector<BodyId> runners;
    std::vector<LinkId> links;
    std::vector<LinkSettings> settings;
    for (int i = 0; i < count; ++i)
    {
        const Vector3 place{static_cast<float>(i) * 0.8f, 0, i % 2 ? 0.6f : 0.0f};
        runners.push_back(
            play.AddBody("runner", CapsuleShape{.Radius = 0.2f}, place, {.FrozenRotation = {true, true, true}}));
        if (i > 0)
        {
            settings.push_back({.A = runners[i - 1],
                                .B = runners[i],
                                .AnchorA = {0.5f, 0, 0},
                                .MinOffset = {-1, 0, -1},
                                .MaxOffset = {1, 0, 1}});
            links.push_back(play.Physics.AddLink(settings.back()));
        }
    }
    play.Run(0.3,
             [&](float time)
             {
                 // The room in each link shrinks from 1 to 0 within 0.15 seconds, with 0.5 left at
                 // 0.075, and stays at 0 for the rest of the run. Neighbours are thus drawn
                 // together gradually and end 0.5 apart, which is the distance of the anchor.
                 const float reach = std::max(0.0f, 1 - time / 0.15f);
                 for (int i = 0; i + 1 < count; ++i)
                 {
                     settings[i].MaxOffset = {reach, 0, reach};
                     settings[i].MinOffset = -settings[i].MaxOffset;
                     play.Physics.Configure(links[i], settings[i]);
                 }
             });
    for (int i = 1; i < count; ++i)
    {
        const Vector3 way = PositionOf(runners[i]) - PositionOf(runners[i - 1]);
        EXPECT_NEAR(way.x, 0.5f, 0.05f);
        EXPECT_NEAR(way.z, 0, 0.05f);
    }

    // Link i joins runners i and i + 1. Removing a runner takes its links along and leaves the
    // others.
    play.Physics.Remove(runners[0]);
    EXPECT_FALSE(play.Physics.Contains(links[0]));
    EXPECT_TRUE(play.Physics.Contains(links[1]));
}

namespace
{
// A flat floor of 20 x 20 squares, each of two triangles.
MeshShape TriangleFloor()
{
    std::vector<Vector3> points;
    std::vector<int> triangles;
    constexpr int size = 20;
    for (int z = 0; z <= size; ++z)
    {
        for (int x = 0; x <= size; ++x)
        {
            points.push_back({x - size / 2, 0, z});
            if (x < size && z < size)
            {
                // Rows are 21 points long. At x 2 and z 1, corner is 23 and the point one row on
                // is 44, which gives the triangles 23, 44, 24 and 24, 44, 45. Both are wound the
                // same way, so they face the same side. The last row and column start no square.
                const int corner = z * (size + 1) + x;
                triangles.insert(triangles.end(), {corner, corner + size + 1, corner + 1});
                triangles.insert(triangles.end(), {corner + 1, corner + size + 1, corner + size + 2});
            }
        }
    }
    return {std::make_shared<MeshData>(MeshData::FromTriangles(points, triangles))};
}
}

TEST_F(BodyTest, AWalkerSlidesOverTheTrianglesOfAFloorWithoutStumbling)
{
    constexpr float height = 1.8f;
    play.Add("floor", TriangleFloor(), {0, 0, 0});
    const BodyId walker = play.AddBody("walker", CapsuleShape{.Radius = 0.3f, .Height = height}, {0.3f, height / 2, 1},
                                       {.Friction = 0, .FrozenRotation = {true, true, true}});
    float highest = 0;
    play.Run(3,
             [&](float)
             {
                 // The vertical speed is kept, so gravity goes on holding the walker down, and a
                 // bump at an edge between triangles would show in its height.
                 play.Physics.SetVelocity(walker, {0, play.Physics.VelocityOf(walker).y, 5});
                 highest = std::max(highest, PositionOf(walker).y);
             });
    EXPECT_NEAR(PositionOf(walker).z, 1 + 3 * 5, 0.2f);
    EXPECT_LT(highest, height / 2 + 0.005f);
    EXPECT_LE(play.Count("Begin"), 5) << "the walker should hardly ever leave the floor";
}

namespace
{
constexpr float GoldenAngle = 137.5f; // spreads any number of things evenly round a center

// Enemies chase a player who walks in circles among boxes, while shots come and go.
std::string PlayChase(int enemyCount, double seconds)
{
    PhysicsPlay play;
    play.Physics.SetLayersTouch(1, 1, false); // enemies pass through each other
    play.AddFloor();
    const BodyId player = play.AddBody("player", CapsuleShape{}, {0, 1, 0}, Kinematic);
    play.Add("reach", SphereShape{.Radius = 3}, {0, 0, 0}, AsTrigger, player);
    std::vector<BodyId> enemies;
    for (int i = 0; i < enemyCount; ++i)
    {
        const Vector3 place = DirectionOfYaw(static_cast<float>(i) * GoldenAngle) * (10 + static_cast<float>(i) * 0.1f);
        enemies.push_back(play.Physics.AddBody({.FrozenRotation = {true, true, true}}, Pose{place + Axis::Up}));
        play.Name(
            play.Physics.AddCollider({.Shape = CapsuleShape{.Radius = 0.3f}, .Layer = 1, .Body = enemies.back()}, {}),
            fmt::format("enemy {}", i));
        if (i % 5 == 0)
        {
            play.AddBody("box", BoxShape{}, place * 0.7f + Axis::Up);
        }
    }
    std::vector<ColliderId> shots;
    play.Run(seconds,
             [&](float time)
             {
                 const Vector3 target = DirectionOfYaw(time * 40) * 8.0f + Axis::Up;
                 play.Physics.Move(player, Pose{target});
                 for (const BodyId enemy : enemies)
                 {
                     const Vector3 way = Normalized(target - play.Physics.PoseOf(enemy).Position) * 2.0f;
                     play.Physics.SetVelocity(enemy, WithY(way, play.Physics.VelocityOf(enemy).y));
                 }
                 // A new shot comes with each call and the oldest goes once there are more than
                 // 20, so colliders are added and removed throughout the run.
                 shots.push_back(play.Add("shot", SphereShape{}, target + Axis::Forward * 3.0f, AsTrigger));
                 if (shots.size() > 20)
                 {
                     play.Physics.Remove(shots.front());
                     shots.erase(shots.begin());
                 }
             });
    for (const BodyId enemy : enemies)
    {
        const Pose pose = play.Physics.PoseOf(enemy);
        // Hexadecimal floats keep each bit, while rounded decimals could hide a difference.
        play.Log += fmt::format("{:a} {:a} {:a}\n", pose.Position.x, pose.Position.y, pose.Position.z);
    }
    return play.Log;
}
}

TEST(PhysicsLoad, TheSameInputsGiveTheSameContactsAndPositionsToTheBit)
{
    const std::string first = PlayChase(60, 5);
    // Names stand in the order of creation, so this is an enemy in a shot; the reach of the player
    // is older than the enemies and would be named first. Without such a contact, the comparison
    // below would say little.
    EXPECT_NE(first.find("Enter enemy"), std::string::npos);
    // Compared by hand, because EXPECT_EQ would print both long logs on a failure.
    EXPECT_TRUE(first == PlayChase(60, 5));
}

TEST(PhysicsLoad, TwentySecondsWithFiveHundredEnemiesTakeLessThanTen)
{
    EXPECT_LT(MeasureMilliseconds(/*runs=*/1, [] { PlayChase(500, 20); }), 10'000);
}
}
