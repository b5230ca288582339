/*
 * Declares the installer for the service that tracks focus.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ApplicationPauseInstaller
{
    void InstallBindings(Container& container) const;
};
}
