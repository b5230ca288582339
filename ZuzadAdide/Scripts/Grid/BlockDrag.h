#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
struct Finger;
}

namespace Corvalenta::ZuzadAdide
{
class Block;
class Cell;
class CellGrid;

// The player's finger on a grid. It takes up a block, shows where that would drop, and swaps it with the one there.
class BlockDrag final : public Component
{
public:
    void OnStart() override;
    void OnDisabled() override { PutBack(); }

    // Null while no block is in the air.
    const Block* Dragged() const { return _activeBlock.Get(); }

private:
    void Take(const Finger& finger);
    void Follow(const Finger& finger);
    void Drop(const Finger& finger);
    void PutBack();
    void End();
    void PointAt(const Cell* cell);
    void HideMarker() const;

    CellGrid& Grid() const;
    Vector3 PointUnder(const Finger& finger) const;

    Ref<Block> _activeBlock;
    Ref<Cell> _lastCell;   // where the drag began
    Ref<Block> _lastBlock; // highlighted last. Stays after the drag: none is highlighted twice in a row
};
}
