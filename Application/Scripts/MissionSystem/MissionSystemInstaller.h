/*
 * Declares the installer that registers the mission system's services with a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct MissionSystemInstaller
{
    void InstallBindings(Container& container) const;
};
}
