/*
 * Declares the installer that adds the game selection to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct GameSelectionInstaller
{
    void InstallBindings(Container& container) const;
};
}
