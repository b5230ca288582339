#pragma once

#include "Application/Scripts/Items/ItemId.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// How many the player has. In a damaged record all entries of an item count, and none for less than nothing.
int HeldAmount(const ApplicationSaveState& state, const ItemId& item);

struct AddItemToInventoryCommand
{
    ItemId Item;
    bool IsNewItem = false;
    int Amount = 0;

    void Execute(ApplicationSaveState& state) const;
};

// One of them.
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
