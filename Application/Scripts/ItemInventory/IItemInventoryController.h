#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Reactive/ReactiveMap.h"

namespace Corvalenta::Application
{
// Knows how many pieces of each item the player has. Those that are placed in the world do not count.
class IItemInventoryController
{
public:
    virtual const ReactiveMap<ItemId, int>& InventoryItems() const = 0;
    // If `isNewItem` is true, the item is marked in the inventory until `ItemsSeen` is called.
    virtual void AddItem(const ItemId& itemId, bool isNewItem, int amount) = 0;
    // Removes one piece of this item.
    virtual void RemoveItem(const ItemId& itemId) = 0;
    virtual void ItemsSeen() = 0;

protected:
    ~IItemInventoryController() = default;
};
}
