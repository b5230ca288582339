/*
 * Sends walkers over small navigation meshes and checks that they arrive, in good time and by ways
 * of the right length. A test builds a mesh from boxes, makes a Crowd for it, adds walkers with a
 * start and a destination, and lets simulated time pass with Advance. Arrival is read from
 * HasPath. The mesh must outlive the crowd, which keeps a reference to it.
 */
#include "Engine/Navigation/PathWalker.h"
#include "Engine/Random/Random.h"
#include "Engine/Tests/Navigation/NavigationShapes.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Two rooms, one behind the other, joined by an aisle 1.2 wide and 8 long.
std::vector<NavigationShape> RoomsWithAisle()
{
    // The boxes cover x from -6 to -0.6 and from 0.6 to 6, for z from -4 to 4. The rest of the
    // floor, up to z 15 on either side, makes the rooms.
    return {Floor(12, 30), SolidBox({-3.3f, 1, 0}, {5.4f, 2, 8}), SolidBox({3.3f, 1, 0}, {5.4f, 2, 8})};
}

struct Crowd
{
    explicit Crowd(const NavigationMesh& mesh) : Mesh(mesh) {}

    PathWalker& Add(Vector3 position, Vector3 destination)
    {
        // Each walker has its own allocation, so the reference handed out stays valid when the
        // vector grows.
        PathWalker& walker = *Walkers.emplace_back(std::make_unique<PathWalker>());
        EXPECT_TRUE(walker.Place(Mesh, position));
        walker.GoTo(destination);
        return walker;
    }

    bool HaveAllArrived() const
    {
        // A walker that can only get near its goal keeps its partial path and counts as not
        // arrived. Without walkers the answer is true.
        return std::ranges::none_of(Walkers, [](const auto& walker) { return walker->HasPath(); });
    }

    void Advance(float seconds)
    {
        std::vector<PathWalker*> walkers;
        for (const auto& walker : Walkers)
        {
            walkers.push_back(walker.get());
        }
        // Stops early once everybody has arrived, and takes no step at all if that is so from the
        // start.
        for (float time = 0; time < seconds && !HaveAllArrived(); time += StepSeconds)
        {
            PathWalker::Step(walkers, StepSeconds);
        }
    }

    const NavigationMesh& Mesh;
    float StepSeconds = 0.02f;
    std::vector<std::unique_ptr<PathWalker>> Walkers;
};

// Seats stand in rows of five, in the room ahead (side 1) and in the room behind (side -1).
Vector3 Seat(int index, float side)
{
    // The last division is one of whole numbers: seat 7 is at x -4 + 2 * 2 = 0, in the second row,
    // 6 + 1.2 = 7.2 away from the middle.
    return {-4.0f + 2 * (index % 5), 0, side * (6 + 1.2f * (index / 5))};
}

constexpr Vector3 TileCorner{-3.45f, 0, 3.75f}; // four tiles meet here
}

TEST(PathWalker, ThirtyGuestsReachTheirSeatsThroughANarrowAisle)
{
    NavigationMesh mesh;
    mesh.Build(RoomsWithAisle());
    Crowd crowd(mesh);
    for (int i = 0; i < 30; ++i)
    {
        crowd.Add({0, 0, -12}, Seat(i, 1)).StoppingDistance = 0.05f * (i % 3);
        crowd.Advance(0.5f);
    }
    crowd.Advance(60);
    ASSERT_TRUE(crowd.HaveAllArrived());
    for (int i = 0; i < 30; ++i)
    {
        const PathWalker& guest = *crowd.Walkers[i];
        EXPECT_LE(glm::distance(guest.Position(), Seat(i, 1)), guest.StoppingDistance + 1e-3f) << i;
        EXPECT_LE(guest.RemainingDistance(), guest.StoppingDistance);
    }
}

