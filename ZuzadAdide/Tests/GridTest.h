#pragma once

#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Engine.h"
#include "ZuzadAdide/Scripts/Grid/Block.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Train/Train.h"

#include <gtest/gtest.h>

namespace Corvalenta::ZuzadAdide
{
// Makes grids that belong to no run.
class GridTest : public testing::Test
{
protected:
    CellGrid& MakeGrid() { return Template<CellGrid>(_grid).Instantiate(); }

    // Makes a grid from a picture of its rows, the last one first. See `Letters`.
    CellGrid& MakeGrid(const std::vector<std::string>& rows)
    {
        CellGrid& grid = MakeGrid();
        const IntVector2 size{rows.front().size(), rows.size()};
        grid.SetGridSize(size);
        grid.CreateGrid();
        for (const Ref<Cell>& cell : grid.Cells())
        {
            const IntVector2 place = cell->Coordinates();
            const char letter = rows[size.y - 1 - place.y][place.x];
            grid.CreateBlock(*cell, grid.BlockTypes(), static_cast<int>(Letters.find(letter)));
        }
        return grid;
    }

    static void PutFeature(CellGrid& grid, IntVector2 place, int feature)
    {
        grid.CreateBlock(*grid.GetCell(place), grid.FeatureBlocks(), feature);
    }

    static std::string Draw(const CellGrid& grid)
    {
        std::string drawing;
        for (int y = grid.GridSize().y - 1; y >= 0; --y)
        {
            for (int x = 0; x < grid.GridSize().x; ++x)
            {
                drawing += Letters.at(grid.GetCell({x, y})->GetBlock()->BlockTypeIndex());
            }
            drawing += '\n';
        }
        return drawing;
    }

    // Whether a train that comes in at the entry would find its way out.
    bool IsTrackClosed(CellGrid& grid)
    {
        Train& train = Template<Train>(_locomotive).Instantiate();
        train.EnterGrid(grid);
        const bool isClosed = train.TrackIsComplete();
        Destroy(train.GetNode());
        return isClosed;
    }

    // Places in `CellGrid::FeatureBlocks()`.
    static constexpr int EntryMark = 1;
    static constexpr int ExitMark = 2;

    Engine Game;

private:
    // The first of `CellGrid::BlockTypes()`, in their order: none, straight pieces of track, the curves in the shape of
    // "F", "7", "J" and "L", a plain block, and an obstacle.
    static constexpr std::string_view Letters = " |-F7JL.#";

    template <class T>
    Asset<T> Load(const char* key)
    {
        const auto asset = Game.Get<Assets>().Load<T>(key);
        while (!asset.IsDone())
        {
            Game.RunFrame();
        }
        return asset;
    }

    Asset<CellGrid> _grid = Load<CellGrid>("ZuzadAdide/Grid");
    Asset<Train> _locomotive = Load<Train>("ZuzadAdide/Locomotive");
};
}
