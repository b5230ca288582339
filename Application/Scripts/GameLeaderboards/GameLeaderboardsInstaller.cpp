/*
 * Binds the leaderboards service under its own type and its interface, together with the two
 * resources it loads. The general configuration has one fixed address. The opponents are found
 * through `GameLeaderboardConfig::Key`, and finding none is an expected case.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsInstaller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
void GameLeaderboardsInstaller::InstallBindings(Container& container) const
{
    container.Bind<GameLeaderboardsController, IGameLeaderboardsController>();
    BindResources<GameLeaderboardsConfig>(container, "Application/GameLeaderboards/GameLeaderboardsConfig");
    BindResources<GameLeaderboardConfig>(container, GameLeaderboardConfig::Key, MissingResource::IsExpected);
}
}
