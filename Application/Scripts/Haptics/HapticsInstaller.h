/*
 * Declares the installer that binds the haptics service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct HapticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
