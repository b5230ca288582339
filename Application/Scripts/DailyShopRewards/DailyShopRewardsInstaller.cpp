/*
 * Registers the services of the daily shop offers in a container. Others reach the controller
 * through `IDailyShopRewardsController`, while the analytics controller and the config are there
 * for its constructor.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/DailyShopRewards/Cheats/DailyShopRewardsCheats.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsAnalyticsController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsConfig.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void DailyShopRewardsInstaller::InstallBindings(Container& container) const
{
    container.Install<DailyShopRewardsCheatsInstaller>();
    container.Bind<DailyShopRewardsController, IDailyShopRewardsController>();
    container.Bind<DailyShopRewardsAnalyticsController>();
    // The type has to be the one in the controller's constructor, which takes an
    // `IAddressableResourcesProvider` of this same config.
    BindResources<DailyShopRewardsConfig>(container, "Application/Shop/DailyShopRewardsConfig");
}
}
