/*
 * Declares the installer for the application's analytics events.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct ApplicationAnalyticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
