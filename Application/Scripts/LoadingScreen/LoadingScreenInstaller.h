/*
 * Declares the installer that adds the loading screen binding to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct LoadingScreenInstaller
{
    void InstallBindings(Container& container) const;
};
}
