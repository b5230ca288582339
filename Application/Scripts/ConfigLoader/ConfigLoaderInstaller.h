/*
 * Declares the installer that binds `ConfigLoaderController` in a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ConfigLoaderInstaller
{
    void InstallBindings(Container& container) const;
};
}
