/*
 * Follows one finger from touch to lift and turns it into moves on the board. On touch a block is
 * picked up or land is raised; while the finger is held, Hold chooses between dragging and
 * merging; on lift the block is dropped, and a block that was never dragged counts as tapped. The
 * handlers share the claimed finger, its last accepted position, the selected block and the
 * dragging flag. In a scene with a TapToBuild, they show the cursor and build houses instead.
 */
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Clock.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Board/BoardPointer.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Characters/Worker.h"
#include "Games/TownMerge/Scripts/Intro/TapToBuild.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <cstddef>
#include <utility>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr double HoldSeconds = 0.2;
constexpr float HeldHouseScale = 0.8f;
constexpr std::nullptr_t NoWorker = nullptr; // the `actor` of what the player does himself

// A finger can reach a tile whose cell is taken: a settler covers only a part of his tile, and a stack that is flying
// into a merge may come back with the rest.
bool HasRoomFor(const TownMergeBlock& held, const TownMergeBlock& tile, const Board& board)
{
    // The held block doesn't count as an obstacle, so it can be put back on the tile it came from.
    const TownMergeBlock* const there = board.GetBlock(Above(tile.Coordinates));
    return !there || there == &held;
}
}

COMPONENT(BoardTouch, Component, Optional(_cameraDrag), _cursor, _cursorPositive, _cursorNegative)

void BoardTouch::Listen()
{
    GetInput().FingerBegan.Subscribe(this, &BoardTouch::HandleFingerDown);
    GetInput().FingerHeld.Subscribe(this, &BoardTouch::HandleFingerUpdate);
    GetInput().FingerEnded.Subscribe(this, &BoardTouch::HandleFingerUp);
}

bool BoardTouch::Hears(const Finger& finger)
{
    // With no finger claimed, _finger equals no id and nothing is heard. The position is stored
    // only for events that count, so after a refused one _pointer still holds the last accepted
    // place, which is what a drop over a button uses.
    if (_finger != finger.Id || !IsActive() || !Services().IsTouchEnabled.Get() || finger.IsOverUI ||
        finger.HasBegunOverUI)
    {
        return false;
    }
    _pointer = finger.Position;
    return true;
}

BoardPointer BoardTouch::Pointer() const
{
    return {GetBoard(), _pointer};
}

void BoardTouch::HandleFingerDown(const Finger& finger)
{
    // The first finger is claimed even if its touch is then refused. Others are ignored until it
    // lifts, so a second finger can't take over a drag.
    _finger = _finger.value_or(finger.Id);
    if (!Hears(finger) || !_cameraDrag || _dragging || GetEngine().GetMerger().IsMerging() || _selectedBlock)
    {
        return;
    }
    if (const TapToBuild* const builder = GetEngine().GetTapToBuild())
    {
        _cursor->SetActive(!builder->PreventTapToBuild);
        return;
    }
    TownMergeBlock* const block = Pointer().GetTouchedBlock();
    if (block && !block->Ground && !block->NonInteractable)
    {
        PickUp(*block);
    }
    else if (block && GetEngine().GetProgress().CanRaise(*block))
    {
        Raise(*block);
    }
}

void BoardTouch::PickUp(TownMergeBlock& block)
{
    // Otherwise the same finger would move the view and the block together. HandleFingerUp
    // switches it on again.
    _cameraDrag->SetEnabled(false);
    _selectedBlock = block;
    _tapDownScreenPosition = _pointer;
    _fingerDownTime = GetClock().Now();
    if (block.IsCrate())
    {
        // A crate starts to empty on touch, without waiting for the hold time, and stops when it
        // is dropped.
        _depositRoutine =
            StartRoutine([this](CancellationToken ct)
                         { return GetEngine().GetCrates().DepositContainerContent(_selectedBlock, NoWorker, ct); });
    }
}

