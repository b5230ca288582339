/*
 * Declares the installer that binds the game unlocking services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct GameUnlockingInstaller
{
    void InstallBindings(Container& container) const;
};
}
