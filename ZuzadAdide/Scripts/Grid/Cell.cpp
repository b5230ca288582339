/*
 * Ties a cell to its grid and place and records what lies on it; the block's link back to the cell
 * must be set separately with `Block::SetCell`.
 */
#include "ZuzadAdide/Scripts/Grid/Cell.h"

#include "Engine/Fields/Fields.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

#include <fmt/format.h>

namespace Corvalenta::ZuzadAdide
{
REGISTER(Cell)

void Cell::Init(CellGrid& grid, IntVector2 coordinates)
{
    _grid = grid;
    _coordinates = coordinates;
    GetNode().SetName(fmt::format("Cell {}, {}", coordinates.x, coordinates.y));
}

void Cell::SetBlock(Block& block)
{
    _block = block;
}

void Cell::SetFeature(Block& feature)
{
    _feature = feature;
}
}
