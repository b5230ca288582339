/*
 * Exposes the members of item configurations and of their catalogue, and registers both types.
 */
#include "Application/Scripts/Items/ItemConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ItemConfig, _id, _prefab, _interactable, _itemName, _description)
REGISTER(ItemConfig)

FIELDS(ItemsResources, _itemConfigs)
REGISTER(ItemsResources)
}
