/*
 * Keeps the counts on the inventory bar in step with the inventory, and lets them run one drag
 * ahead of it. The list starts as a copy of the inventory and follows its change events. A drag
 * changes only the list, through EnterBar and LeaveBar, and the inventory changes once the drop
 * has succeeded. Drags out of the bar arrive through OnDragItem and OnDropItem, drags from the
 * plot through OnDropAreaState.
 */
#include "Games/Home/Scripts/Inventory/ItemInventoryUIController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"
#include "Engine/Reactive/ReactiveMap.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Home
{
// Must be called once for each controller, because FollowInventory adds to the list without
// clearing it and subscribes again on every call.
ReadOnlyProperty<Application::UIState> ItemInventoryUIController::ShowUI()
{
    FollowInventory();
    const auto handle = std::make_shared<ItemInventoryUIHandle>(
        ItemInventoryUIHandle::Contents{.CurrentlyDraggedItem = _placement.CurrentlyDraggedItem(),
                                        .IsHoverEffectRequired = _isUIHoverEffectRequired,
                                        .DisplayedItems = _displayedItems,
                                        .NewItems = _newItems,
                                        .IsPlayingIntroTransition = _transitions.IsPlayingIntroTransition(),
                                        .IsMapOpen = _transitions.IsMapOpen(),
                                        .Catalog = _catalog,
                                        .ConfigLoader = _configLoader,
                                        .Callbacks = *this});
    // Not awaited, so the caller gets the state at once. The handle refers to members of this
    // controller and calls back into it, so the screen must not outlive it.
    _ui.ShowUI(handle, DestructionToken()).Forget();
    return handle->State();
}

void ItemInventoryUIController::FollowInventory()
{
    const ReactiveMap<Application::ItemId, int>& items = _inventory.InventoryItems();
    for (const auto& [id, amount] : items)
    {
        _displayedItems.Add({id, amount});
    }
    RefreshNewItems();

    // Overwrites the count shown, whatever drags have done to it. With 3 held, dragging one out
    // shows 2, and placing it makes the inventory report 2 as well.
    items.Replaced.Subscribe(this,
                             [this](const Application::ItemId& id, int, int amount)
                             {
                                 if (const auto index = IndexOf(id))
                                 {
                                     _displayedItems.Set(*index, {id, amount});
                                 }
                                 RefreshNewItems();
                             });
    items.Added.Subscribe(this,
                          [this](const Application::ItemId& id, int amount)
                          {
                              // EnterBar may have made the entry already, with an amount of 1, for
                              // an item of the plot held over the bar. Adding another after the
                              // drop would show the item twice.
                              if (!IndexOf(id))
                              {
                                  _displayedItems.Add({id, amount});
                              }
                              RefreshNewItems();
                          });
    // Also clears an entry that stayed at 0 while its last item was dragged out, once the
    // inventory gives up the id.
    items.Removed.Subscribe(this,
                            [this](const Application::ItemId& id, int)
                            {
                                if (const auto index = IndexOf(id))
                                {
                                    _displayedItems.RemoveAt(*index);
                                }
                            });
}

void ItemInventoryUIController::RefreshNewItems()
{
    _newItems.Set(*_saveState.GetCurrentState().NewInventoryItems);
}

std::optional<int> ItemInventoryUIController::IndexOf(const Application::ItemId& id) const
{
    const std::vector<DisplayedItem>& items = _displayedItems.Values();
    const auto item = std::ranges::find(items, id, &DisplayedItem::Id);
    return item != items.end() ? std::optional{static_cast<int>(item - items.begin())} : std::nullopt;
}

void ItemInventoryUIController::OnIsOpenChanged(bool isOpen, bool hasNotificationIcon, Rect screenArea)
{
    _joystick.SetJoystickEnabled(!isOpen);
    if (isOpen && !_gridItemDropScreenArea)
    {
        _gridItemDropScreenArea = _placement.AddGridItemDropScreenArea(screenArea);
        _gridItemDropScreenArea->StateChanged.Subscribe(this, &ItemInventoryUIController::OnDropAreaState);
        _analytics.SendOpenItemInventory(hasNotificationIcon);
        return;
    }
    _gridItemDropScreenArea.reset();
    // ItemsSeen has to come first, because RefreshNewItems copies the list from the save state as
    // it is at that moment.
    _inventory.ItemsSeen();
    RefreshNewItems();
    _analytics.SendCloseItemInventory();
}

void ItemInventoryUIController::OnIsInBuilderModeChanged(bool isInBuilderMode)
{
    _placement.SetBuilderMode(isInBuilderMode);
    // Ends the camera of the last call before another is pushed, so repeated calls do not stack
    // cameras.
    _draggableCameraHandle.End();
    if (isInBuilderMode)
    {
        _draggableCameraHandle =
            _draggableCamera.PushDraggableCamera(_character.GetCharacterPosition().value_or(Vector3(0)));
    }
}

void ItemInventoryUIController::OnDragItem(bool isWithinScrollRect, const GridController::ItemConfigs& configs,
                                           Vector2Int screenPosition)
{
    // An item in hand follows the finger, a new one is taken out of the bar, and an item in hand
    // that comes back over the bar is returned to it. Over the bar with an empty hand, nothing
    // happens.
    if (!isWithinScrollRect && _itemInHand)
    {
        _placement.MoveTemporaryGridItem(screenPosition);
    }
    // The bar already counts an item of the plot that another finger holds over it. Taken out now, it would be doubled.
    else if (!isWithinScrollRect && !_placement.HoldsItemOfPlot())
    {
        _itemInHand = configs.OnGrid->Id();
        LeaveBar(*_itemInHand, /*removesEmptyEntry=*/false);
        _placement.CreateTemporaryGridItem(configs, screenPosition);
    }
    else if (const auto id = std::exchange(_itemInHand, std::nullopt))
    {
        _placement.DiscardTemporaryGridItem();
        EnterBar(*id);
    }
}

void ItemInventoryUIController::OnDropItem()
{
    if (const auto id = std::exchange(_itemInHand, std::nullopt))
    {
        if (_placement.PlaceOrDiscardTemporaryGridItem())
        {
            _analytics.SendPlaceItemFromInventory(*id);
            // Only now does the inventory lose the item. Until here the bar merely showed one
            // less, so EnterBar is enough to undo a failed drop.
            _inventory.RemoveItem(*id);
        }
        else
        {
            EnterBar(*id);
        }
    }
    // Comes last because EnterBar switches the effect on.
    _isUIHoverEffectRequired.Set(false);
}

void ItemInventoryUIController::OnDropAreaState(const GridItemDropScreenAreaState& state)
{
    switch (state.LastAction)
    {
    case GridItemDropScreenAreaAction::Enter:
        EnterBar(state.Item);
        break;
    case GridItemDropScreenAreaAction::Exit:
        LeaveBar(state.Item, /*removesEmptyEntry=*/true);
        break;
    case GridItemDropScreenAreaAction::Drop:
        _isUIHoverEffectRequired.Set(false);
        _grid.DestroyGridItem(state.Guid);
        // Enter has already raised the count shown, so EnterBar is not called again. With 2 held,
        // Enter shows 3, and the inventory then reaches 3 too.
        _inventory.AddItem(state.Item, /*isNewItem=*/false, 1);
        _analytics.SendStoreItemInInventory(state.Item);
        break;
    case GridItemDropScreenAreaAction::None:
        LogWarning("Unexpected last grid area action encountered: {0}", "None");
        break;
    }
}

void ItemInventoryUIController::EnterBar(const Application::ItemId& id)
{
    _isUIHoverEffectRequired.Set(true);
    if (const auto index = IndexOf(id))
    {
        _displayedItems.Set(*index, {id, Utils::AddSaturated(_displayedItems[*index].Amount, 1)});
    }
    else
    {
        _displayedItems.Add({id, 1});
    }
}

void ItemInventoryUIController::LeaveBar(const Application::ItemId& id, bool removesEmptyEntry)
{
    _isUIHoverEffectRequired.Set(false);
    if (const auto index = IndexOf(id))
    {
        // An entry of 1 becomes 0 here. Exit then removes it, while a drag from its slot keeps it,
        // so that EnterBar can count it up again.
        const int amount = _displayedItems[*index].Amount - 1;
        _displayedItems.Set(*index, {id, amount});
        if (removesEmptyEntry && amount < 1)
        {
            _displayedItems.RemoveAt(*index);
        }
    }
}
}
