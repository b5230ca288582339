/*
 * Tests how levels are searched, made, stored and read. The path search is checked by itself, then
 * the generator, whose grids are chained so that one starts in the column where the one before
 * ended, and then the files. A level counts as solvable if a locomotive that enters the grid finds
 * the exit. Tests that write level files do so in a temporary folder, apart from the shipped
 * levels.
 */
#include "Engine/Testing/TemporaryFolder.h"
#include "ZuzadAdide/Scripts/Levels/LevelGenerator.h"
#include "ZuzadAdide/Scripts/Levels/Pathfinder.h"
#include "ZuzadAdide/Scripts/Levels/SaveSystem.h"
#include "ZuzadAdide/Tests/GridTest.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
namespace
{
// Every shipped level, the station too, begins and ends in this column, so that any of them can follow another.
constexpr int CommonColumn = 3;
}

// The way is compared step by step, so a change in how ties are broken shows up. In the long case
// 11 steps are found where 9 would do: RRRUURUUL.
TEST_F(GridTest, OfSeveralWaysTheSameOneIsAlwaysFound)
{
    const struct
    {
        const char* Name;
        std::vector<std::string> Rows;
        IntVector2 Start;
        IntVector2 Target;
        std::string Way; // up, right, down, left
    } cases[] = {
        {"already there", {"..."}, {1, 0}, {1, 0}, ""},
        {"straight", {".", ".", "."}, {0, 0}, {0, 2}, "UU"},
        {"many ways", {"...", "...", "..."}, {0, 0}, {2, 2}, "URUR"},
        // There is a shorter way, but the search goes on from what it found first.
        {"a long way", {"..#..", "...#.", ".#...", "..#..", "....#"}, {0, 0}, {3, 4}, "UUURRDRRUUL"},
        {"out of reach, up to the nearest cell", {"...", "###", "..."}, {0, 0}, {2, 2}, "RR"},
        {"walled in", {"...", "##.", ".#."}, {0, 0}, {2, 2}, ""},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        CellGrid& grid = MakeGrid(c.Rows);
        std::string way;
        IntVector2 last = c.Start;
        // Asking for incomplete paths gives a result to dereference even in the two cases that do
        // not reach the target.
        const std::vector<Cell*> path =
            *FindPath(*grid.GetCell(c.Start), *grid.GetCell(c.Target), /*returnIfNotComplete=*/true);
        for (const Cell* cell : path)
        {
            // The path leaves out the start, so `last` begins there. `exchange` hands over the old
            // place and stores the new one. A step changes one coordinate by one, so the order of
            // the tests below does not matter.
            const IntVector2 step = cell->Coordinates() - std::exchange(last, cell->Coordinates());
            way += step.y > 0 ? 'U' : step.x > 0 ? 'R' : step.y < 0 ? 'D' : 'L';
        }
        EXPECT_EQ(way, c.Way);
    }
}

TEST_F(GridTest, GeneratedLevelsCanBeSolved)
{
    int stops = 0;
    constexpr int count = 200;
    CellGrid* previous = nullptr;
    for (int i = 0; i < count; ++i)
    {
        SCOPED_TRACE(i);
        const bool isStationNext = i % 3 == 0;
        CellGrid& grid = MakeGrid();
        LevelGenerator(grid, previous, isStationNext).GenerateLevel();

        EXPECT_TRUE(IsTrackClosed(grid)) << Draw(grid);
        EXPECT_EQ(grid.StartCell()->Coordinates().y, 0);
        EXPECT_EQ(grid.EndCell()->Coordinates().y, grid.GridSize().y - 1);
        if (previous)
        {
            EXPECT_EQ(grid.StartCell()->Coordinates().x, previous->EndCell()->Coordinates().x);
            // Destroyed only now, because the generator and the comparison above still needed the
            // end of that grid.
            Destroy(previous->GetNode());
        }
        if (isStationNext)
        {
            EXPECT_EQ(grid.EndCell()->Coordinates().x, CommonColumn);
        }
        constexpr int passangerStop = 3; // in `FeatureBlocks()`
        // Adds 1 for a level with exactly one stop; none or several add 0. At least 181 of the 200
        // levels have to count.
        stops += std::ranges::count(grid.Level().gridData, passangerStop, &LevelData::CellData::featureIndex) == 1;
        previous = &grid;
        Game.RunFrame();
    }
    EXPECT_GT(stops, count * 9 / 10) << "only a track with few straight pieces has no passengers";
}

