/*
 * Lets a game bind scene loading without including the controller's header.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IScenesController`. Needs `SceneEnginesInstaller`.
struct ScenesInstaller
{
    void InstallBindings(Container& container) const;
};
}
