/*
 * Declares the installer that binds the sharing services in a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ShareInstaller
{
    void InstallBindings(Container& container) const;
};
}
