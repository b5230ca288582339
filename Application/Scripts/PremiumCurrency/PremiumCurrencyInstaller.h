/*
 * Declares the installer that binds the gem services in a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct PremiumCurrencyInstaller
{
    void InstallBindings(Container& container) const;
};
}
