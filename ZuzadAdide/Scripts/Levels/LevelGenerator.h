#pragma once

#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Cell;
class CellGrid;

// Fills a grid with a random level: plain blocks and obstacles, a closed track between them, and a passenger stop.
class LevelGenerator
{
public:
    // `previous` is the grid from which the train comes, or null. With `isStationNext` the track ends in the column
    // where stations begin.
    LevelGenerator(CellGrid& grid, const CellGrid* previous, bool isStationNext)
        : _grid(grid), _previous(previous), _isStationNext(isStationNext)
    {
    }

    // If ten attempts fail, loads the level "dummy", or keeps the last attempt if that level cannot be read.
    void GenerateLevel();

private:
    bool TryToGenerate();
    void CreateBlocksAlt();
    void CreateWallRow(int y);
    void CreateStartEndBlocks();
    // Returns false if there is no way from the entry to the exit, even after obstacles have been removed.
    bool GenerateTrack();
    void ClearTrack();
    // Removes obstacles around `bestCell`, where the way has ended. Each call for the same cell tries another place.
    // Returns false when all have been tried.
    bool OpenWayFrom(const Cell& bestCell);
    void CreateTrackBlocks();
    void CreateConnectingTrackBlock(Cell& cell, CellDirection entry, CellDirection exit);
    void CreatePassangers();
    void PutBlock(Cell* cell, int blockIndex);

    CellGrid& _grid;
    const CellGrid* _previous;
    bool _isStationNext;

    std::vector<Cell*> _trackPath; // from the entry to the exit
    const Cell* _lastBestCell = nullptr;
    int _replaceAttemp = 0; // how often in a row the way has ended at `_lastBestCell`
};
}
