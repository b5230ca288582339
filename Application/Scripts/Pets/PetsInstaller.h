/*
 * Declares the installer that binds the pet services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct PetsInstaller
{
    void InstallBindings(Container& container) const;
};
}