void BoardTouch::Raise(TownMergeBlock& tile)
{
    const auto isSunkenOfSecondLevel = [](const TownMergeBlock& block)
    { return block.Ground && block.Sunken && block.UnlockLevel == 2; };
    // Counted before the tile is raised, while it is still sunken. With three such tiles the
    // counts are 3, 2 and 1, so the third raise sends the event, and the flag keeps it from being
    // sent twice.
    const bool isLastOfSecondLevel = isSunkenOfSecondLevel(tile) && GetBoard().Count(isSunkenOfSecondLevel) == 1;
    if (isLastOfSecondLevel && !std::exchange(_raisedFirstThreeNewLandPiecesSent, true))
    {
        Services().Analytics.SendRaisedFirstThreeNewLandPieces();
    }
    GetEngine().LandBlockRaised.Raise();
    GetEngine().GetProgress().RaiseBlock(tile);
    // Saved last, so that the raised tile is in the saved data.
    GetEngine().GetSaver().SaveData();
}

void BoardTouch::HandleFingerUpdate(const Finger& finger)
{
    if (!Hears(finger))
    {
        return;
    }
    if (const TapToBuild* const builder = GetEngine().GetTapToBuild())
    {
        // Asks for the same cell that the lift will build on, so the cursor shows where the house
        // goes.
        _cursor->SetPosition(GetBoard().PositionOf(builder->PlacementCoordinates(Pointer())));
    }
    else if (_selectedBlock && !_selectedBlock->IsCrate())
    {
        Hold(*_selectedBlock);
    }
}

void BoardTouch::Hold(TownMergeBlock& block)
{
    if (block.House)
    {
        block.GetNode().SetLocalScale(HeldHouseScale);
    }
    if (_dragging)
    {
        Drag(block);
    }
    // Ask for a drag before a merge: holding an item that has nothing (more) to merge must not keep the player from
    // dragging it.
    else if (IsPulled(block))
    {
        BeginDrag(block);
    }
    else if (GetClock().Now() - _fingerDownTime > HoldSeconds && block.IsItem() && !GetEngine().GetMerger().IsMerging())
    {
        // Reached at every update while the finger rests on an item; the test for a running merge
        // keeps a second one from starting beside it.
        _mergeRoutine = StartRoutine(
            [this](CancellationToken ct)
            { return GetEngine().GetMerger().MergeIntoBlock(_selectedBlock, /*mergeSingle=*/false, NoWorker, ct); });
    }
}

bool BoardTouch::IsPulled(const TownMergeBlock& block) const
{
    // Measured from where the finger came down, not from the last update, so a slow pull adds up
    // to a drag as well. A running merge holds the drag back.
    return !_dragging && !block.Unmoveable && !block.IsCrate() && !GetEngine().GetMerger().IsMerging() &&
           glm::distance(_pointer, _tapDownScreenPosition) > Input::DragThreshold;
}

void BoardTouch::BeginDrag(TownMergeBlock& block)
{
    _mergeRoutine.Stop();
    _dragging = true;
    block.Dragged();
    if (block.House)
    {
        block.House->Dressing().ClearSupports();
    }
    Play(Effect::PickUp, block.GetNode().Position());
}

void BoardTouch::Drag(TownMergeBlock& block)
{
    const Aim aim = AimWith(block);
    // The cursor is placed on the target cell, while the block itself floats above it or follows
    // the finger.
    ShowCursor(aim);
    // Where houses stand, the block floats above the topmost. Everywhere else it follows the finger.
    block.GetNode().SetPosition(aim.Position.y > 1 ? aim.Position + Axis::Up * 0.5f
                                                   : Pointer().CursorHitPointOnPlane() + Axis::Up * 1.5f);
}

