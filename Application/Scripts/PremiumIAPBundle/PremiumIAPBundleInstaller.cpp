/*
 * Binds the bundle controller to its interface, and the configuration resource that it takes as a
 * provider, so that the container can construct it and others can depend on the interface alone.
 */
#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleController.h"

namespace Corvalenta::Application
{
void PremiumIAPBundleInstaller::InstallBindings(Container& container) const
{
    container.Bind<PremiumIAPBundleController, IPremiumIAPBundleController>();
    // If the configuration is missing, the controller logs that itself.
    BindResources<IPremiumBundlesConfig>(container, "Application/Shop/PremiumBundlesConfig",
                                         MissingResource::IsExpected);
}
}
