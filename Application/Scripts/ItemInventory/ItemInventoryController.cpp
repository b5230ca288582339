/*
 * Mirrors the saved amounts in a reactive map. Adding and removing first change the saved state
 * through a command, and FollowRecord then copies the resulting total into the map, so that the
 * map never does its own counting.
 */
#include "Application/Scripts/ItemInventory/ItemInventoryController.h"

#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/ItemInventory/ItemInventoryCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

namespace Corvalenta::Application
{
void ItemInventoryController::Initialize()
{
    for (const InventoryItemSaveState& entry : *_saveState.GetCurrentState().InventoryItems)
    {
        // Duplicate entries do no harm here, as each pass sets the same total again.
        FollowRecord(ItemId{entry.ItemId});
    }
}

void ItemInventoryController::AddItem(const ItemId& itemId, bool isNewItem, int amount)
{
    _saveState.ModifyState(AddItemToInventoryCommand{itemId, isNewItem, amount});
    FollowRecord(itemId);
}

void ItemInventoryController::RemoveItem(const ItemId& itemId)
{
    _saveState.ModifyState(RemoveItemFromInventoryCommand{itemId});
    FollowRecord(itemId);
}

void ItemInventoryController::ItemsSeen()
{
    _saveState.ModifyState(ClearNewInventoryItemsCommand{});
}

void ItemInventoryController::FollowRecord(ItemId itemId)
{
    if (const int amount = HeldAmount(_saveState.GetCurrentState(), itemId); amount > 0)
    {
        _inventoryItems.Set(std::move(itemId), amount);
    }
    else
    {
        // An item without pieces loses its key, so the map never holds an amount below 1.
        _inventoryItems.Remove(itemId);
    }
}
}
