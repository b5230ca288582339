/*
 * Registers the road's cheats controller with the container, so that the cheats page can be set up
 * with it.
 */
#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsInstaller.h"

#include "Application/Scripts/MissionRoad/Cheats/MissionRoadCheatsController.h"

namespace Corvalenta::Application
{
void MissionRoadCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<MissionRoadCheatsController>();
}
}
