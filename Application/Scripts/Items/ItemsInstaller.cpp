/*
 * Binds the catalogue of items as a resource, and the controller that reads it together with the
 * interface for looking up single items.
 */
#include "Application/Scripts/Items/ItemsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/Items/ItemConfig.h"
#include "Application/Scripts/Items/ItemsController.h"

namespace Corvalenta::Application
{
void ItemsInstaller::InstallBindings(Container& container) const
{
    BindResources<ItemsResources>(container, "Application/ItemsResources");
    container.Bind<ItemsController, IItemsController>();
}
}
