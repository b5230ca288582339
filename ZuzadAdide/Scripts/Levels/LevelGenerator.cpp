#include "ZuzadAdide/Scripts/Levels/LevelGenerator.h"

#include "Engine/Engine.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Levels/Pathfinder.h"

#include <algorithm>

namespace Corvalenta::ZuzadAdide
{
using namespace CellDirections;

namespace
{
// Indices in the grid's `FeatureBlocks()`.
constexpr int EntryMark = 1;
constexpr int ExitMark = 2;
constexpr int PassangerStop = 3;

constexpr int Attempts = 10;
constexpr int StationColumn = 3; // the column of the track in stations

Random& Dice()
{
    return Engine::Current().GetRandom();
}

CellDirection SideTowards(const Cell& from, const Cell& to)
{
    const IntVector2 way = to.Coordinates() - from.Coordinates();
    return way.x > 0   ? CellDirection::Right
           : way.x < 0 ? CellDirection::Left
           : way.y > 0 ? CellDirection::Up
                       : CellDirection::Down;
}
}

void LevelGenerator::GenerateLevel()
{
    for (int i = 0; i < Attempts; ++i)
    {
        if (TryToGenerate())
        {
            CreatePassangers();
            _grid.RememberLevel();
            return;
        }
    }
    LogError("Could not make level");
    if (!_grid.LoadLevel("dummy"))
    {
        _grid.RememberLevel();
    }
}

bool LevelGenerator::TryToGenerate()
{
    constexpr int rowsOfShortGrid = 6;
    if (Dice().Chance(0.1f))
    {
        _grid.SetGridSize({_grid.GridSize().x, rowsOfShortGrid});
    }
    CreateBlocksAlt();
    if (_previous && _previous->EndCell())
    {
        _grid.SetStartCell(_grid.GetCell({_previous->EndCell()->Coordinates().x, 0}));
    }
    _lastBestCell = nullptr;
    return GenerateTrack();
}

// Fills the grid with plain blocks and obstacles, among them rows that are open at one end only. One grid in five gets
// blocks by their weights in `BlockTypes()` instead.
void LevelGenerator::CreateBlocksAlt()
{
    if (Dice().Chance(0.2f))
    {
        _grid.CreateBlocks();
        return;
    }
    _grid.CreateGrid();
    for (int y = 0; y < _grid.GridSize().y; ++y)
    {
        if (y % 2 == 0 && Dice().Chance(0.7f))
        {
            CreateWallRow(y);
            continue;
        }
        for (int x = 0; x < _grid.GridSize().x; ++x)
        {
            PutBlock(_grid.GetCell({x, y}), Dice().Chance(0.2f) ? CellGrid::Obstacle : CellGrid::PlainBlock);
        }
    }
}

// Fills a row with obstacles, except for a gap at one end.
void LevelGenerator::CreateWallRow(int y)
{
    const int last = _grid.GridSize().x - 1;
    const int gap = Dice().Chance(0.5f) ? 0 : last;
    for (int x = 0; x <= last; ++x)
    {
        PutBlock(_grid.GetCell({x, y}), x == gap ? CellGrid::PlainBlock : CellGrid::Obstacle);
    }
}

bool LevelGenerator::GenerateTrack()
{
    do
    {
        CreateStartEndBlocks();
        ClearTrack();
        Cell& start = *_grid.StartCell();
        _trackPath = *FindPath(start, *_grid.EndCell(), /*returnIfNotComplete=*/true);
        _trackPath.insert(_trackPath.begin(), &start);
        if (_trackPath.back() == _grid.EndCell())
        {
            CreateTrackBlocks();
            return true;
        }
    } while (OpenWayFrom(*_trackPath.back()));
    return false;
}

// Marks the entry and the exit, where they are not given yet. A column that is drawn is never the last one.
void LevelGenerator::CreateStartEndBlocks()
{
    const auto [columns, rows] = std::pair(_grid.GridSize().x, _grid.GridSize().y);
    if (!_grid.StartCell())
    {
        _grid.CreateBlock(*_grid.GetCell({Dice().Int(0, columns - 1), 0}), _grid.FeatureBlocks(), EntryMark);
    }
    if (!_grid.EndCell())
    {
        const int column = _isStationNext ? StationColumn : Dice().Int(0, columns - 1);
        _grid.CreateBlock(*_grid.GetCell({column, rows - 1}), _grid.FeatureBlocks(), ExitMark);
    }
}

void LevelGenerator::ClearTrack()
{
    for (const Ref<Cell>& cell : _grid.Cells())
    {
        if (cell == _grid.StartCell() || (cell->GetBlock() && cell->GetBlock()->IsTrack()))
        {
            PutBlock(cell.Get(), CellGrid::PlainBlock);
        }
    }
}

bool LevelGenerator::OpenWayFrom(const Cell& bestCell)
{
    if (std::exchange(_lastBestCell, &bestCell) != &bestCell)
    {
        _replaceAttemp = 0;
    }
    switch (++_replaceAttemp)
    {
    case 1:
        PutBlock(_grid.GetNeighbour(bestCell, CellDirection::Left), CellGrid::PlainBlock);
        return true;
    case 2:
        PutBlock(_grid.GetNeighbour(bestCell, CellDirection::Right), CellGrid::PlainBlock);
        return true;
    case 3:
        for (int x = 0; x < _grid.GridSize().x; ++x)
        {
            PutBlock(_grid.GetCell({x, bestCell.Coordinates().y}), CellGrid::PlainBlock);
        }
        return true;
    case 4:
        PutBlock(_grid.GetNeighbour(bestCell, CellDirection::Up), CellGrid::PlainBlock);
        return true;
    default:
        return false;
    }
}

// The track enters from below and leaves upwards, to the next grid.
void LevelGenerator::CreateTrackBlocks()
{
    CellDirection entry = CellDirection::Down;
    for (std::size_t i = 0; i < _trackPath.size(); ++i)
    {
        const bool isLast = i + 1 == _trackPath.size();
        const CellDirection exit = isLast ? CellDirection::Up : SideTowards(*_trackPath[i], *_trackPath[i + 1]);
        CreateConnectingTrackBlock(*_trackPath[i], entry, exit);
        entry = GetOpposite(exit);
    }
}

// Uses the first kind of block that joins both sides. If there is none, the plain block stays.
void LevelGenerator::CreateConnectingTrackBlock(Cell& cell, CellDirection entry, CellDirection exit)
{
    const auto joins = [&](const CellGrid::Spawnable& kind)
    { return kind.block && kind.block->IsTrack() && kind.block->Joins(entry, exit); };
    const auto& kinds = _grid.BlockTypes();
    const auto kind = std::ranges::find_if(kinds, joins);
    if (kind != kinds.end())
    {
        PutBlock(&cell, static_cast<int>(kind - kinds.begin()));
        cell.GetBlock()->EnterFrom(entry);
    }
}

// Puts a passenger stop on a straight piece of track that does not lead downwards, and lies neither in the first
// two rows nor in the last one. The last such piece on the way is never chosen, and a way with fewer than three gets no
// stop.
void LevelGenerator::CreatePassangers()
{
    std::vector<Cell*> candidates;
    std::ranges::copy_if(_trackPath, std::back_inserter(candidates),
                         [this](const Cell* cell)
                         {
                             const Block& block = *cell->GetBlock();
                             const int y = cell->Coordinates().y;
                             return y >= 2 && y <= _grid.GridSize().y - 2 && block.IsTrack() && block.IsStraight() &&
                                    block.EntryDirection() != CellDirection::Up;
                         });
    if (candidates.size() > 2)
    {
        const int last = static_cast<int>(candidates.size()) - 1;
        _grid.CreateBlock(*candidates[Dice().Int(0, last)], _grid.FeatureBlocks(), PassangerStop);
    }
}

void LevelGenerator::PutBlock(Cell* cell, int blockIndex)
{
    if (cell)
    {
        _grid.CreateBlock(*cell, _grid.BlockTypes(), blockIndex);
    }
}
}
