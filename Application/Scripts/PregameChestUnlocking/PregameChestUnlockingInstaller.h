/*
 * Declares the installer that binds the controller for pending chests.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct PregameChestUnlockingInstaller
{
    void InstallBindings(Container& container) const;
};
}
