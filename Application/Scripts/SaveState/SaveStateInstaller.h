/*
 * Declares the installer that adds the save-state service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct SaveStateInstaller
{
    void InstallBindings(Container& container) const;
};
}
