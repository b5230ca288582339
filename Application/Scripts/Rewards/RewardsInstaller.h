/*
 * Declares the installer that binds the services and factories for rewards.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct RewardsInstaller
{
    void InstallBindings(Container& container) const;
};
}
