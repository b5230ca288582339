/*
 * Adds the camera service to a container with one call.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `ICameraController`. Needs `SceneEnginesInstaller`.
struct CameraInstaller
{
    void InstallBindings(Container& container) const;
};
}
