#pragma once

#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::ZuzadAdide
{
class CellGrid;

// The blocks and features of a grid, in the form of the level files.
struct LevelData
{
    // Indices in the grid's `BlockTypes()` and `FeatureBlocks()`. 0 means none.
    struct CellData
    {
        int blockIndex = 0;
        int featureIndex = 0;

        void Fields(FieldVisitor& visit);
        bool operator==(const CellData&) const = default;
    };

    LevelData() = default;
    explicit LevelData(const CellGrid& grid);

    std::vector<CellData> gridData; // row by row
    IntVector2 gridSize{0};

    void Fields(FieldVisitor& visit);
    bool operator==(const LevelData&) const = default;
};
}
