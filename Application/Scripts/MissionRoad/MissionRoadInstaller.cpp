/*
 * Registers the mission road's services, its config and its reward handler factory with the
 * container. The order of the bindings matters for CurrentMissionRoad and the controller.
 */
#include "Application/Scripts/MissionRoad/MissionRoadInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsInstaller.h"
#include "Application/Scripts/MissionRoad/MissionRoadAnalyticsController.h"
#include "Application/Scripts/MissionRoad/MissionRoadClaims.h"
#include "Application/Scripts/MissionRoad/MissionRoadConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardHandler.h"
#include "Application/Scripts/MissionRoad/MissionRoadScreens.h"
#include "Application/Scripts/MissionRoad/StarsMissionSystemController.h"

namespace Corvalenta::Application
{
void MissionRoadInstaller::InstallBindings(Container& container) const
{
    // Bound before the controller, so that the road is up to date when the controller reports a command to analytics.
    container.Bind<CurrentMissionRoad>();
    // Bound under its interface as well, which is the type that the reward handler asks for.
    container.Bind<MissionRoadController, IMissionRoadController>();
    container.Bind<MissionRoadClaims>();
    container.Bind<MissionRoadScreens>();
    container.Bind<MissionRoadAnalyticsController>();
    // Supplies the config provider that the controller awaits in Setup.
    BindResources<MissionRoadConfig>(container, MissionRoadConfig::Key);
    container.Bind<StarsMissionSystemController>();
    // A factory rather than a single service, because each handler is made for one reward and
    // takes that reward's config as its argument.
    container.BindFactory<MissionRoadPointsRewardHandler, const IMissionRoadPointsRewardConfig&>();
    container.Install<MissionRoadCheatsInstaller>();
}
}
