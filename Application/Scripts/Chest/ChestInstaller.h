/*
 * Declares the installer that adds the chest services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ChestInstaller
{
    void InstallBindings(Container& container) const;
};
}
