/*
 * Declares the installer that binds the toast service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ToastsInstaller
{
    void InstallBindings(Container& container) const;
};
}