BoardTouch::Aim BoardTouch::AimWith(const TownMergeBlock& held) const
{
    const Board& board = GetBoard();
    const BoardPointer pointer = Pointer();
    const TownMergeBlock* const under = pointer.GetBlockUnderCursor();
    // A sunken tile is treated like open water. Only a house can be dropped there, so for other
    // blocks the cursor just follows the finger and shows a refusal.
    if (!under || under->Sunken)
    {
        if (!held.House)
        {
            return {.Position = pointer.CursorHitPointOnPlane() + Axis::Up * 0.5f, .IsPositive = false};
        }
        return {board.PositionOf(pointer.GetPlacement(/*getPositionAbove=*/true, &held).Coordinates),
                FindWaterCell(held).has_value()};
    }
    if (under->Ground)
    {
        return {board.PositionOf(Above(under->Coordinates)), HasRoomFor(held, *under, board)};
    }
    if (under->House)
    {
        // The held house is left out of the search, or hovering over its own column would aim
        // above itself.
        const TownMergeBlock& top = *board.GetTopmostBlock(under->Coordinates, &held);
        return {board.PositionOf(Above(top.Coordinates)), static_cast<bool>(held.House)};
    }
    // What is left is a block that is neither ground nor house. The only move here is to change
    // places with it.
    return {board.PositionOf({under->Coordinates.x, 1, under->Coordinates.z}), BlockCanBeSwapped(held, *under)};
}

std::optional<Vector3Int> BoardTouch::FindWaterCell(const TownMergeBlock& house) const
{
    const BoardPointer::Placement placement = Pointer().GetPlacement(/*getPositionAbove=*/true, &house);
    // Crate slots and the worker's home are compared with the cell below the placement, not with
    // the placement itself.
    const Vector3Int below = Below(placement.Coordinates);
    const Worker* const worker = GetEngine().GetWorker();
    // A scene may have no worker, and then there is no home to keep free.
    const bool isReserved =
        GetEngine().GetCrates().IsSlot(below) || (worker && worker->HomeBlock().Coordinates == below);
    return placement.IsOnSpot && !isReserved ? std::optional{placement.Coordinates} : std::nullopt;
}

bool BoardTouch::BlockCanBeSwapped(const TownMergeBlock& held, const TownMergeBlock& block) const
{
    // A swap with a house that stands over the water would leave the other block there, and only houses have stilts.
    return !block.Unmoveable && !block.IsCrate() && (!held.House || GetBoard().IsOnRaisedLand(held));
}

void BoardTouch::ShowCursor(const Aim& aim)
{
    _cursor->SetActive(true);
    _cursor->SetPosition(aim.Position);
    _cursorPositive->SetActive(aim.IsPositive);
    _cursorNegative->SetActive(!aim.IsPositive);
}

void BoardTouch::HandleFingerUp(const Finger& finger)
{
    if (_finger != finger.Id)
    {
        return;
    }
    // Has to be asked before the finger is released, because it compares the ids. It also takes
    // over the position of the lift.
    const bool isHeard = Hears(finger);
    // Released even if this component is inactive; otherwise no later finger could be claimed.
    _finger.reset();
    if (!IsActive())
    {
        return;
    }
    // The block is dropped even if the finger is lifted over a button or below a screen that has appeared meanwhile. It
    // goes to where the cursor was last shown.
    if (_selectedBlock)
    {
        if (isHeard && IsPulled(*_selectedBlock))
        {
            BeginDrag(*_selectedBlock); // in a long frame the finger has moved far since the last update
        }
        // A bubble pops on a tap, not after a drag or when the lift is refused. This has to come
        // before the drop, which clears the selection.
        if (_selectedBlock->IsAdBubble && !_dragging && isHeard)
        {
            _selectedBlock->TryPopAdBubble();
        }
        DropSelectedBlock();
        GetEngine().GetSaver().SaveData();
    }
    if (TapToBuild* const builder = GetEngine().GetTapToBuild(); builder && !builder->PreventTapToBuild && isHeard)
    {
        // Not awaited, so the player can tap again while the timber is still flying.
        builder->Build(builder->PlacementCoordinates(Pointer())).Forget();
    }
    // Needed even if no block was dropped: it may have left the hand earlier, by a level-up or as an emptied crate.
    _cursor->SetActive(false);
    if (_cameraDrag)
    {
        _cameraDrag->SetEnabled(true);
    }
    // Reset last, because dropping the block reads it to tell a drag from a tap.
    _dragging = false;
}

