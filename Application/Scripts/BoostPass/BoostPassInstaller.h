/*
 * Declares the installer that adds the boost pass services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct BoostPassInstaller
{
    void InstallBindings(Container& container) const;
};
}
