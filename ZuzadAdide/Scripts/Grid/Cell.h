#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

namespace Corvalenta::ZuzadAdide
{
class Block;
class CellGrid;

// A cell of a grid. Holds a block, and possibly a feature on top of it.
class Cell final : public Component
{
public:
    void Init(CellGrid& grid, IntVector2 coordinates);

    CellGrid& GetGrid() const { return *_grid; }
    IntVector2 Coordinates() const { return _coordinates; }

    // Null if the cell has no block.
    Block* GetBlock() const { return _block.Get(); }
    void SetBlock(Block& block);
    Block* GetFeature() const { return _feature.Get(); }
    void SetFeature(Block& feature);

    // True once the train has entered this cell.
    bool IsTraveled() const { return _isTraveled; }
    void MarkTraveled() { _isTraveled = true; }

private:
    Ref<CellGrid> _grid;
    IntVector2 _coordinates{0};
    Ref<Block> _block;
    Ref<Block> _feature;
    bool _isTraveled = false;
};
}
