/*
 * Puts the services of the rating flow into the container: the cheats, the controller, its
 * analytics and its config.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowAnalyticsController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowConfig.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowController.h"
#include "Application/Scripts/AppRatingFlow/Cheats/AppRatingFlowCheatsInstaller.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void AppRatingFlowInstaller::InstallBindings(Container& container) const
{
    container.Install<AppRatingFlowCheatsInstaller>();
    // Bound under the interface too, for callers that need only that.
    container.Bind<AppRatingFlowController, IAppRatingFlowController>();
    container.Bind<AppRatingFlowAnalyticsController>();
    // Provides the config that the controller's Setup asks for.
    BindResources<AppRatingFlowConfig>(container, "Application/AppRatingFlowConfig");
}
}
