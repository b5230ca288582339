/*
 * Binds the services, the reward handler factory and the configuration of the boost tokens, so
 * that the container can supply them to each other's constructors.
 */
#include "Application/Scripts/BoostTokens/BoostTokensInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/BoostTokens/BoostTokensAnalyticsController.h"
#include "Application/Scripts/BoostTokens/BoostTokensController.h"
#include "Application/Scripts/BoostTokens/BoostTokensMissionSystemController.h"
#include "Application/Scripts/BoostTokens/BoostTokensUpsell.h"
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopExtension.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void BoostTokensInstaller::InstallBindings(Container& container) const
{
    container.Bind<BoostTokensController, IBoostTokensController>();
    container.Bind<BoostTokensUpsell>();
    container.Bind<BoostTokensShopExtension>();
    container.Bind<BoostTokensAnalyticsController>();
    container.Bind<BoostTokensMissionSystemController>();
    // The caller of the factory passes just the reward's configuration; the handler's other
    // constructor arguments are services.
    container.BindFactory<BoostTokensRewardHandler, const IBoostTokensRewardConfig&>();
    // `BoostTokensUpsell` waits for this configuration when it is about to show its popup.
    BindResources<BoostTokensConfig>(container, "Application/BoostTokens/BoostTokensConfig");
}
}
