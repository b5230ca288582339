/*
 * Declares the installer that adds the highlight service to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct HighlightInstaller
{
    void InstallBindings(Container& container) const;
};
}
