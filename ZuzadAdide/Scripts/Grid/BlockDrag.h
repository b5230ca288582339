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

// Lets the player drag a block of the grid. Marks the cell under the finger, and swaps the two blocks when the finger
// is lifted.
class BlockDrag final : public Component
{
public:
    void OnStart() override;
    void OnDisabled() override { PutBack(); }

    // The block that is being dragged, or null.
    const Block* Dragged() const { return _activeBlock.Get(); }

private:
    void Take(const Finger& finger);
    void Follow(const Finger& finger);
    void Drop(const Finger& finger);
    // Lets the dragged block fly back to where the drag began.
    void PutBack();
    void End();
    void EndHighlight() const;
    // Tells the player what was wrong, if that is not plain to see.
    void ExplainMissedDrop(const Cell* cell, Vector3 point) const;
    void PointAt(Cell* cell);
    void HideMarker() const;

    CellGrid& Grid() const;
    Vector3 PointUnder(const Finger& finger) const;

    Ref<Block> _activeBlock;
    Ref<Cell> _startCell;
    bool _hasMoved = false; // whether the finger has left `_startCell`
    // Also kept after the drag, so that no block is highlighted twice in a row.
    Ref<Block> _lastHighlighted;
};
}
