/*
 * Binds the shop's services and its config into a container, and installs the shop's cheats along
 * with them.
 */
#include "Application/Scripts/Shop/ShopInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/Shop/Cheats/ShopCheatsInstaller.h"
#include "Application/Scripts/Shop/ChestProductController.h"
#include "Application/Scripts/Shop/NonConsumeableProductController.h"
#include "Application/Scripts/Shop/ShopAnalyticsController.h"
#include "Application/Scripts/Shop/ShopConfig.h"
#include "Application/Scripts/Shop/ShopController.h"

namespace Corvalenta::Application
{
void ShopInstaller::InstallBindings(Container& container) const
{
    container.Bind<NonConsumeableProductController>();
    container.Bind<ChestProductController>();
    BindResources<IShopConfig>(container, "Application/ShopConfig");
    // Also bound as IShopController, the type that ShopProductHandler takes in its constructor.
    // Product handlers can thus register without knowing the concrete controller.
    container.Bind<ShopController, IShopController>();
    container.Bind<ShopAnalyticsController, IShopAnalyticsController>();
    container.Install<ShopCheatsInstaller>();
}
}
