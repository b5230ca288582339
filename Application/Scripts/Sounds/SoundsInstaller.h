/*
 * Declares the installer that adds the sound feature to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct SoundsInstaller
{
    void InstallBindings(Container& container) const;
};
}
