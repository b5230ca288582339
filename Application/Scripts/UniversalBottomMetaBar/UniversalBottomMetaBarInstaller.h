/*
 * Declares the installer that registers the bar's services in a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct UniversalBottomMetaBarInstaller
{
    void InstallBindings(Container& container) const;
};
}
