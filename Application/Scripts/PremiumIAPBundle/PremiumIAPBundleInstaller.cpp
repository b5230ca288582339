#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleController.h"

namespace Corvalenta::Application
{
void PremiumIAPBundleInstaller::InstallBindings(Container& container) const
{
    container.Bind<PremiumIAPBundleController, IPremiumIAPBundleController>();
    // The controller says itself that it is missing.
    BindResources<IPremiumBundlesConfig>(container, "Application/Shop/PremiumBundlesConfig",
                                         MissingResource::IsExpected);
}
}
