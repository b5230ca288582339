/*
 * Declares the installer that adds the chest slot services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ChestUnlockSlotsInstaller
{
    void InstallBindings(Container& container) const;
};
}
