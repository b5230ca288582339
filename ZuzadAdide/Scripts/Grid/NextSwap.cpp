#include "ZuzadAdide/Scripts/Grid/NextSwap.h"

#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

namespace Corvalenta::ZuzadAdide
{
namespace
{
// The block that was on `cell` when the level was made, or null.
const Block* WantedBlock(const Cell& cell)
{
    const CellGrid& grid = cell.GetGrid();
    const int number = cell.Coordinates().x + cell.Coordinates().y * grid.GridSize().x;
    const Template<Block>& kind = grid.BlockTypes()[grid.Level().gridData[number].blockIndex].block;
    return kind ? &*kind : nullptr;
}

bool IsSameTrack(const Block* a, const Block* b)
{
    return a && a->IsTrack() && b && b->IsTrack() && a->Joins(b->EntryDirection(), b->ExitDirection());
}

// Finds a movable block like `wanted` on a cell that does not need such a block itself.
Cell* FindPiece(const CellGrid& grid, const Block* wanted)
{
    for (const Ref<Cell>& cell : grid.Cells())
    {
        const Block* block = cell->GetBlock();
        if (IsSameTrack(block, wanted) && !block->IsFixed() && !IsSameTrack(WantedBlock(*cell), wanted))
        {
            return cell.Get();
        }
    }
    return nullptr;
}
}

std::optional<Swap> FindNextSwap(const CellGrid& grid)
{
    CellDirection entry = CellDirection::Down; // the side from which the train comes to `cell`
    for (Cell* cell = grid.StartCell(); cell;)
    {
        const Block* wanted = WantedBlock(*cell);
        if (!IsSameTrack(cell->GetBlock(), wanted))
        {
            Cell* const piece = FindPiece(grid, wanted);
            return piece ? std::optional(Swap{piece, cell}) : std::nullopt;
        }
        const CellDirection exit = wanted->OtherSide(entry);
        cell = cell == grid.EndCell() ? nullptr : grid.GetNeighbour(*cell, exit);
        entry = CellDirections::GetOpposite(exit);
    }
    return std::nullopt;
}
}
