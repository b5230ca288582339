/*
 * Exposes an inventory entry's members, including its unknown fields, to field visitors.
 */
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"

namespace Corvalenta::Application
{
FIELDS(InventoryItemSaveState, Unknown, ItemId, Amount)
}
