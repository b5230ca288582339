/*
 * Binds the service that reports play time to missions in the container it is given, and keeps no
 * state.
 */
#include "Application/Scripts/GameTimeMission/GameTimeMissionInstaller.h"

#include "Application/Scripts/GameTimeMission/GameTimeMissionController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void GameTimeMissionInstaller::InstallBindings(Container& container) const
{
    container.Bind<GameTimeMissionController>();
}
}