TEST(PathWalker, TwoCrowdsMeetInANarrowAisleAndAllGetThrough)
{
    NavigationMesh mesh;
    mesh.Build(RoomsWithAisle());
    Crowd crowd(mesh);
    for (int i = 0; i < 15; ++i)
    {
        crowd.Add(Seat(i, -1), Seat(i, 1));
        crowd.Add(Seat(i, 1), Seat(i, -1));
    }
    crowd.Add({0, 0, 0}, {0, 0, 0}); // stands in the middle of the aisle
    crowd.Advance(60);
    EXPECT_TRUE(crowd.HaveAllArrived());
}

TEST(PathWalker, GetsRoundACornerThatIsLessThanAStepAway)
{
    NavigationMesh mesh;
    mesh.Build(std::vector{Floor(12, 12), SolidBox({-2.5f, 1, -1.5f}, {1, 2, 1.5f})});
    Crowd crowd(mesh);
    crowd.Add({-3.4288f, 0, -0.6f}, {-2, 0, -3}); // a walker used to get stuck there
    crowd.Advance(10);
    EXPECT_TRUE(crowd.HaveAllArrived());
}

TEST(PathWalker, GetsAwayFromWhereFourTilesMeet)
{
    NavigationMesh mesh;
    mesh.Build(std::vector{Floor(12, 12), SolidBox({-2, 1, 2.5f}, {1, 2, 2})});
    Crowd crowd(mesh);
    // The straight way at z 3.75 passes only 0.25 from the box, which ends at z 3.5. Walkers keep
    // 0.3 away, so this one has to bend its way.
    crowd.Add(TileCorner, WithX(TileCorner, 0));
    crowd.Advance(10);
    EXPECT_TRUE(crowd.HaveAllArrived());
}

TEST(PathWalker, ArrivesOnTheBorderOfTwoTilesAlsoInLongSteps)
{
    NavigationMesh mesh;
    mesh.Build(std::vector{Floor(12, 12)});
    for (const float stepSeconds : {0.02f, 0.2f})
    {
        Crowd crowd(mesh);
        crowd.StepSeconds = stepSeconds;
        crowd.Add({-2, 0, 0.5f}, WithZ(TileCorner, -4));
        crowd.Advance(10);
        EXPECT_TRUE(crowd.HaveAllArrived()) << stepSeconds;
    }
}

TEST(PathWalker, WalksTheLengthOfItsPathAtItsSpeed)
{
    NavigationMesh mesh;
    mesh.Build(std::vector{Floor(20, 20)});
    Crowd crowd(mesh);
    PathWalker& walker = crowd.Add({-5, 0, 0}, {5, 0, 0});
    EXPECT_NEAR(walker.RemainingDistance(), 10, 1e-3) << "planned at once";

    walker.Speed = 2;
    crowd.Advance(2);
    EXPECT_NEAR(walker.RemainingDistance(), 6, 0.05f);
    EXPECT_NEAR(walker.Velocity().x, 2, 0.01f);
    walker.Speed = 0;
    crowd.Advance(2);
    EXPECT_NEAR(walker.RemainingDistance(), 6, 0.05f);
    EXPECT_EQ(walker.Velocity(), Vector3(0));

    // The floor ends at x 10. A failed Place drops the path but still takes over the position.
    EXPECT_FALSE(walker.Place(mesh, {30, 0, 0}));
    EXPECT_FALSE(walker.HasPath());
    crowd.Advance(1);
    EXPECT_EQ(walker.Position(), Vector3(30, 0, 0));
}

