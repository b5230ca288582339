/*
 * Declares the installer that binds the frame rate services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct TargetFrameRateInstaller
{
    void InstallBindings(Container& container) const;
};
}
