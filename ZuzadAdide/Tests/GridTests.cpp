/*
 * Tests small grids drawn as text, without a run around them. Entry and exit are marked after the
 * tiles are made, and then the grid is asked for a cell, shuffled, or driven through. The first
 * string of a drawing is the top row while coordinates count from the bottom, so {0, 0} is the
 * first letter of the last string.
 */
#include "ZuzadAdide/Tests/GridTest.h"

#include <set>

namespace Corvalenta::ZuzadAdide
{
// Coordinates come from rounding: the middle of 9 tiles is 4, so -4.4 leads to -0.4 and cell 0,
// but -4.6 to -0.6, which is off the grid. With 20 tiles the middle is 9.5.
TEST_F(GridTest, PointsOfTheWorldBelongToTheNearestCell)
{
    const struct
    {
        IntVector2 Size;
        Vector3 Point; // seen from the middle of the grid
        std::optional<IntVector2> Cell;
    } cases[] = {
        {{9, 9}, {0, 0, 0}, IntVector2{4, 4}},
        {{9, 9}, {-4.4f, 3, 4.4f}, IntVector2{0, 8}},
        {{9, 9}, {-4.6f, 0, 0}, std::nullopt},
        {{9, 9}, {0, 0, 4.6f}, std::nullopt},
        {{20, 20}, {-9.5f, 0, -9.5f}, IntVector2{0, 0}},
        {{20, 20}, {9.4f, 0, 0.5f}, IntVector2{19, 10}},
        // A point halfway between two cells belongs to the one with the even coordinate.
        {{9, 9}, {0.5f, 0, 1.5f}, IntVector2{4, 6}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} x {}: {}, {}", c.Size.x, c.Size.y, c.Point.x, c.Point.z));
        CellGrid& grid = MakeGrid();
        grid.SetGridSize(c.Size);
        grid.CreateGrid();
        const Vector3 place{3, 0, 70};
        // The shift shows that the grid's own position is taken off the point.
        grid.GetNode().SetPosition(place);
        const Cell* cell = grid.CellFromWorldPoint(place + c.Point);
        EXPECT_EQ(cell ? std::optional(cell->Coordinates()) : std::nullopt, c.Cell);
    }
}

// The loose piece at {0, 2} has three goals: {2, 2}, {3, 2} and {0, 3}. Fifty random tries make it
// very likely that each turns up.
TEST_F(GridTest, OnlyLoosePiecesAwayFromTheEntryAreDisplaced)
{
    std::set<std::string> results;
    for (int i = 0; i < 50; ++i)
    {
        CellGrid& grid = MakeGrid({
            "..#|",
            "|#..",
            "|.#.",
            "|.#.",
        });
        PutFeature(grid, {0, 0}, EntryMark);
        PutFeature(grid, {3, 3}, ExitMark);
        grid.DisplaceTrackPieces(1);
        results.insert(Draw(grid));
    }
    EXPECT_EQ(results, (std::set<std::string>{
                           "..#|\n.#|.\n|.#.\n|.#.\n",
                           "..#|\n.#.|\n|.#.\n|.#.\n",
                           "|.#|\n.#..\n|.#.\n|.#.\n",
                       }))
        << "the two rows at the entry stay, and so does the last plain block";
}

TEST_F(GridTest, ASinglePieceIsDisplacedThereAndBack)
{
    // The obstacles fill the two rows at the entry, which stay as they are, and leave one goal for
    // the piece.
    CellGrid& grid = MakeGrid({"|.", "##", "##"});
    PutFeature(grid, {0, 0}, EntryMark);
    grid.DisplaceTrackPieces(3);
    EXPECT_EQ(Draw(grid), ".|\n##\n##\n");
    grid.DisplaceTrackPieces(1);
    EXPECT_EQ(Draw(grid), "|.\n##\n##\n");
}

// The bends lead right at F, up at J, left at 7 and up out of L. The ring has neither a gap nor an
// end, so the check has to notice that it comes back.
TEST_F(GridTest, ATrackIsClosedWhenTheTrainFindsTheExit)
{
    const struct
    {
        const char* Name;
        std::vector<std::string> Rows;
        bool IsClosed;
    } cases[] = {
        {"straight", {"#|#", "#|#", "#|#"}, true},
        {"in bends", {"#L7", "#FJ", "#|#"}, true},
        {"a gap", {"#|#", "#.#", "#|#"}, false},
        {"a piece across", {"#|#", "#-#", "#|#"}, false},
        {"leaves at the side", {"#F-", "#|#", "#|#"}, false},
        {"an exit that is open at the top, but not towards the track", {"#J#", "#|#", "#|#"}, false},
        {"a plain block at the exit", {"#.#", "#|#", "#|#"}, false},
        {"a ring that leads back to the entry", {"#|#", "F7#", "LJ#"}, false},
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
