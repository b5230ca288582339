/*
 * Declares the installer that adds premium bundles to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct PremiumIAPBundleInstaller
{
    void InstallBindings(Container& container) const;
};
}
