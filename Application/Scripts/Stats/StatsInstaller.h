/*
 * Declares the installer that adds the stats service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct StatsInstaller
{
    void InstallBindings(Container& container) const;
};
}
