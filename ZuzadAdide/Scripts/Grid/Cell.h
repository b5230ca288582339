#pragma once

#include "Engine/Scene/Component.h"
#include "ZuzadAdide/Scripts/Grid/CellDirections.h"

namespace Corvalenta::ZuzadAdide
{
class Block;
class CellGrid;

// A place of a grid. On it lies a block, and on top of that perhaps a feature.
class Cell final : public Component
{
public:
    void Init(CellGrid& grid, IntVector2 coordinates);

    CellGrid& GetGrid() const { return *_grid; }
    IntVector2 Coordinates() const { return _coordinates; }

    // Null where there is none.
    Block* GetBlock() const { return _block.Get(); }
    void SetBlock(Block& block);
    Block* GetFeature() const { return _feature.Get(); }
    void SetFeature(Block& feature);

    // The train has entered it.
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
