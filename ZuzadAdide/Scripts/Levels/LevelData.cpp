/*
 * Turns a grid into plain indices, one entry per cell in the order of `Cells()`, and lists the
 * fields through which levels are read and written.
 */
#include "ZuzadAdide/Scripts/Levels/LevelData.h"

#include "Engine/Fields/Fields.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

namespace Corvalenta::ZuzadAdide
{
FIELDS(LevelData::CellData, blockIndex, featureIndex)
FIELDS(LevelData, gridData, gridSize)

LevelData::LevelData(const CellGrid& grid) : gridSize(grid.GridSize())
{
    // A cell without a block or feature gives 0.
    const auto indexOf = [](const Block* block) { return block ? block->BlockTypeIndex() : 0; };
    for (const Ref<Cell>& cell : grid.Cells())
    {
        gridData.push_back({indexOf(cell->GetBlock()), indexOf(cell->GetFeature())});
    }
}
}
