#pragma once

#include "Application/Scripts/Items/ItemId.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// How many pieces of the item the player has. A damaged record may contain several entries for one item: they are added
// up, and negative amounts are ignored.
int HeldAmount(const ApplicationSaveState& state, const ItemId& item);

struct AddItemToInventoryCommand
{
    ItemId Item;
    bool IsNewItem = false;
    int Amount = 0;

    void Execute(ApplicationSaveState& state) const;
};

// Removes one piece of the item.
struct RemoveItemFromInventoryCommand
{
    ItemId Item;

    void Execute(ApplicationSaveState& state) const;
};

struct ClearNewInventoryItemsCommand
{
    void Execute(ApplicationSaveState& state) const;
};
}
