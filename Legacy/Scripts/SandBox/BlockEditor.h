#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// The pointer on the grid: it carries blocks from the inventory bar into the world, and erases them.
class BlockEditor final : public Component
{
public:
    // It sees the pointer leave the bar before the bar starts a drag.
    static constexpr int UpdateOrder = -1;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // A copy that follows the pointer until it is released, and that nobody can touch or mine.
    Block& CreateItemToDrag(const std::string& itemID);
    bool IsDragging() const { return static_cast<bool>(_draggedItem); }
    // Of the cell in which it would land.
    Vector3 GetPlacementPosition(const Block& block);
    void AnimateBlockPlace(Block& newBlock, Vector3 placementPosition, double jumpDuration) const;
    Task<> AnimateItems(std::vector<Ref<Node>> itemsToAnimate);

    // Choosing a block does nothing but end the erasing.
    void SetBlockIndex(int index);
    void StartErasing();
    bool IsErasing() const { return _eraseBlock; }
    Block* GetBlockUnderCursor() const;
    void DeleteBlockUnderCursor();

    // Shows the cursor on top of the column under the pointer.
    void SetCursor();
    Vector3 CursorHitPointOnPlane() const;
    // Zero where the pointer meets nothing.
    Vector3 CursorHitPoint() const;

private:
    GridManager& World() const;
    void FollowPointer();
    void Drop();

    Template<Node> _placeEffect;
    Ref<Node> _editModeCursor;

    int _selectedBlockIndex = 0;
    bool _eraseBlock = false;
    bool _createBlock = false;
    bool _dragged = false; // the pointer has moved while it was held
    Ref<Block> _draggedItem;
    Vector3Int _placementCoordinates{0};
    Vector3 _lastPointerLocation{0};
};
}
