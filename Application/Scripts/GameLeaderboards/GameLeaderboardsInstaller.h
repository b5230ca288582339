/*
 * Declares the installer that adds the leaderboards to a service container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct GameLeaderboardsInstaller
{
    void InstallBindings(Container& container) const;
};
}