void BoardTouch::LetGoOf(const TownMergeBlock& block)
{
    // A merge may take blocks that the player isn't holding, and those must not end his own move.
    // With the selection cleared here, the later lift finds nothing to drop.
    if (_selectedBlock == &block)
    {
        _selectedBlock = nullptr;
        _mergeRoutine.Stop();
        _cursor->SetActive(false);
    }
}

void BoardTouch::DropSelectedBlock()
{
    // There must be a selected block. The selection is cleared first, so whatever is called from
    // here on sees an empty hand.
    TownMergeBlock& block = *std::exchange(_selectedBlock, nullptr);
    _cursor->SetActive(false);
    if (block.House)
    {
        block.GetNode().SetLocalScale(1);
    }
    // Both routines belong to the held finger and must not go on after the block is let go.
    _mergeRoutine.Stop();
    _depositRoutine.Stop();

    if (_dragging)
    {
        DropDragged(block);
    }
    else if (block.Character)
    {
        GetEngine().GetQuests().ShowCharacterDialogue(*block.Character, /*lookAtCamera=*/true,
                                                      /*useCloseupCamera=*/false, /*delay=*/0);
    }
    else if (block.IsItem() && !GetEngine().GetMerger().IsMerging())
    {
        // A tap asks for a single merge where a hold asks for a full one. It gets an empty token
        // and isn't kept in _mergeRoutine, so lifting or dragging later doesn't stop it.
        GetEngine().GetMerger().MergeIntoBlock(block, /*mergeSingle=*/true, NoWorker, CancellationToken{}).Forget();
    }
    block.ExpandInfoBar(false);
    if (block.StackCount == 0)
    {
        block.HideInfoBar(true);
    }
}

void BoardTouch::DropDragged(TownMergeBlock& block)
{
    Board& board = GetBoard();
    TownMergeBlock* const under = Pointer().GetBlockUnderCursor();
    if (!under || under->Sunken || under->IsCrate())
    {
        // Only a house may land here, and only on a free spot. In other cases the coordinates stay
        // as they were.
        block.Coordinates = block.House ? FindWaterCell(block).value_or(block.Coordinates) : block.Coordinates;
    }
    else if (under->Ground)
    {
        block.Coordinates = HasRoomFor(block, *under, board) ? Above(under->Coordinates) : block.Coordinates;
    }
    else if (under->House)
    {
        // The house being dropped is ignored when looking for the free cell, so its own old place
        // in the column can be used again.
        block.Coordinates = block.House ? board.GetFreeVerticalPosition(under->Coordinates, &block) : block.Coordinates;
    }
    else if (BlockCanBeSwapped(block, *under))
    {
        // The cells are exchanged before either block moves. The other one is sent to its new
        // place here, and the held one by the move below.
        std::swap(block.Coordinates, under->Coordinates);
        under->Move(board.PositionOf(under->Coordinates));
    }
    // Shared by all cases: a refused drop has left the coordinates unchanged, so this brings the
    // block back to where it was picked up.
    block.Move(board.PositionOf(block.Coordinates));
    if (block.House)
    {
        SettleHouse(block);
    }
    else
    {
        Play(Effect::Drop, board.PositionOf(block.Coordinates));
    }
}

void BoardTouch::SettleHouse(TownMergeBlock& block)
{
    Play(Effect::HousePlacement, GetBoard().PositionOf(block.Coordinates));
    block.House->Dressing().SetNewAsNewBlock();
    // Must follow the change of coordinates, since the check is about where the houses stand now.
    GetBoard().CheckHouseBlocks();
    if (GetBoard().IsWater(block.Coordinates))
    {
        Services().Analytics.SendMovedHouseToWater();
    }
}
}
