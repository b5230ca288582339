/*
 * Declares the installer that adds the shop's bindings to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ShopInstaller
{
    void InstallBindings(Container& container) const;
};
}
