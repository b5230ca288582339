/*
 * Binds the inventory controller together with its interface, then installs the bindings of the
 * inventory cheats through their own installer.
 */
#include "Application/Scripts/ItemInventory/ItemInventoryInstaller.h"

#include "Application/Scripts/ItemInventory/Cheats/ItemInventoryCheatsInstaller.h"
#include "Application/Scripts/ItemInventory/ItemInventoryController.h"

namespace Corvalenta::Application
{
void ItemInventoryInstaller::InstallBindings(Container& container) const
{
    container.Bind<ItemInventoryController, IItemInventoryController>();
    container.Install<ItemInventoryCheatsInstaller>();
}
}