TEST_F(GridTest, WhereNoLevelCanBeMadeThereIsAnotherOne)
{
    std::vector<std::string> log;
    const auto logged = Game.Logged.Subscribe([&](const LogEntry& entry) { log.push_back(entry.Text); });
    CellGrid& grid = MakeGrid();
    // The generator clears a way with plain blocks. No track can lead over them once they are as fixed as obstacles.
    const_cast<Block&>(*grid.BlockTypes()[CellGrid::PlainBlock].block).Fix();
    LevelGenerator(grid, /*previous=*/nullptr, /*isStationNext=*/false).GenerateLevel();
    EXPECT_EQ(log, std::vector<std::string>{"Could not make level"});
    // The grid has to hold the shipped fallback level in full, not a half-made one.
    EXPECT_EQ(grid.Level(), SaveSystem::LoadLevel("dummy"));
}

TEST_F(GridTest, ShippedLevelsAreWholeAndClosed)
{
    const std::vector<std::string> names = SaveSystem::LevelFiles().List();
    EXPECT_EQ(names.size(), 20 + 3u) << "the levels, the intro, the station, and the one for failed attempts";
    constexpr int lastRow = 8;
    for (const std::string& name : names)
    {
        SCOPED_TRACE(name);
        CellGrid& grid = MakeGrid();
        // The level is named without the file's ending. ASSERT leaves the test on failure, since
        // the checks below need a loaded grid.
        ASSERT_TRUE(grid.LoadLevel(name.substr(0, name.find('.'))));
        EXPECT_EQ(std::ranges::count(grid.Level().gridData, EntryMark, &LevelData::CellData::featureIndex), 1);
        EXPECT_EQ(std::ranges::count(grid.Level().gridData, ExitMark, &LevelData::CellData::featureIndex), 1);
        EXPECT_EQ(grid.StartCell()->Coordinates(), IntVector2(CommonColumn, 0));
        EXPECT_EQ(grid.StartCell()->GetBlock()->EntryDirection(), CellDirection::Down);
        EXPECT_EQ(grid.EndCell()->Coordinates(), IntVector2(CommonColumn, lastRow));
        EXPECT_TRUE(IsTrackClosed(grid));
    }
}

TEST_F(GridTest, ALevelComesBackAsItWasSaved)
{
    const TemporaryFolder folder;
    const Files files(folder.Path());
    CellGrid& grid = MakeGrid({"..", "#|", ".-"});
    PutFeature(grid, {1, 0}, EntryMark);
    SaveSystem::SaveLevel(grid, files);
    // The text itself is compared, so a change of format that saving and loading share is noticed
    // too. Cells go row by row from the bottom: ".-" comes first, as 7 and 2.
    EXPECT_EQ(files.Read("default.json"),
              R"({"gridData":[{"blockIndex":7,"featureIndex":0},{"blockIndex":2,"featureIndex":1},)"
              R"({"blockIndex":8,"featureIndex":0},{"blockIndex":1,"featureIndex":0},)"
              R"({"blockIndex":7,"featureIndex":0},{"blockIndex":7,"featureIndex":0}],"gridSize":{"x":2,"y":3}})");
    EXPECT_EQ(SaveSystem::LoadLevel("default", files), LevelData(grid));
}

// A wrong size can fit the data by accident: -1 times -1 is 1, the one cell given, and 65536 times
// 65536 is 0 in 32 bits, like the empty list. Both have to be refused.
TEST_F(GridTest, DamagedLevelsAreNamedAndChangeNothing)
{
    const TemporaryFolder folder;
    Files files(folder.Path());
    const std::pair<const char*, const char*> texts[] = {
        {"cut", R"({"gridData":[{"blockIn)"},
        {"short", R"({"gridData":[{"blockIndex":7}],"gridSize":{"x":1,"y":2}})"},
        {"negative", R"({"gridData":[{"blockIndex":7}],"gridSize":{"x":-1,"y":-1}})"},
        {"huge", R"({"gridData":[],"gridSize":{"x":65536,"y":65536}})"},
        {"missing", nullptr},
        {"../outside", nullptr},
    };
    std::string error;
    const auto logged = Game.Logged.Subscribe([&](const LogEntry& entry) { error = entry.Text; });
    for (const auto& [name, text] : texts)
    {
        SCOPED_TRACE(name);
        if (text)
        {
            files.Write(std::string(name) + ".json", text);
        }
        error.clear();
        EXPECT_EQ(SaveSystem::LoadLevel(name, files), std::nullopt);
        EXPECT_NE(error.find(name), std::string::npos) << error;
    }

    CellGrid& grid = MakeGrid({"|-"});
    for (const LevelData::CellData cell : {LevelData::CellData{99, 0}, {-1, 0}, {0, 99}, {0, -1}})
    {
        LevelData level;
        level.gridSize = {1, 1};
        level.gridData = {cell};
        // The level is 1 x 1 and the grid 2 x 1, so a resize ahead of the check of the indices
        // would show as well.
        EXPECT_FALSE(grid.CreateBlocksFromData(level));
        EXPECT_EQ(Draw(grid), "|-\n");
    }
}
}
