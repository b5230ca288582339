/*
 * Turns pointer input into placed and erased blocks. CreateItemToDrag makes a preview block,
 * OnUpdate moves it through FollowPointer, and releasing the pointer ends in Drop, which creates
 * the real block in the grid and destroys the preview. The target cell passes between these steps
 * in _placementCoordinates, so Drop uses whatever the last FollowPointer stored. After a block has
 * been placed or erased, a simulation is started so that the blocks around it can settle.
 */
#include "Legacy/Scripts/SandBox/BlockEditor.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Input/Joysticks.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Input/PointerOverUI.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/BlockSimulation.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(BlockEditor, Component, _placeEffect, _editModeCursor)

namespace
{
constexpr float DragThreshold = 0.05f; // in units on the ground

void ShowJoysticks(bool areShown)
{
    if (const Joysticks* joysticks = Joysticks::Instance())
    {
        joysticks->GetNode().SetActive(areShown);
    }
}
}

// The editor must share its node with a GridManager.
GridManager& BlockEditor::World() const
{
    return *Get<GridManager>();
}

void BlockEditor::OnUpdate()
{
    const Pointer pointer = Pointer::Current();
    const bool isOverUI = IsPointerOverUIElement();
    // A pointer that rests on the interface is left to it. A drag that has already moved goes on
    // over buttons, so the block keeps following there.
    if (isOverUI && !_dragged)
    {
        return;
    }
    if (_draggedItem)
    {
        FollowPointer();
    }
    // A new press clears the state of the previous one. Once the threshold is passed, moving back
    // does not reset it: 0.04 units from _lastPointerLocation is still a tap, 0.06 makes it a drag
    // until the next press.
    _dragged = _dragged && !pointer.WentDown;
    _dragged =
        _dragged || (pointer.IsHeld && glm::distance(CursorHitPointOnPlane(), _lastPointerLocation) > DragThreshold);
    if (!pointer.WentUp)
    {
        return;
    }
    _editModeCursor->SetActive(false);
    if (_draggedItem)
    {
        Drop();
    }
    // Blocks behind a button are not erased. Otherwise the tap that turns erasing on would erase one. Nor is the block
    // that was touched when the game went out of sight.
    if (_eraseBlock && !isOverUI && !GetInput().IsPaused())
    {
        DeleteBlockUnderCursor();
    }
}

// ---- Placing ----

Block& BlockEditor::CreateItemToDrag(const std::string& itemID)
{
    // There is room for one preview, so a new drag discards an unfinished one.
    if (_draggedItem)
    {
        Destroy(_draggedItem->GetNode());
    }
    _draggedItem = World().GetBlockByName(itemID).Instantiate();
    _draggedItem->SetColliding(false);
    FollowPointer();
    ShowJoysticks(false);
    return *_draggedItem;
}

void BlockEditor::FollowPointer()
{
    ItemInventoryMenu::Instance()->ExtendUnderPointer();
    // GetPlacementPosition also stores the target cell, so the preview must not be moved without
    // calling it, or Drop would use an older cell.
    _draggedItem->GetNode().SetPosition(GetPlacementPosition(*_draggedItem) + World().ItemOffset(&*_draggedItem));
}

Vector3 BlockEditor::GetPlacementPosition(const Block& block)
{
    // The horizontal offset is taken off before the cell is looked up, and FollowPointer adds the
    // item's offset to the result again.
    _lastPointerLocation = CursorHitPointOnPlane() - World().ItemOffsetWithoutVertical(&block);
    _placementCoordinates = World().GetFreeVerticalPosition(World().CellAt(_lastPointerLocation), block);
    return World().CoodinatesToWorldPosition(_placementCoordinates);
}

