/*
 * Declares the installer that binds the time service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct TimeInstaller
{
    void InstallBindings(Container& container) const;
};
}
