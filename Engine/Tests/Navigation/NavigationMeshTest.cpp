/*
 * Builds meshes directly from shapes, without an engine, and asks them for nearest points and
 * complete paths. Every build is given the whole world and replaces the last one, but only tiles
 * touched by a change are built again. Two of the tests watch over this work, one by the processor
 * time and one by the number of tiles.
 */
#include "Engine/Navigation/NavigationMesh.h"
#include "Engine/Testing/ProcessorTime.h"
#include "Engine/Tests/Navigation/NavigationShapes.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
TEST(NavigationMesh, FindsTheFloorAtItsExactHeight)
{
    NavigationMesh mesh;
    EXPECT_FALSE(mesh.NearestPoint({0, 0, 0}, 100)) << "before the first build";

    // A ramp leads from the floor to a platform 3 units higher.
    const float slope = 30;
    // A negative turn about x lifts the far end. The ramp is 6 long, so it climbs 6 * sin(30) = 3,
    // and it ends at z = 3 * cos(30), about 2.6, just over the platform's edge at 2.5.
    const Quaternion tilt = FromEuler(-slope, 0, 0);
    mesh.Build(
        std::vector{Floor(20, 20), SolidBox({0, 1.5f, 0}, {4, 0.01f, 6}, tilt), SolidBox({0, 2.5f, 5.0f}, {4, 1, 5})});

    const struct
    {
        const char* Name;
        Vector3 Point;
        std::optional<Vector3> Expected;
    } cases[] = {
        {"on the floor", {-6, 0.1f, 3}, Vector3{-6, 0, 3}},
        {"above it", {-6, 0.9f, 3}, Vector3{-6, 0, 3}},
        {"too far above it", {-6, 1.5f, 3}, std::nullopt},
        {"half way up the ramp", {0, 1.5f, 0}, Vector3{0, 1.5f, 0}},
        {"on the platform", {1, 3.2f, 5}, Vector3{1, 3, 5}},
        {"beside the world", {-11.5f, 0, 0}, std::nullopt},
        {"nowhere", {NAN, 0, 0}, std::nullopt},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // Looks no further than 1 unit: the floor is found from 0.9 above it but not from 1.5, nor
        // from 1.5 beside its edge at x = -10.
        const std::optional<Vector3> found = mesh.NearestPoint(c.Point, 1);
        ASSERT_EQ(found.has_value(), c.Expected.has_value());
        // The assertion before it ends the test unless both are set or both are empty, so Expected
        // has a value whenever found has.
        EXPECT_LT(found ? glm::distance(*found, *c.Expected) : 0, 0.02f);
    }
    EXPECT_TRUE(mesh.HasCompletePath({-6, 0, -6}, {0, 3, 6}));
}

TEST(NavigationMesh, SolidsHaveNoFloorInside)
{
    NavigationMesh mesh;
    const NavigationShape hall = SolidBox({0, 2, 0}, {6, 4, 6});
    mesh.Build(std::vector{hall, Floor(20, 20)});
    const std::optional<Vector3> nearest = mesh.NearestPoint({0, 0, 2.5f}, 2);
    ASSERT_TRUE(nearest);
    // The hall ends at z = 3, and the mesh keeps some distance from its walls, so the nearest
    // floor is outside and a little beyond.
    EXPECT_GT(nearest->z, 3.2f);
    EXPECT_TRUE(mesh.NearestPoint({0, 4, 0}, 0.5f)) << "its roof can be walked on";

    NavigationShape blocker = hall;
    // The shape still blocks the floor under it, but its roof no longer counts as ground.
    blocker.IsWalkable = false;
    mesh.Build(std::vector{blocker, Floor(20, 20)});
    EXPECT_FALSE(mesh.NearestPoint({0, 4, 0}, 0.5f));

    mesh.Build(std::vector{SolidBox({0, 0.4f, 0}, {1.5f, 0.8f, 1}), Floor(20, 20)});
    EXPECT_LT(mesh.NearestPoint({0, 0.8f, 0}, 2)->y, 0.01f) << "a table top is no island to stand on";
}

