/*
 * Declares the installer that adds the inventory bindings to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ItemInventoryInstaller
{
    void InstallBindings(Container& container) const;
};
}
