/*
 * Tests the types that describe places and extents, mostly where rounding or a border decides the
 * result: which cell gets a point on an edge, whether a size survives far from the origin, and
 * which edges belong to a rectangle. They are plain values, so no engine is needed.
 */
#include "Engine/Math/Bounds.h"
#include "Engine/Math/Grid.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Ray.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/WorldBend.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <tuple>
#include <vector>

namespace Corvalenta
{
TEST(WorldBend, RaisesFarPoints)
{
    const WorldBend bend{.CurvedX = 2, .CurvedZ = 3, .Pivot = {1, 0, 1}};
    // Seen from the pivot, the point is 4 away in x and 10 in z. CurvedX goes with the distance in
    // z and CurvedZ with that in x, and the height of 123 plays no part.
    EXPECT_FLOAT_EQ(bend.AmountAt({5, 123, 11}), (2 * 10 * 10 + 3 * 4 * 4) / 1000.0f);
    EXPECT_EQ(WorldBend{}.AmountAt({5, 0, 11}), 0);
}

TEST(Grid, CountsCellsFromTheCornerOrTheCenter)
{
    const Grid corners{};
    const Grid centers{.Alignment = GridAlignment::Center};
    // A point that misses a border by a rounding error counts as beyond it.
    const struct
    {
        float X;
        // The point 0.5 is in the middle of a cell counted from its corner, but on the border
        // between two centered ones, where the upper cell gets it. Negative places round down, so
        // -0.1 is in cell -1.
        int FromCorner, FromCenter;
    } cases[] = {
        {0, 0, 0}, {0.4f, 0, 0}, {0.5f, 0, 1}, {1.4999999f, 1, 2}, {2 - 1e-7f, 2, 2}, {-0.1f, -1, 0}, {-0.6f, -1, -1},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.X);
        EXPECT_EQ(corners.WorldToCell({c.X, 0, 0}).x, c.FromCorner);
        EXPECT_EQ(centers.WorldToCell({c.X, 0, 0}).x, c.FromCenter);
    }
    EXPECT_EQ(corners.CellCenter({1, 0, -1}), Vector3(1.5f, 0.5f, -0.5f));
    EXPECT_EQ(centers.CellCenter({1, 0, -1}), Vector3(1, 0, -1));
    EXPECT_EQ(centers.CellMin({1, 0, -1}), Vector3(0.5f, -0.5f, -1.5f));

    // With these axes the cell's second number counts along the world's z and its third along y.
    // Cell {1, 2, 3} begins at x = 10 + 1 * 1, y = 20 + 3 * 4 and z = 30 + 2 * 2.
    const Grid upright{.Origin = {10, 20, 30}, .CellSize = {1, 2, 4}, .Axes = GridAxes::XZY};
    EXPECT_EQ(upright.CellMin({1, 2, 3}), Vector3(11, 32, 34));
    EXPECT_EQ(upright.WorldToCell(upright.CellCenter({-1, 2, 3})), Vector3Int(-1, 2, 3));
}

TEST(Grid, AllTurnsOfAFootprintCoverWholeCells)
{
    constexpr float cellSize = 0.125f;
    // Neither 0.3 nor -7.1 is exact in a float, so the computed corners miss the borders by
    // rounding errors.
    const Grid grid{.Origin = {0.3f, 0, -7.1f}, .CellSize = Vector3{cellSize}};
    const Vector3Int cell{37, 0, -12};
    const auto isBefore = [](Vector3Int a, Vector3Int b) { return std::tie(a.x, a.z) < std::tie(b.x, b.z); };
    for (int turn = 0; turn < 4; ++turn)
    {
        SCOPED_TRACE(turn);
        // The item is two cells long and one wide, and a quarter turn swaps the two.
        const bool isAcross = turn % 2 == 1;
        const Vector3 size = (isAcross ? Vector3{1, 0, 2} : Vector3{2, 0, 1}) * cellSize;
        const Pose item{grid.CellMin(cell) + size * 0.5f, FromEuler(0, 90.0f * static_cast<float>(turn), 0)};
        EXPECT_EQ(grid.WorldToCell(item.Position - size * 0.5f), cell);

        std::vector<Vector3Int> covered;
        for (const float end : {-0.5f, 0.5f})
        {
            // Half a cell to either side of the center is the middle of each covered cell. Half a
            // turn swaps the two, hence the sorting.
            covered.push_back(grid.WorldToCell(item.Position + item.Rotation * Vector3{end * cellSize, 0, 0}));
        }
        std::ranges::sort(covered, isBefore);
        EXPECT_EQ(covered, (std::vector{cell, cell + (isAcross ? Vector3Int{0, 0, 1} : Vector3Int{1, 0, 0})}));
    }
}

TEST(Bounds, KeepTheSizeOfACubeHoweverFarItStands)
{
    const Matrix4 matrix = glm::scale(glm::translate(Matrix4{1}, {1000.3f, 0, -777.7f}), Vector3{1.7f});
    const Bounds cube = Bounds{{}, Vector3{0.5f}}.Transformed(matrix);
    // Compared exactly: a size taken from corners near 1000 would carry their rounding errors.
    EXPECT_EQ(cube.Size(), Vector3{1.7f});
    EXPECT_EQ(cube.ClosestPoint({2000, 0.1f, -777.7f}), Vector3(cube.Max().x, 0.1f, -777.7f));
    // Bounds hold a center and half a size, so 0 to 2 joined with 4 to 6 is 0 to 6, or 3 around 3.
    EXPECT_EQ((Bounds{{1, 0, 0}, Vector3{1}}.Joined({{5, 0, 0}, Vector3{1}})), (Bounds{{3, 0, 0}, {3, 1, 1}}));
}

TEST(Plane, IsHitAlongTheRayOrBehindItsOrigin)
{
    // Given by a point at height 1, facing up by default. The ray sinks 0.6 per unit, so from
    // height 4 it takes 3 / 0.6 = 5, and from -2 the plane is 5 behind it.
    const Plane floor{{0, 1, 0}};
    const Vector3 down = Normalized(Vector3{0, -3, 4});
    EXPECT_FLOAT_EQ(*floor.Hit({{0, 4, 0}, down}), 5);
    EXPECT_FLOAT_EQ(*floor.Hit({{0, -2, 0}, down}), -5);
    EXPECT_EQ(floor.Hit({{0, 4, 0}, Axis::Forward}), std::nullopt);
}

TEST(Rect, LeavesItsUpperEdgesToTheNeighbour)
{
    // A corner and a size, so it spans 100 to 400 and 200 to 300.
    const Rect rect{{100, 200}, {300, 100}};
    EXPECT_TRUE(rect.Contains({100, 200}) && rect.Contains({399, 299}));
    EXPECT_FALSE(rect.Contains({400, 250}) || rect.Contains({250, 300}));
}
}
