/*
 * Declares the installer that binds the advertisement services into a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct AdsInstaller
{
    void InstallBindings(Container& container) const;
};
}
