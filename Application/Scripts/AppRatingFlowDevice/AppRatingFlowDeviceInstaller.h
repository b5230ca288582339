/*
 * Declares the installer that provides store reviews to other services.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AppRatingFlowDeviceInstaller
{
    void InstallBindings(Container& container) const;
};
}
