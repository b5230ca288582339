/*
 * Turns the pointer's state into moves of items on the plot, frame by frame: a press lifts an
 * item, a change of cell starts the drag, and the release decides where the item goes. The item
 * passes from _itemToDrag to _draggedItem on the way, while one from the inventory bar starts
 * directly as the dragged item. Placing it and putting it back both clear _draggedItem first and
 * then animate the landing. Until the drop is settled, _lastRotIndex keeps the rotation to return
 * to. EndDrag takes away the markers and tiles, however the drag ended.
 */
#include "Legacy/Scripts/Home/ItemPlacer.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Particles/Line.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Home/ControlModes.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/HomeData.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Home/ItemMenus.h"
#include "Legacy/Scripts/Home/Resources.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Home/UIManager.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Input/PointerOverUI.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::Home
{
COMPONENT(ItemPlacer, Component, _placementIndicator, _negativePlacementIndicator, _movePointEffect,
          Optional(_boostIndicator), _boostIndicatorLine, _itemMask)

namespace
{
constexpr float LiftHeight = 0.2f; // of an item that is held, but not yet dragged
constexpr double LiftSeconds = 0.2;
constexpr Vector3 DragLift{0, 0.05f, 0}; // of an item that is dragged
constexpr float DropJumpHeight = 0.5f;
constexpr double MoveSeconds = 0.2;

ItemInventoryMenu& Bar()
{
    return *ItemInventoryMenu::Instance();
}

UIManager& Screens()
{
    return *UIManager::Instance();
}
}

// The plot and the control modes are looked up from this component, so it cannot work without
// them.
GridManager& ItemPlacer::Plot() const
{
    return *Get<GridManager>();
}

ControlModes& ItemPlacer::Modes() const
{
    return *Get<ControlModes>();
}

void ItemPlacer::OnUpdate()
{
    ReadDeveloperKeys();
    // The buttons that turn a lifted item may open below the finger.
    const bool isHolding = _itemToDrag || _draggedItem;
    Modes().SetHolding(isHolding);
    // With nothing held, a pointer over the UI ends the frame here, so neither its press nor its
    // release reaches the plot. A held item keeps the frame going, so that letting go is noticed
    // even over a button.
    if ((IsPointerOverUIElement() && !isHolding) || !Modes().LetsItemsMove())
    {
        return;
    }
    Modes().ShowJoystick(!_draggedItem);
    if (_draggedItem)
    {
        Drag();
    }
    const Pointer pointer = Pointer::Current();
    // Press stores the cell under the pointer, so the comparison below finds no change in the same
    // frame. Drag first runs in the frame after BeginDrag.
    if (pointer.WentDown && !_draggedItem)
    {
        Press();
    }
    if (_itemToDrag && _lastTappedCell != Plot().GetCell(CursorCoordinates()))
    {
        BeginDrag();
    }
    if (pointer.WentUp)
    {
        Release();
    }
    if (!_itemToDrag && !_draggedItem)
    {
        Modes().MoveCamera();
    }
}

void ItemPlacer::ReadDeveloperKeys()
{
    if (Utils::DeveloperPressed(Key::A) || Utils::DeveloperPressed(Key::Z))
    {
        // If both keys are pressed, Z decides.
        const bool counterClockwise = Utils::DeveloperPressed(Key::Z);
        RotateItem(counterClockwise);
    }
    if (Utils::DeveloperPressed(Key::Digit1))
    {
        for (const Template<Item>& item : Plot().Pallette())
        {
            Plot().ItemInventory().push_back({item->Name()});
            Bar().AddItem(item->Name());
        }
    }
}

// ---- What is under the pointer ----

Vector3 ItemPlacer::CursorHitPoint() const
{
    return Pointer::Current().OnPlaneOf(GetNode());
}

Vector3Int ItemPlacer::CursorCoordinates() const
{
    // The offset that is taken off here is added again when the item is placed. The two must stay
    // opposite, or the item would land beside the spot where it was held.
    return Plot().CoordinatesAt(CursorHitPoint() - Plot().ItemOffset(_draggedItem.Get()));
}

Node* ItemPlacer::PickUnderCursor() const
{
    // The mask names the layers to skip, hence the complement. Items and warp points are both
    // looked up through this one hit.
    const auto hit = Physics::Current().Raycast(Pointer::Current().GetRay(), Physics::Endless,
                                                {.Layers = ~_itemMask, .IncludesTriggers = true});
    return hit ? &hit->GetNode() : nullptr;
}

Item* ItemPlacer::GetItemUnderCursor() const
{
    const Node* picked = PickUnderCursor();
    const ItemCollider* collider = picked ? picked->Get<ItemCollider>() : nullptr;
    return collider ? collider->GetItem() : nullptr;
}

void ItemPlacer::CheckForWarpPoint() const
{
    if (const Node* picked = PickUnderCursor(); picked && picked->Get<WarpPoint>())
    {
        picked->Get<WarpPoint>()->Transition();
    }
}

// ---- Gestures ----

void ItemPlacer::Press()
{
    Plot().TapDown.Raise();
    // Must come before the item is picked, because SetItemToDrag opens these buttons again for the
    // new one.
    Screens().GetRotateButtons().Deactivate();
    Item* picked = GetItemUnderCursor();
    Cell* cell = Plot().GetCell(CursorCoordinates());
    // The item that the ray hits goes first. If there is none, or it is immovable, the occupant of
    // the cell under the pointer is tried instead.
    if (picked && !picked->Immovable)
    {
        SetItemToDrag(*picked);
    }
    else if (cell && cell->Occupant && !cell->Occupant->Immovable && cell->Occupant->IsActive())
    {
        LogInfo("Got item from cell: {}", cell->Occupant->Describe());
        SetItemToDrag(*cell->Occupant);
    }
    CheckForWarpPoint();
    _lastTappedCell = cell;
    Screens().GetInfoBubble().Deactivate();
}

void ItemPlacer::SetItemToDrag(Item& item)
{
    _itemToDrag = item;
    Modes().SetHolding(true); // already now, or the finger would drag the ground with the item in the next frame
    // A landing or lowering that is still running is finished first, so that it does not compete
    // with the lift for the height.
    CompleteTweens(item.GetNode());
    LocalMoveYTo(item.GetNode(), LiftHeight, LiftSeconds);
    Screens().GetRotateButtons().Activate(item);
}

void ItemPlacer::Lower()
{
    if (_itemToDrag)
    {
        CompleteTweens(_itemToDrag->GetNode());
        LocalMoveYTo(std::exchange(_itemToDrag, nullptr)->GetNode(), 0, LiftSeconds);
    }
}

void ItemPlacer::BeginDrag()
{
    // The item does not give up its cells here. They are still its own if the drag fails, and
    // ItemCanBePlaced allows for that.
    _draggedItem = std::exchange(_itemToDrag, nullptr);
    CompleteTweens(_draggedItem->GetNode());
    Bar().TempOpen();
    ShowTiles(true);
}

Item* ItemPlacer::CreateItemToDrag(const std::string& itemID, InventoryButton& button)
{
    const Template<Item> kind = Plot().FindItem(itemID);
    if (!kind || _draggedItem || !Modes().LetsItemsMove())
    {
        return nullptr;
    }
    // An item that was lifted at this moment goes back down, so that only the new one is held.
    Lower();
    _draggedItemButton = button;
    // The new item has no parent cell until it is placed. PutDraggedBackToParentCell recognises it
    // by that.
    _draggedItem = kind.Instantiate(nullptr, {CursorHitPoint()});
    ShowTiles(true);
    return _draggedItem.Get();
}

void ItemPlacer::Drag()
{
    Bar().ExtendUnderPointer();
    if (Bar().IsExtended())
    {
        Screens().GetRotateButtons().Deactivate();
    }
    _draggedItem->GetNode().SetPosition(CursorHitPoint() + DragLift);
    Cell* cell = Plot().GetCell(CursorCoordinates());
    if (!cell || _lastDraggedCell != cell)
    {
        // This also forgets the last cell, so the new one must be stored afterwards. Off the plot
        // there is no cell to compare, and the markers are therefore renewed in each frame.
        RemovePlacementIndicators();
        SetPlacementIndicators(CursorCoordinates());
        _lastDraggedCell = cell;
    }
    // The line follows in each frame, because the item moves within a cell too, while the markers
    // change only with the cell.
    if (_boostIndicatorTarget)
    {
        _boostIndicatorLine->SetPoints({_draggedItem->GetNode().Position(), _boostIndicatorTarget->Position()});
    }
}

void ItemPlacer::Release()
{
    Cell* cell = Plot().GetCell(CursorCoordinates());
    if (_itemToDrag)
    {
        // The item was lifted but never reached another cell, so this was a tap. Lower comes last
        // because it clears _itemToDrag.
        Screens().GetInfoBubble().Activate(*_itemToDrag);
        Screens().GetRotateButtons().Activate(*_itemToDrag, /*far=*/true);
        Lower();
    }
    else if (_draggedItem)
    {
        // Only an item from the plot is stored. One that came from the bar and is dropped over it
        // again fails the UI check below and is put back.
        if (!_draggedItemButton && Bar().IsExtended())
        {
            AddDraggedItemToInventory();
        }
        else if (ItemCanBePlaced(*_draggedItem, cell) && !IsPointerOverUIElement())
        {
            PlaceDraggedItemToEmptyCell(*cell);
        }
        else
        {
            PutDraggedBackToParentCell();
        }
        EndDrag();
    }
    else if (cell && _lastTappedCell == cell && !Screens().GetInfoBubble().GetNode().IsActive() && Modes().TakesTaps())
    {
        // Nothing was held, and the pointer went up over the cell where it went down, so a swipe
        // across the ground sends nobody.
        SendWalker();
    }
    _lastRotIndex.reset();
}

void ItemPlacer::CancelDrag()
{
    Lower();
    if (_draggedItem)
    {
        // Reads _lastRotIndex to undo the turns, so the reset has to wait until after it.
        PutDraggedBackToParentCell();
        EndDrag();
        _lastRotIndex.reset();
    }
}

void ItemPlacer::LeaveItems()
{
    CancelDrag();
    Screens().GetRotateButtons().Deactivate();
    Screens().GetInfoBubble().Deactivate();
}

void ItemPlacer::EndDrag()
{
    // Must run after the drop has been decided, because Release still asks whether the bar is
    // extended.
    RemovePlacementIndicators();
    ShowTiles(false);
    Screens().GetRotateButtons().Deactivate();
    Bar().DeExtend();
    Bar().TempClose();
}

void ItemPlacer::SendWalker() const
{
    const auto hit = Physics::Current().Raycast(Pointer::Current().GetRay());
    // The first thing hit must carry one of these tags. Anything else in front of the ground stops
    // the walker from being sent.
    if (hit && (hit->GetNode().Tag() == "Ground" || hit->GetNode().Tag() == "Climbable"))
    {
        _movePointEffect.Instantiate(nullptr, {hit->Point});
        Modes().Walker().MoveToTarget(hit->Point, 0);
    }
}

// ---- Markers ----

void ItemPlacer::ShowTiles(bool areShown) const
{
    for (const Ref<Cell>& cell : Plot().Cells())
    {
        if (cell->Tile && !cell->Locked)
        {
            areShown ? cell->Tile->Appear() : cell->Tile->Disappear();
        }
    }
}

void ItemPlacer::SetPlacementIndicators(Vector3Int coordinates)
{
    // The verdict holds for the whole footprint: if one cell of a 2 by 2 item is taken, all four
    // markers are negative.
    const bool fits = ItemCanBePlaced(*_draggedItem, Plot().GetCell(coordinates));
    const std::vector<Cell*> footprint = Plot().GetItemCells(coordinates, _draggedItem->Size());
    for (const Cell* cell : footprint)
    {
        _placementIndicators.push_back(
            (fits ? _placementIndicator : _negativePlacementIndicator).Instantiate(cell->GetNode()));
    }
    // Only an item with a ResourceBooster looks for a target; for others the line and the
    // indicator stay hidden.
    const Item* target =
        _draggedItem->Get<ResourceBooster>() ? Plot().GetNearesItemToBoost(*_draggedItem, footprint) : nullptr;
    if (target && target->IsActive())
    {
        _boostIndicatorTarget = target->GetNode();
        _boostIndicatorLine->GetNode().SetActive(true);
        if (_boostIndicator)
        {
            _boostIndicator->SetActive(true);
            _boostIndicator->SetPosition(target->GetNode().Position());
        }
    }
}

void ItemPlacer::RemovePlacementIndicators()
{
    for (const Ref<Node>& indicator : std::exchange(_placementIndicators, {}))
    {
        Destroy(*indicator);
    }
    if (_boostIndicator)
    {
        _boostIndicator->SetActive(false);
    }
    _boostIndicatorLine->GetNode().SetActive(false);
    _boostIndicatorTarget = nullptr;
    // Without a last cell, the next Drag draws the markers anew.
    _lastDraggedCell = nullptr;
}

// ---- Where it ends up ----

bool ItemPlacer::ItemCanBePlaced(const Item& item, const Cell* targetCell) const
{
    if (!targetCell)
    {
        return false;
    }
    // Cells beyond the border are missing from the footprint, so its length is compared with the
    // full area. A 2 by 3 item needs 6 cells and is refused if only 4 are found.
    const std::vector<Cell*> footprint = Plot().GetItemCells(targetCell->Coordinates, item.Size());
    // An item may overlap its own old place, for example when a 2 by 1 item moves on by one cell.
    const auto isFree = [&](const Cell* cell) { return !cell->Locked && (!cell->Occupant || cell->Occupant == &item); };
    return std::ssize(footprint) == item.Size().x * item.Size().y && std::ranges::all_of(footprint, isFree);
}

void ItemPlacer::LandAfter(Tween move, Item& item) const
{
    // The callback runs after this method has returned and refers to the item, which must
    // therefore outlive the move.
    move.OnDone([&item, effect = Plot().PlaceItemEffect()]
                { Motions::Land(item.GetNode(), effect, Vector2(item.Size())); });
}

void ItemPlacer::PlaceDraggedItemToEmptyCell(Cell& cell)
{
    // Callers must have checked the cell with ItemCanBePlaced, as nothing here looks at other
    // occupants.
    Item& item = *std::exchange(_draggedItem, nullptr);
    if (_draggedItemButton)
    {
        auto& inventory = Plot().ItemInventory();
        // Several entries can have the same id, and only the first is removed: of three equal
        // items, two stay in the list.
        const auto entry = std::ranges::find(inventory, _draggedItemButton->Id(), &HomeData::ItemInventory::itemID);
        if (entry != inventory.end())
        {
            inventory.erase(entry);
        }
        Destroy(_draggedItemButton->GetNode());
        Bar().UpdateListWidth();
    }
    item.GetNode().SetParent(&cell.GetNode());
    const Vector3 place = cell.GetNode().Position() + Plot().ItemOffset(&item);
    LandAfter(JumpTo(item.GetNode(), place, DropJumpHeight, MoveSeconds), item);
    item.Occupy(Plot().GetItemCells(cell.Coordinates, item.Size()));
    item.Initialize();
    // Saved last, so that the inventory and the occupied cells are both up to date.
    Plot().SaveHomeState();
}

void ItemPlacer::PutDraggedBackToParentCell()
{
    Item& item = *std::exchange(_draggedItem, nullptr);
    // Without a parent cell the item came from the bar and was never placed. Its inventory entry
    // still exists, so the model can go and only the button has to be restored.
    if (!item.ParentCell())
    {
        if (_draggedItemButton)
        {
            std::exchange(_draggedItemButton, nullptr)->RestoreNormal();
        }
        Destroy(item.GetNode());
        return;
    }
    if (_lastRotIndex)
    {
        RotateByIndex(item, 0, /*restoreLast=*/true);
    }
    // Worked out after the turn back, so that the offset is that of the restored item.
    const Vector3 place = item.ParentCell()->GetNode().Position() + Plot().ItemOffset(&item);
    LandAfter(MoveTo(item.GetNode(), place, MoveSeconds), item);
}

void ItemPlacer::AddDraggedItemToInventory()
{
    // The entry goes to the end of the list although the button goes to the front. That does no
    // harm, because entries are found by id and not by position.
    Plot().ItemInventory().push_back({_draggedItem->Name()});
    Bar().AddItem(_draggedItem->Name(), /*addFirstInList=*/true);
    Destroy(_draggedItem->GetNode());
}

// ---- Turning ----

void ItemPlacer::RotateItem(bool counterClockwise)
{
    Item* target = _itemToDrag    ? _itemToDrag.Get()
                   : _draggedItem ? _draggedItem.Get()
                                  : Screens().GetInfoBubble().TargetItem();
    if (!target)
    {
        return;
    }
    CompleteTweens(target->GetNode());
    const Vector2Int sizeBefore = target->Size();
    // Keeps the rotation from before the first turn: an item at 1 that is turned to 2 and then 3
    // still returns to 1.
    _lastRotIndex = _lastRotIndex.value_or(target->RotationIndex());
    RotateByIndex(*target, counterClockwise ? -1 : 1);
    if (_draggedItem)
    {
        // The turned item covers other cells, so the next frame must mark those.
        _lastDraggedCell = nullptr;
        return;
    }
    // The item counts as dragged for a moment, because the methods that place it or put it back
    // work on _draggedItem.
    _draggedItem = target;
    // The item turns about its middle. Where that leaves its first cell between four others, the division takes the one
    // nearest to where the item stood; otherwise it would wander with every turn.
    const Vector2Int shift = (sizeBefore - target->Size()) / 2;
    // A 3 by 1 item becomes 1 by 3, so its first cell shifts by (1, -1). For 2 by 1 the halves are
    // cut to (0, 0) and the cell stays.
    Cell* cell = Plot().GetCell(target->ParentCell()->Coordinates + Vector3Int(shift, 0));
    // If the item does not fit, putting it back also undoes the turn, since _lastRotIndex is still
    // set.
    ItemCanBePlaced(*target, cell) ? PlaceDraggedItemToEmptyCell(*cell) : PutDraggedBackToParentCell();
    _lastRotIndex.reset();
}

void ItemPlacer::RotateByIndex(Item& item, int change, bool restoreLast)
{
    // _lastRotIndex must have a value, even for a plain turn.
    LogInfo("Rotating item, last rot: {}, current rot: {}", *_lastRotIndex, item.RotationIndex() + change);
    // When the last rotation is restored, the change is ignored.
    item.SetRotationIndex(restoreLast ? *_lastRotIndex : item.RotationIndex() + change);
    KillTweens(item);
    RotateTo(item, item.Angles(), 0.5);
}
}
