/*
 * Binds the stats controller to its interface, so that users need to know only IStatsController.
 */
#include "Application/Scripts/Stats/StatsInstaller.h"

#include "Application/Scripts/Stats/StatsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void StatsInstaller::InstallBindings(Container& container) const
{
    container.Bind<StatsController, IStatsController>();
}
}
