/*
 * Checks the steps between cells of a grid whose odd rows are shifted, and the exact text in which
 * a level's progress is saved.
 */
#include "Engine/Testing/GameTest.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"
#include "Legacy/Scripts/Saves/LevelData.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

namespace Corvalenta::Legacy
{
namespace
{
TEST(CellDirections, LeadToTheNeighbourAndBack)
{
    for (int i = 0; i < CellDirections::Count; ++i)
    {
        const auto direction = static_cast<CellDirection>(i);
        SCOPED_TRACE(i);
        const auto back = CellDirections::GetOpposite(direction);
        // A step within the row keeps the kind of row, but a step up or down changes it.
        // `UpperRight` from row 0 is (0, 1), so the way back starts in row 1 and must be (0, -1).
        const Vector3Int there = CellDirections::ToVector3Int(direction);
        // The neighbour above or below lies in an odd row.
        const Vector3Int andBack =
            there.y == 0 ? CellDirections::ToVector3Int(back) : CellDirections::ToOddVector3Int(back);
        EXPECT_EQ(there + andBack, Vector3Int(0));
        EXPECT_EQ(CellDirections::GetNextCounterclockwise(CellDirections::GetNextClockwise(direction)), direction);
    }
    EXPECT_EQ(CellDirections::ToVector3Int(CellDirection::UpperRight), Vector3Int(0, 1, 0));
    // From an odd row the same direction goes one cell further in x, because those rows are
    // shifted.
    EXPECT_EQ(CellDirections::ToOddVector3Int(CellDirection::UpperRight), Vector3Int(1, 1, 0));
}

TEST(LevelProgress, ComesBackAsItWasSaved)
{
    GameTest game{"Empty"};
    // Progress that was never saved gives an empty result, not an error.
    EXPECT_FALSE(SaveSystem::LoadLevelProgress("Island"));
    const LevelData level{{{{1, 2, 0}}, {{0, -3, 0}}}};
    SaveSystem::Save("Island", level);
    // The text is compared as a whole, so another order of members or an added one fails here.
    EXPECT_EQ(game.SavedFiles().at("Island.json"),
              R"({"gridData":[{"coordinates":{"x":1,"y":2,"z":0}},{"coordinates":{"x":0,"y":-3,"z":0}}]})");
    EXPECT_EQ(SaveSystem::LoadLevelProgress("Island")->gridData, level.gridData);
}
}
}
