/*
 * Declares the installer that adds the daily login rewards to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct DailyLoginRewardsInstaller
{
    void InstallBindings(Container& container) const;
};
}
