#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"

#include <gtest/gtest.h>

namespace Corvalenta::ZuzadAdide
{
// Makes grids that belong to no run.
class GridTest : public testing::Test
{
protected:
    GridTest()
    {
        while (!_original.IsDone())
        {
            Game.RunFrame();
        }
    }

    CellGrid& MakeGrid() { return Template<CellGrid>(_original).Instantiate(); }

    // Drawn from the last row to the first: a digit is a kind of block, "." plain and "#" an obstacle.
    CellGrid& MakeGrid(const std::vector<std::string>& rows)
    {
        CellGrid& grid = MakeGrid();
        const IntVector2 size{rows.front().size(), rows.size()};
        grid.SetGridSize(size);
        grid.CreateGrid();
        for (const Ref<Cell>& cell : grid.Cells())
        {
            const auto [x, y] = std::pair(cell->Coordinates().x, cell->Coordinates().y);
            const char letter = rows[size.y - 1 - y][x];
            grid.CreateBlock(*cell, grid.BlockTypes(), letter == '.' ? 7 : letter == '#' ? 8 : letter - '0');
        }
        return grid;
    }

    static std::string Draw(const CellGrid& grid)
    {
        std::string drawing;
        for (int y = grid.GridSize().y - 1; y >= 0; --y)
        {
            for (int x = 0; x < grid.GridSize().x; ++x)
            {
                const int kind = grid.GetCell({x, y})->GetBlock()->BlockTypeIndex();
                drawing += kind == 7 ? '.' : kind == 8 ? '#' : static_cast<char>('0' + kind);
            }
            drawing += '\n';
        }
        return drawing;
    }

    Engine Game;

private:
    Asset<CellGrid> _original = Game.Get<Assets>().Load<CellGrid>("ZuzadAdide/Grid");
};
}
