/*
 * Declares the installer that adds the funnel's service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct UserFunnelInstaller
{
    void InstallBindings(Container& container) const;
};
}
