/*
 * Applies inventory changes to the saved state: the amount of each item and the list of items
 * marked as new. Adding and removing both go through ChangeAmount, which starts from the total of
 * HeldAmount and so merges duplicate entries. Both commands do nothing for an item without an id
 * value.
 */
#include "Application/Scripts/ItemInventory/ItemInventoryCommands.h"

#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Changes the amount of an item. Afterwards the record has a single entry for it, or none if the amount is below 1.
void ChangeAmount(ApplicationSaveState& state, const ItemId& item, int change)
{
    // Entries of 2, -5 and 3 for one item count as 5, so a change of -1 leaves a single entry of
    // 4.
    const int amount = Utils::AddSaturated(HeldAmount(state, item), change);
    const auto isOfItem = [&](const InventoryItemSaveState& entry) { return item.DoesValueEqual(entry.ItemId); };
    std::vector<InventoryItemSaveState>& entries = state.InventoryItems.Edit();
    auto surplus = std::ranges::find_if(entries, isOfItem);
    if (amount > 0)
    {
        if (surplus == entries.end())
        {
            // Insertion may move the vector's storage, so the iterator is taken anew from the
            // result.
            surplus = entries.emplace(surplus);
            surplus->ItemId = *item.Value;
        }
        surplus->Amount = amount;
        // Steps past the entry to keep, because the erasure below starts at this position.
        ++surplus;
    }
    entries.erase(std::remove_if(surplus, entries.end(), isOfItem), entries.end());
}
}

int HeldAmount(const ApplicationSaveState& state, const ItemId& item)
{
    int amount = 0;
    for (const InventoryItemSaveState& entry : *state.InventoryItems)
    {
        if (item.DoesValueEqual(entry.ItemId))
        {
            amount = Utils::AddSaturated(amount, std::max(entry.Amount, 0));
        }
    }
    return amount;
}

void AddItemToInventoryCommand::Execute(ApplicationSaveState& state) const
{
    if (!Item.Value)
    {
        return;
    }
    std::vector<std::string>& newItems = state.NewInventoryItems.Edit();
    if (IsNewItem && !Utils::Contains(newItems, *Item.Value))
    {
        newItems.push_back(*Item.Value);
    }
    ChangeAmount(state, Item, Amount);
}

void RemoveItemFromInventoryCommand::Execute(ApplicationSaveState& state) const
{
    if (Item.Value)
    {
        // With none held, the amount comes to -1, and no entry is left or created.
        ChangeAmount(state, Item, -1);
    }
}

void ClearNewInventoryItemsCommand::Execute(ApplicationSaveState& state) const
{
    if (state.NewInventoryItems.Exists())
    {
        state.NewInventoryItems.Edit().clear();
    }
}
}
