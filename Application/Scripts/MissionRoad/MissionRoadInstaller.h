/*
 * Declares the installer that binds the mission road's services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct MissionRoadInstaller
{
    void InstallBindings(Container& container) const;
};
}
