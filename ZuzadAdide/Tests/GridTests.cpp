#include "ZuzadAdide/Tests/GridTest.h"

#include <set>

namespace Corvalenta::ZuzadAdide
{
TEST_F(GridTest, PointsOfTheWorldBelongToTheNearestCell)
{
    const struct
    {
        IntVector2 Size;
        Vector3 Point;
        std::optional<IntVector2> Cell;
    } cases[] = {
        {{9, 9}, {0, 0, 0}, IntVector2{4, 4}},
        {{9, 9}, {-4.4f, 3, 4.4f}, IntVector2{0, 8}},
        {{9, 9}, {-4.6f, 0, 0}, std::nullopt},
        {{9, 9}, {0, 0, 4.6f}, std::nullopt},
        {{20, 20}, {-9.5f, 0, -9.5f}, IntVector2{0, 0}},
        {{20, 20}, {9.4f, 0, 0.5f}, IntVector2{19, 10}},
        // Halfway between two cells it is the even one.
        {{9, 9}, {0.5f, 0, 1.5f}, IntVector2{4, 6}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} x {}: {}, {}", c.Size.x, c.Size.y, c.Point.x, c.Point.z));
        CellGrid& grid = MakeGrid();
        grid.SetGridSize(c.Size);
        grid.CreateGrid();
        const Vector3 place{3, 0, 70};
        grid.GetNode().SetPosition(place);
        const Cell* cell = grid.CellFromWorldPoint(place + c.Point);
        EXPECT_EQ(cell ? std::optional(cell->Coordinates()) : std::nullopt, c.Cell);
    }
}

TEST_F(GridTest, OnlyLoosePiecesAwayFromTheEntryAreDisplaced)
{
    std::set<std::string> results;
    for (int i = 0; i < 50; ++i)
    {
        CellGrid& grid = MakeGrid({
            "..#1",
            "1#..",
            "1.#.",
            "1.#.",
        });
        PutFeature(grid, {0, 0}, EntryMark);
        PutFeature(grid, {3, 3}, ExitMark);
        grid.DisplaceTrackPieces(1);
        results.insert(Draw(grid));
    }
    // The last of the plain blocks stays.
    EXPECT_EQ(results, (std::set<std::string>{
                           "..#1\n.#1.\n1.#.\n1.#.\n",
                           "..#1\n.#.1\n1.#.\n1.#.\n",
                           "1.#1\n.#..\n1.#.\n1.#.\n",
                       }));
}

TEST_F(GridTest, ASinglePieceIsDisplacedThereAndBack)
{
    CellGrid& grid = MakeGrid({"1.", "##", "##"});
    PutFeature(grid, {0, 0}, EntryMark);
    grid.DisplaceTrackPieces(3);
    EXPECT_EQ(Draw(grid), ".1\n##\n##\n");
    grid.DisplaceTrackPieces(1);
    EXPECT_EQ(Draw(grid), "1.\n##\n##\n");
}

TEST_F(GridTest, ATrackIsClosedWhenTheTrainFindsTheExit)
{
    const struct
    {
        const char* Name;
        std::vector<std::string> Rows;
        bool IsClosed;
    } cases[] = {
        {"straight", {"#1#", "#1#", "#1#"}, true},
        {"in bends", {"#64", "#35", "#1#"}, true},
        {"a gap", {"#1#", "#.#", "#1#"}, false},
        {"a piece across", {"#1#", "#2#", "#1#"}, false},
        {"leaves at the side", {"#32", "#1#", "#1#"}, false},
        // The piece at the exit is open at the top, but the train cannot come into it from below.
        {"an exit that is not joined", {"#5#", "#1#", "#1#"}, false},
        {"a plain block at the exit", {"#.#", "#1#", "#1#"}, false},
        // The entry leads into a circle that never meets it again.
        {"a ring", {"#1#", "34#", "65#"}, false},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        CellGrid& grid = MakeGrid(c.Rows);
        PutFeature(grid, {1, 0}, EntryMark);
        PutFeature(grid, {1, 2}, ExitMark);
        EXPECT_EQ(IsTrackClosed(grid), c.IsClosed);
    }
}
}
