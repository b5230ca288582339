#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// Handles the pointer in the sandbox: drags blocks from the inventory bar into the world, and erases blocks.
class BlockEditor final : public Component
{
public:
    // Runs before the inventory bar, which starts the drag.
    static constexpr int UpdateOrder = -1;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Creates a block that follows the pointer until the pointer is released. The block collides with nothing and
    // cannot be mined.
    Block& CreateItemToDrag(const std::string& itemID);
    bool IsDragging() const { return static_cast<bool>(_draggedItem); }
    // The position of the cell into which the block would fall.
    Vector3 GetPlacementPosition(const Block& block);
    void AnimateBlockPlace(Block& newBlock, Vector3 placementPosition, double jumpDuration) const;
    // Nothing in the game calls `AnimateItems`, `SetCursor` or `CursorHitPoint`.
    Task<> AnimateItems(std::vector<Ref<Node>> itemsToAnimate);

    // Ends erasing. The chosen block itself is not used for anything.
    void SetBlockIndex(int index);
    void StartErasing();
    bool IsErasing() const { return _eraseBlock; }
    Block* GetBlockUnderCursor() const;
    void DeleteBlockUnderCursor();

    // Shows the cursor on the highest block under the pointer.
    void SetCursor();
    Vector3 CursorHitPointOnPlane() const;
    // (0, 0, 0) if there is nothing under the pointer.
    Vector3 CursorHitPoint() const;

private:
    GridManager& World() const;
    void FollowPointer();
    void Drop();

    Template<Node> _placeEffect;
    Ref<Node> _editModeCursor;

    int _selectedBlockIndex = 0; // nothing reads it, nor `_createBlock`
    bool _eraseBlock = false;
    bool _createBlock = false;
    bool _dragged = false; // whether the pointer has been away from `_lastPointerLocation` since it was pressed
    Ref<Block> _draggedItem;
    Vector3Int _placementCoordinates{0};
    Vector3 _lastPointerLocation{0}; // where a block was last dragged to; other touches do not change it
};
}