void BlockEditor::Drop()
{
    ItemInventoryMenu& bar = *ItemInventoryMenu::Instance();
    // During the drag, a storage or a building site may have taken the player's last block of this kind.
    InventoryButton* button = bar.GetBlockInvetoryButton(_draggedItem->Name());
    const Template<Block> kind = World().GetBlockByName(_draggedItem->Name());
    // Without a button nothing is created and just the preview goes away. GetPlacementPosition has
    // already found the free height, so CreateBlock need not search for it.
    Block* const block = button ? World().CreateBlock(kind, _placementCoordinates, /*findFreeVerticalPosition=*/false,
                                                      /*ignoreBusy=*/true)
                                : nullptr;
    // The inventory is charged only when a block exists, so a failed placement costs the player
    // nothing.
    if (block)
    {
        bar.DecreaseAmount(*button, /*removeFromPack=*/true);
        AnimateBlockPlace(*block, block->GetNode().Position(), 0.3);
        UIManager::Instance()->WarnOfPick();
        World().Simulation().Simulate(0).Forget();
    }
    bar.DeExtend(/*delay=*/true);
    ShowJoysticks(true);
    // Comes last because the name is read above. Nothing resets _draggedItem here: IsDragging
    // relies on the reference testing as null once its node is destroyed.
    Destroy(_draggedItem->GetNode());
}

void BlockEditor::AnimateBlockPlace(Block& newBlock, Vector3 placementPosition, double jumpDuration) const
{
    // A flying block must not push the player.
    newBlock.SetColliding(false);
    // The effect is copied into the callback, which therefore needs nothing from this editor when
    // the block lands.
    newBlock.Moves().AddAndPlay(JumpTo(newBlock, placementPosition, /*height=*/2.5f, jumpDuration)
                                    .OnDone(
                                        [&newBlock, effect = _placeEffect]
                                        {
                                            newBlock.SetColliding(true);
                                            Motions::Land(newBlock.GetNode(), effect, Vector2(newBlock.Size));
                                        }));
}

Task<> BlockEditor::AnimateItems(std::vector<Ref<Node>> itemsToAnimate)
{
    co_await Motions::AnimateItems(std::move(itemsToAnimate), _placeEffect, DestructionToken());
}

// ---- Erasing ----

void BlockEditor::SetBlockIndex(int index)
{
    _eraseBlock = false;
    _createBlock = true;
    // An index outside the pallette, such as -1, still ends erasing but keeps the earlier choice.
    if (index >= 0 && index < std::ssize(World().Pallette()))
    {
        _selectedBlockIndex = index;
    }
}

void BlockEditor::StartErasing()
{
    _eraseBlock = true;
    _createBlock = false;
}

Block* BlockEditor::GetBlockUnderCursor() const
{
    const auto hit = Physics::Current().Raycast(Pointer::Current().GetRay());
    return hit ? hit->GetNode().Get<Block>() : nullptr;
}

void BlockEditor::DeleteBlockUnderCursor()
{
    if (Block* block = GetBlockUnderCursor())
    {
        // Marked first, because the block stays in the grid for the 0.3 seconds of shrinking.
        // Meanwhile MoveBlock gives a dead block no visible movement, and a building site does not
        // make it die again.
        block->MarkDead();
        ScaleTo(*block, 0, 0.3)
            .OnDone(
                [this, block]
                {
                    // The block must leave the grid before the simulation starts, or it would
                    // still hold up the blocks above it.
                    World().Unregister(*block);
                    Destroy(block->GetNode());
                    World().Simulation().Simulate(0).Forget();
                });
    }
}

// ---- The cursor ----

void BlockEditor::SetCursor()
{
    _lastPointerLocation = CursorHitPointOnPlane();
    _placementCoordinates = World().CellAt(_lastPointerLocation);
    if (const Block* topmost = World().GetTopmostBlock(_placementCoordinates))
    {
        // The cursor goes on top of the block: if CellAt gave height 0, a topmost block at height
        // 2 that is one cell tall puts it at 3.
        _placementCoordinates.z += topmost->Coordinates().z + topmost->Size.z;
    }
    _editModeCursor->SetActive(true);
    _editModeCursor->SetPosition(World().CoodinatesToWorldPosition(_placementCoordinates));
}

Vector3 BlockEditor::CursorHitPointOnPlane() const
{
    // Taken from the plane of this node and not from a physics ray, so blocks under the pointer do
    // not shift the point.
    return Pointer::Current().OnPlaneOf(GetNode());
}

Vector3 BlockEditor::CursorHitPoint() const
{
    const auto hit = Physics::Current().Raycast(Pointer::Current().GetRay());
    return hit ? hit->Point : Vector3(0);
}
}
