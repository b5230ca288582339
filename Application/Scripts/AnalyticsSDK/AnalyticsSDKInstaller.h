/*
 * Declares the bindings for analytics, remote configuration and its cheats.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AnalyticsSDKInstaller
{
    void InstallBindings(Container& container) const;
};
}
