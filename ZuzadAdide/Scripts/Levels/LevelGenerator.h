#pragma once

#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Cell;
class CellGrid;

// Fills a grid with a level of its own: plain blocks and obstacles, a closed track between them, a passenger stop.
class LevelGenerator
{
public:
    // The train comes from `previous`, if there is one. The way to a station leaves where stations begin.
    LevelGenerator(CellGrid& grid, const CellGrid* previous, bool isStationNext)
        : _grid(grid), _previous(previous), _isStationNext(isStationNext)
    {
    }

    // Takes the level "dummy" where ten attempts fail.
    void GenerateLevel();

private:
    bool TryToGenerate();
    void CreateBlocksAlt();
    void CreateWallRow(int y);
    void CreateStartEndBlocks();
    // False: there is no way from the entry to the exit, and opening cells did not help.
    bool GenerateTrack();
    void ClearTrack();
    // Opens cells around the one where a way ends. False once all means are used up there.
    bool OpenWayFrom(const Cell& bestCell);
    void CreateTrackBlocks();
    void CreateConnectingTrackBlock(Cell& cell, CellDirection entry, CellDirection exit);
    void CreatePassangers();
    void PutBlock(Cell* cell, int blockIndex);

    CellGrid& _grid;
    const CellGrid* _previous;
    bool _isStationNext;

    std::vector<Cell*> _trackPath; // entry cell first
    const Cell* _lastBestCell = nullptr;
    int _replaceAttemp = 0; // how often in a row the way has ended there
};
}
