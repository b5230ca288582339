/*
 * Declares the installer that binds the hats services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct HatsInstaller
{
    void InstallBindings(Container& container) const;
};
}
