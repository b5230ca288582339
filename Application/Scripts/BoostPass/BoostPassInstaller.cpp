/*
 * Registers the services of the boost pass and its cheats with the container. The controller is
 * bound together with its interface, while the progress, the tier offer and the analytics are
 * bound as plain classes.
 */
#include "Application/Scripts/BoostPass/BoostPassInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"
#include "Application/Scripts/BoostPass/BoostPassController.h"
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/BoostPassTierOffer.h"
#include "Application/Scripts/BoostPass/Cheats/BoostPassCheatsInstaller.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void BoostPassInstaller::InstallBindings(Container& container) const
{
    container.Install<BoosPass::Cheats::BoostPassCheatsInstaller>();
    container.Bind<BoostPassProgress>();
    container.Bind<BoostPassTierOffer>();
    container.Bind<BoostPassController, IBoostPassController>();
    container.Bind<BoostPassAnalyticsController>();
    // `BoostPassProgress` loads the configuration from here in `Setup`, so the path has to match
    // that of the asset.
    BindResources<BoostPassConfig>(container, "Application/BoostPass/BoostPassConfig");
}
}
