/*
 * Declares the installer that binds the installation link's controller.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct DeferredDeepLinkInstaller
{
    void InstallBindings(Container& container) const;
};
}
