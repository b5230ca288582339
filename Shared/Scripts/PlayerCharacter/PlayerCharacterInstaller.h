#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Shared
{
// Binds `IPlayerCharacterController` and `IWaypointGuideController`. Needs `SceneEnginesInstaller`, `CameraInstaller`
// and `JoystickInstaller`.
struct PlayerCharacterInstaller
{
    void InstallBindings(Container& container) const;
};
}
