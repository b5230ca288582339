/*
 * Declares the installer that adds the waypoint controller to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IWaypointGuideController`.
struct WaypointGuideInstaller
{
    void InstallBindings(Container& container) const;
};
}
