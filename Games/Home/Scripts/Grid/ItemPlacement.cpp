/*
 * Handles two kinds of held items, at most one of each. An item of the plot goes through PickUp,
 * OnDrag and Drop, and returns to its old cell if it does not fit. An item from the bar is
 * created, moved, then placed or discarded by calls from outside, and is not saved before it is
 * placed. Both share FindLanding, ShowLanding and EndDrag. The engine moves what is seen, while
 * commands to the save state record the result. ShowUI fetches the engine, so it must run before
 * touches are handled.
 */
#include "Games/Home/Scripts/Grid/ItemPlacement.h"

#include "Engine/Reactive/Streams.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/SaveState/GridCommands.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"

#include <utility>

namespace Corvalenta::Home
{
void ItemPlacement::Initialize()
{
    // Dragging from the bar is possible outside builder mode too, so a dragged item alone is
    // enough to switch the character over.
    CombineLatest([](bool isInBuilderMode, const GridItemConfig* dragged) { return isInBuilderMode || dragged; },
                  _isInBuilderMode, _currentlyDraggedItem)
        .Subscribe(this, [this](bool isBuilding) { _character.SetBuilderMode(isBuilding); });
    _joystick.Tap().Subscribe(this, [this](Vector2 position) { Interact(_engine->GetItemAtScreenPosition(position)); });
    _grid.ItemDestroyed.Subscribe(this, [this] { _tooltipItem.Set(std::nullopt); });
}

ReadOnlyProperty<Application::UIState> ItemPlacement::ShowUI()
{
    _engine = _grid.GetGridEngine();
    // The fit flag keeps its last value after a drag. It counts only while an item is dragged, and
    // is replaced by an empty status otherwise.
    const auto status = [](const GridItemConfig* dragged, bool fits)
    { return dragged ? std::optional{fits} : std::nullopt; };
    const auto handle = std::make_shared<GridUIHandle>(GridUIHandle::Contents{
        .Tooltip = Map(_tooltipItem, [this](const std::optional<Utils::ShortGuid>& guid) { return ToTooltip(guid); }),
        .HasPickedUpAnItem = _hasPickedUpAnItem,
        .VisibleScrollRectPortion = _visibleScrollRectPortion,
        .ForcedScrollPosition = _forcedScrollPosition,
        .IsInBuilderMode = _isInBuilderMode,
        .DragItemStatus = CombineLatest(status, _currentlyDraggedItem, _isDraggedItemPlaceable),
        .TemporaryDragItemScreenPosition = _temporaryItemDragScreenPosition,
        .Callbacks = *this});
    _ui.ShowUI(handle, DestructionToken()).Forget();
    return handle->State();
}

std::optional<TooltipItem> ItemPlacement::ToTooltip(const std::optional<Utils::ShortGuid>& guid) const
{
    // An item that is not shown gets no tooltip, since the bubble needs a node to follow.
    const GridItemHolder* const holder = guid ? _engine->FindHolder(*guid) : nullptr;
    return holder ? std::optional{TooltipItem{_grid.FindConfigs(*guid)->InCatalog, holder->GetNode()}} : std::nullopt;
}

void ItemPlacement::PutWhereFree(const Utils::ShortGuid& guid, GridPosition cell)
{
    const GridItemSaveState* const item = _grid.SavedGrid().FindItem(guid);
    const GridController::ItemConfigs* const configs = _grid.FindConfigs(guid);
    if (item && configs && _sections.DoesItemFitAtPosition(guid, *configs->OnGrid, cell, item->Rotation()))
    {
        // Asks the grid for the engine, because `_engine` is not set until ShowUI has run.
        _grid.GetGridEngine().PutItemAt(guid, cell, *configs->OnGrid, item->Rotation());
        _saveState.ModifyState(MoveHomeItemCommand{guid, cell});
    }
}

void ItemPlacement::SetItemMovementLocked(const Utils::ShortGuid& guid, bool isLocked)
{
    if (isLocked)
    {
        // Locks are not counted: one unlock undoes any number of locks. They are checked in
        // PickUp, so an item that is already held can still be dropped.
        _movementLockedItems.insert(guid);
    }
    else
    {
        _movementLockedItems.erase(guid);
    }
}

void ItemPlacement::OnPointerDown(Vector2Int screenPosition)
{
    _tooltipItem.Set(std::nullopt);
    // A second finger may press while the first still holds an item. Without this, PickUp would
    // replace the held item and leave the old one floating.
    Drop(screenPosition);
    if (const auto guid = _engine->GetItemAtScreenPosition(screenPosition))
    {
        PickUp(*guid);
    }
}

void ItemPlacement::OnPointerUp(Vector2Int screenPosition)
{
    Drop(screenPosition);
    if (!_isInBuilderMode)
    {
        // Relies on Drop, which has just set the tooltip item if this was a tap. After a drag it
        // is still empty from PickUp, and nothing happens.
        Interact(_tooltipItem);
    }
}

void ItemPlacement::Interact(const std::optional<Utils::ShortGuid>& guid)
{
    if (guid)
    {
        _grid.InteractWithItem(*guid, DestructionToken()).Forget();
    }
}

void ItemPlacement::PickUp(const Utils::ShortGuid& guid)
{
    _tooltipItem.Set(std::nullopt);
    const std::optional<HeldItem> item = FindSavedItem(guid);
    // While another finger holds an item from the bar, none is picked up: the bar can only count one.
    if (item && !_temporaryGridItem && item->Config->CanBeMoved() && !_movementLockedItems.contains(guid))
    {
        _hasCurrentItemMoved = false;
        _currentPickedUpItem = item;
        _hasPickedUpAnItem.Set(true);
        _engine->SetItemFloating(guid, true);
    }
}

void ItemPlacement::OnDrag(Vector2Int screenPosition)
{
    // Computed before the item moves, so the markers are one step behind the finger.
    const std::optional<Landing> landing = _currentPickedUpItem ? FindLanding(*_currentPickedUpItem) : std::nullopt;
    if (!landing)
    {
        return;
    }
    // A copy, because the listeners called below could lead to a Drop, which empties
    // `_currentPickedUpItem`.
    const HeldItem item = *_currentPickedUpItem;
    _currentlyDraggedItem.Set(item.Config);
    if (!std::exchange(_hasCurrentItemMoved, true))
    {
        _engine->ShowGridVisualization();
    }
    _engine->SetItemToPreciseScreenPositionOnYPlane(item.Guid, screenPosition);
    if (item.Config->CanBeStored())
    {
        TellDropAreas(item, screenPosition, /*isDropped=*/false);
    }
    ShowLanding(item, *landing);
}

void ItemPlacement::Drop(Vector2Int screenPosition)
{
    const std::optional<Landing> landing = _currentPickedUpItem ? FindLanding(*_currentPickedUpItem) : std::nullopt;
    if (!landing)
    {
        return;
    }
    // Emptied before anything else happens, so that a listener that leads back here finds no item
    // to drop twice.
    const HeldItem item = *std::exchange(_currentPickedUpItem, std::nullopt);
    _hasPickedUpAnItem.Set(false);
    const GridPosition target = landing->Fits ? landing->Cell : item.Origin;
    _engine->SetItemFloating(item.Guid, false);
    _engine->SnapItemToGridPosition(item.Guid, target, *item.Config, item.Rotation);
    _saveState.ModifyState(MoveGridItemCommand{item.Guid, target});

    // Must come after the item has been moved and saved, because a listener may destroy it.
    TellDropAreas(item, screenPosition, /*isDropped=*/true);
    if (_hasCurrentItemMoved)
    {
        EndDrag();
    }
    else
    {
        _tooltipItem.Set(item.Guid);
    }
}

void ItemPlacement::EndDrag()
{
    _engine->HideGridVisualization();
    // Also empties the drag status, which hides the indicator, and lets the character leave
    // builder mode if that is off.
    _currentlyDraggedItem.Set(nullptr);
    constexpr bool isPositive = false; // makes no difference without cells
    _engine->UpdatePlacementIndicators({}, isPositive);
}

std::shared_ptr<GridItemDropScreenArea> ItemPlacement::AddGridItemDropScreenArea(Rect screenArea)
{
    // Areas do not sign off when their owner releases them, so the expired ones are cleared out
    // here.
    std::erase_if(_gridItemDropScreenAreas, [](const auto& area) { return area.expired(); });
    auto area = std::make_shared<GridItemDropScreenArea>();
    area->ScreenArea = screenArea;
    _gridItemDropScreenAreas.push_back(area);
    return area;
}

void ItemPlacement::TellDropAreas(const HeldItem& item, Vector2Int screenPosition, bool isDropped)
{
    using enum GridItemDropScreenAreaAction;
    // Iterates over a copy, because listeners may add and remove areas.
    for (const auto& held : std::vector{_gridItemDropScreenAreas})
    {
        const auto area = held.lock();
        if (!area)
        {
            continue;
        }
        const bool isInside = area->ScreenArea.Contains(screenPosition);
        const bool holdsItem = isInside && !isDropped;
        // Raises an event only on a change. Entering gives Enter, leaving gives Exit, and letting
        // go inside gives Drop. If the last drag was inside but the release is outside, the result
        // is Exit. An item that cannot be stored causes no event when dropped, because OnDrag did
        // not report it and the flag is still false.
        if (std::exchange(area->HoldsItem, holdsItem) != holdsItem)
        {
            area->StateChanged.Raise({holdsItem ? Enter : isInside ? Drop : Exit, item.Config->Id(), item.Guid});
        }
    }
}

void ItemPlacement::RotateItem(GridRotateDirection direction)
{
    std::optional<HeldItem> item = _tooltipItem.Get() ? FindSavedItem(*_tooltipItem.Get()) : std::nullopt;
    if (!item)
    {
        return;
    }
    // The item turns around its middle. If its lowest cell then lies between two, the division rounds towards the old
    // one, so that the next turn leads back. Otherwise the item would wander through the garden.
    const GridSize size = Footprint(item->Config->Size(), item->Rotation);
    // An item 3 wide and 1 deep at X 5, Z 5 has a shift of 1 and moves to X 6, Z 4, so X 6, Z 5
    // stays its middle. The next turn starts from 1 by 3, has a shift of -1 and leads back. For 4
    // by 1, the shifts are 3 / 2 = 1 and -3 / 2 = -1, whereas rounding down would give -2.
    const int shift = (size.X - size.Z) / 2;
    const GridPosition cell{item->Origin.X + shift, 0, item->Origin.Z - shift};
    item->Rotation = Rotate(item->Rotation, direction);
    if (!_sections.DoesItemFitAtPosition(item->Guid, *item->Config, cell, item->Rotation))
    {
        _engine->FindHolder(item->Guid)->AnimateFailedRotation(direction);
        return;
    }
    _saveState.ModifyState(RotateGridItemCommand{item->Guid, direction});
    _saveState.ModifyState(MoveGridItemCommand{item->Guid, cell});
    _engine->TurnItemTo(item->Guid, cell, *item->Config, item->Rotation);
}

void ItemPlacement::CreateTemporaryGridItem(const GridController::ItemConfigs& configs, Vector2Int screenPosition)
{
    DiscardTemporaryGridItem();
    const std::optional<GridPosition> cell = _engine->GetClosestGridPositionToScreenPositionOnYPlane(screenPosition);
    if (!cell)
    {
        return;
    }
    // The new id is not in the save state yet, so FindSavedItem rejects it and the item can be
    // neither picked up nor turned until it is placed.
    const HeldItem item{Utils::ShortGuid::New(), configs.OnGrid, *cell};
    _grid.ShowItem(item.Guid, configs, *cell, item.Rotation);
    _temporaryGridItem = item;
    _currentlyDraggedItem.Set(item.Config);
    _temporaryItemDragScreenPosition.Set(screenPosition);
    _engine->ShowGridVisualization();
    // FindLanding asks the engine where the item stands, so ShowItem has to come first.
    ShowLanding(item, *FindLanding(item));
}

void ItemPlacement::MoveTemporaryGridItem(Vector2Int screenPosition)
{
    if (_temporaryGridItem)
    {
        // Unlike in OnDrag, the item moves before its landing is computed, so the markers match
        // the finger.
        _engine->SetItemToPreciseScreenPositionOnYPlane(_temporaryGridItem->Guid, screenPosition);
        _temporaryItemDragScreenPosition.Set(screenPosition);
        ShowLanding(*_temporaryGridItem, *FindLanding(*_temporaryGridItem));
    }
}

void ItemPlacement::DiscardTemporaryGridItem()
{
    // Cleared before the removal, whose ItemDestroyed listeners may call back. Without a temporary
    // item, this does nothing.
    if (const auto item = std::exchange(_temporaryGridItem, std::nullopt))
    {
        _grid.RemoveItem(item->Guid);
        EndDrag();
    }
}

bool ItemPlacement::PlaceOrDiscardTemporaryGridItem()
{
    const std::optional<Landing> landing = _temporaryGridItem ? FindLanding(*_temporaryGridItem) : std::nullopt;
    // An item from the bar has no earlier cell to return to, so it is removed if it does not fit.
    if (!landing || !landing->Fits)
    {
        DiscardTemporaryGridItem();
        return false;
    }
    const HeldItem item = *std::exchange(_temporaryGridItem, std::nullopt);
    // A pet may have leapt at the item while it was dragged, and would stay where the item was then.
    _engine->SetItemFloating(item.Guid, false);
    _engine->SnapItemToGridPosition(item.Guid, landing->Cell, *item.Config, item.Rotation);
    EndDrag();
    _saveState.ModifyState(AddGridItemCommand{item.Guid, item.Config->Id(), landing->Cell, item.Rotation});
    return true;
}

void ItemPlacement::ShowLanding(const HeldItem& item, const Landing& landing)
{
    const GridSize size = Footprint(item.Config->Size(), item.Rotation);
    _isDraggedItemPlaceable.Set(landing.Fits);
    // One layer is enough for markers on the floor: an item 2 wide, 3 high and 1 deep that faces
    // East gets 1 * 1 * 2 = 2 cells.
    _engine->UpdatePlacementIndicators(GridBox{landing.Cell, {size.X, 1, size.Z}}.Cells(), landing.Fits);
}

std::optional<ItemPlacement::HeldItem> ItemPlacement::FindSavedItem(const Utils::ShortGuid& guid) const
{
    const GridItemSaveState* const saved = _grid.SavedGrid().FindItem(guid);
    if (!saved || !_engine->FindHolder(guid))
    {
        return std::nullopt;
    }
    // The cell comes from the save state and not from the engine, so Origin is the last saved
    // place even if the item is floating elsewhere.
    return HeldItem{guid, _grid.FindConfigs(guid)->OnGrid, saved->Cell(), saved->Rotation()};
}

std::optional<ItemPlacement::Landing> ItemPlacement::FindLanding(const HeldItem& item) const
{
    return _engine->GetItemCurrentMinGridPosition(item.Guid, *item.Config, item.Rotation)
        .transform(
            [&](GridPosition cell)
            { return Landing{cell, _sections.DoesItemFitAtPosition(item.Guid, *item.Config, cell, item.Rotation)}; });
}
}