TEST(PathWalker, PlansAnewAfterEveryBuildAndWaitsAtAClosedDoor)
{
    const NavigationShape floor = Floor(20, 20);
    const std::vector wallWithGap{floor, SolidBox({-2, 1, 0}, {16, 2, 0.5f})};
    const std::vector closedWall{floor, SolidBox({0, 1, 0}, {20, 2, 0.5f})};
    const Vector3 goal{-5, 0, 5};
    NavigationMesh mesh;
    mesh.Build(std::vector{floor});
    Crowd crowd(mesh);
    PathWalker& walker = crowd.Add({-5, 0, -5}, goal);
    crowd.Advance(0.5f);

    mesh.Build(wallWithGap);
    crowd.Advance(0.1f);
    // From x -5 to the gap, which starts at x 6, and back it is at least 2 * 11 = 22, while the
    // straight way was 10. GoTo is not called again after the build.
    EXPECT_GT(walker.RemainingDistance(), 20);

    mesh.Build(closedWall);
    crowd.Advance(10);
    EXPECT_TRUE(walker.HasPath() && walker.IsPathPartial());
    EXPECT_EQ(walker.RemainingDistance(), 0);
    // The wall reaches to z -0.25. With a clearance of 0.3 the walker stops at z -0.55, about 5.55
    // from the goal.
    EXPECT_NEAR(glm::distance(walker.Position(), goal), 5.6f, 0.5f) << "the reachable point next to the goal";

    for (int i = 0; i < 30; ++i) // builds under way cost no time
    {
        mesh.Build(wallWithGap);
        crowd.Advance(0.3f);
    }
    EXPECT_FALSE(walker.HasPath());
    EXPECT_LT(glm::distance(walker.Position(), goal), 1e-3f);
}

TEST(PathWalker, WaysAcrossAWideFloorBendOnlyAtObstacles)
{
    NavigationMesh mesh;
    mesh.Build(std::vector{Floor(60, 60), SolidBox({0, 1, 25}, {1, 2, 10})});
    Crowd crowd(mesh);
    for (float yaw = 0; yaw < 360; yaw += 7)
    {
        const Vector3 from = DirectionOfYaw(yaw) * 18.0f;
        const Vector3 to = DirectionOfYaw(yaw * 3 + 100) * 17.0f;
        EXPECT_NEAR(crowd.Add(from, to).RemainingDistance(), glm::distance(from, to), 0.01f) << yaw;
    }
    // Walkers stay 0.3 away from the corners.
    const float roundTheWall = 2 * glm::distance(Vector2(25, 28), Vector2(0.8f, 19.7f)) + 1.6f;
    // The wall reaches the edge of the floor, so the way leads round its other end: in to (-0.8,
    // 19.7), 1.6 across, and out again, about 52.8 against 50 straight.
    EXPECT_NEAR(crowd.Add({-25, 0, 28}, {25, 0, 28}).RemainingDistance(), roundTheWall, 0.4f);
}

TEST(PathWalker, InClutteredHallsEverybodyArrivesInGoodTime)
{
    for (const int seed : {31, 41, 63, 174}) // halls in which somebody used to get stuck
    {
        Random random(seed);
        const auto anywhere = [&] { return Vector3{random.Float(-11, 11), 0, random.Float(-11, 11)}; };
        std::vector shapes{Floor(24, 24)};
        for (int i = 0; i < 30; ++i)
        {
            // Place and angle are drawn in separate statements, since the order in which arguments
            // are evaluated is not fixed, and another order of draws would make another hall.
            const Vector3 place = anywhere();
            shapes.push_back(SolidBox(place, {1, 4, 2}, FromEuler(0, random.Float(0, 180), 0)));
            shapes.back().IsWalkable = false;
        }
        NavigationMesh mesh;
        mesh.Build(shapes);
        Crowd crowd(mesh);
        float longest = 0;
        while (crowd.Walkers.size() < 40)
        {
            const Vector3 from = anywhere();
            const Vector3 to = anywhere();
            // Pairs without a complete path are drawn again, because such a walker would keep its
            // path and the crowd would not count as arrived.
            if (mesh.HasCompletePath(from, to))
            {
                longest = std::max(longest, crowd.Add(from, to).RemainingDistance());
            }
        }
        // Allows the time for the longest way plus 30 percent: for 20 at a speed of 2, that would
        // be 13 seconds.
        crowd.Advance(1.3f * longest / PathWalker().Speed);
        EXPECT_TRUE(crowd.HaveAllArrived()) << "seed " << seed;
    }
}
}