TEST(NavigationMesh, AWallAcrossTheFloorDividesItUntilTheNextBuild)
{
    NavigationMesh mesh;
    const NavigationShape floor = Floor(20, 20);
    mesh.Build(std::vector{floor});
    EXPECT_TRUE(mesh.HasCompletePath({0, 0, -5}, {0, 0, 5}));

    const NavigationShape wall = SolidBox({0, 1, 0}, {20, 2, 0.5f});
    mesh.Build(std::vector{floor, wall});
    EXPECT_FALSE(mesh.HasCompletePath({0, 0, -5}, {0, 0, 5}));

    // Covers x from -10 to 8 and leaves 2 units open at the right.
    const NavigationShape wallWithGap = SolidBox({-1, 1, 0}, {18, 2, 0.5f});
    mesh.Build(std::vector{floor, wallWithGap});
    EXPECT_TRUE(mesh.HasCompletePath({0, 0, -5}, {0, 0, 5}));

    // No shapes means no floor; the mesh must not keep what it had.
    mesh.Build({});
    EXPECT_FALSE(mesh.HasCompletePath({0, 0, -5}, {0, 0, 5}));
}

TEST(NavigationMesh, AHallWithTwoHundredBoxesIsBuiltInLessThanAHundredMilliseconds)
{
    std::vector shapes{Floor(40, 40)};
    for (int i = 0; i < 200; ++i)
    {
        // Sixteen boxes to a row, by integer division: x runs from -18 to 18, and the thirteenth
        // row lies at z = -18 + 2.9 * 12 = 16.8.
        const Vector3 center{-18 + 2.4f * (i % 16), 0.75f, -18 + 2.9f * (i / 16)};
        shapes.push_back(SolidBox(center, {1, 1.5f, 1.2f}, FromEuler(0, 17.0f * i, 0)));
    }
    // Each run begins with a new mesh, because one that was built before would skip the tiles that
    // have not changed.
    EXPECT_LT(MeasureMilliseconds(/*runs=*/5, [&] { NavigationMesh().Build(shapes); }), 100);
    NavigationMesh mesh;
    mesh.Build(shapes);
    EXPECT_TRUE(mesh.HasCompletePath({-19, 0, -19}, {19, 0, 19}));
}

TEST(NavigationMesh, ASmallChangeIsBuiltOnlyWhereItIsAndSmallIslandsAreLeftOutEverywhere)
{
    // The empty shape at the end holds the place of the table that the loop moves about.
    std::vector shapes{Floor(30, 30), NavigationShape()};
    NavigationMesh mesh;
    mesh.Build(shapes);
    Vector3 before(-14, 0, 14);
    for (float place = -6; place < 6; place += 0.7f) // across the borders of tiles
    {
        SCOPED_TRACE(place);
        const Vector3 here(place, 0, place);
        shapes.back() = SolidBox(here + Vector3(0, 0.4f, 0), {1.5f, 0.8f, 1});
        mesh.Build(shapes);
        // A moved table changes the tiles it leaves as well as those it enters.
        EXPECT_LE(mesh.BuiltTileCount(), 4);
        EXPECT_FALSE(mesh.NearestPoint(here, 0.5f)) << "the table is in the way";
        EXPECT_FALSE(mesh.NearestPoint(WithY(here, 0.8f), 0.5f)) << "its top is no floor";
        // Checks the point stored in the pass before and stores one for the next, 0.8 back in x
        // and z. The next table stands 0.7 further on, 1.5 from that point on both axes, so the
        // floor there must be free again. The first pass checks a far corner.
        EXPECT_TRUE(mesh.NearestPoint(std::exchange(before, here - Vector3(0.8f, 0, 0.8f)), 0.05f))
            << "the floor comes back where earlier tables stood";
        EXPECT_TRUE(mesh.HasCompletePath({-14, 0, -14}, here + Vector3(2, 0, 0)));
    }
}
}
