/*
 * Offers the item amounts as a reactive map, while the saved state remains the source of each
 * amount. Initialize has to run before the map shows what was saved earlier.
 */
#pragma once

#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ISaveStateController;

class ItemInventoryController final : public Service, public IItemInventoryController, public IInitializable
{
public:
    explicit ItemInventoryController(ISaveStateController& saveState) : _saveState(saveState) {}

    void Initialize() override;

    const ReactiveMap<ItemId, int>& InventoryItems() const override { return _inventoryItems; }
    void AddItem(const ItemId& itemId, bool isNewItem, int amount) override;
    void RemoveItem(const ItemId& itemId) override;
    void ItemsSeen() override;

private:
    /* Brings the map's entry for this item in line with the saved record. */
    void FollowRecord(ItemId itemId);

    ISaveStateController& _saveState;
    ReactiveMap<ItemId, int> _inventoryItems;
};
}
