/*
 * Puts the daily login rewards into a container: the cheats through their own installer, then the
 * analytics, the controller and its config. The controller is bound under its interface as well,
 * and the config is tied to the resource key given here.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/DailyLoginRewards/Cheats/DailyLoginRewardsCheats.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsAnalyticsController.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void DailyLoginRewardsInstaller::InstallBindings(Container& container) const
{
    container.Install<DailyLoginRewardsCheatsInstaller>();
    container.Bind<DailyLoginRewardsAnalyticsController>();
    container.Bind<DailyLoginRewardsController, IDailyLoginRewardsController>();
    BindResources<DailyLoginRewardsConfig>(container, "Application/Daily Login Rewards Config");
}
}
