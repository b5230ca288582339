/*
 * Declares the installer that adds the touch blocker's bindings to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct UIBlockerInstaller
{
    void InstallBindings(Container& container) const;
};
}
