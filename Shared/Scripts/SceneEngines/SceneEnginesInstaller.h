/*
 * Lets a game bind the scene lookup without seeing the class behind it.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `ISceneEnginesController`.
struct SceneEnginesInstaller
{
    void InstallBindings(Container& container) const;
};
}
