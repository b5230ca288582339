/*
 * Declares the installer that registers the screen manager with a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct UIInstaller
{
    void InstallBindings(Container& container) const;
};
}
