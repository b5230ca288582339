/*
 * Binds the waypoint controller to its interface, so that other code can ask for the interface
 * alone.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideController.h"

namespace Corvalenta::Shared
{
void WaypointGuideInstaller::InstallBindings(Container& container) const
{
    container.Bind<WaypointGuideController, IWaypointGuideController>();
}
}
