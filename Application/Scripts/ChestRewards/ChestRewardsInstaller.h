/*
 * Declares the installer that adds the chest reward services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ChestRewardsInstaller
{
    void InstallBindings(Container& container) const;
};
}
