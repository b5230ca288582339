/*
 * Declares the installer that adds the item bindings to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ItemsInstaller
{
    void InstallBindings(Container& container) const;
};
}
