#pragma once

#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <cstdint>

namespace Corvalenta
{
class Camera;
class VirtualCamera;
}

namespace Corvalenta::Shared
{
// Shows one of the virtual cameras of the game's scene: the one on top of a stack. Cameras on the stack get the
// priorities 1, 2, 3 and so on. In the scene's JSON, cameras therefore have priority 0, except that the first one shown
// may have 1.
class ICameraController
{
public:
    // Must be called once the scene is loaded. Empties the stack, and finds the `CameraEngine` on a root node of the
    // scene.
    virtual void SetupFromCurrentScene() = 0;

    // The camera that draws the scene. Null before `SetupFromCurrentScene`, and after the scene has been unloaded.
    virtual Camera* RenderCamera() const = 0;
    // Returns when the picture has moved all the way to the camera that is shown now, even if that was chosen in this
    // very frame. Returns at once if there is no scene.
    virtual Task<> WaitForBlending(CancellationToken ct) = 0;

    // Pushes `camera`, and takes the camera of the previous `ApplyCamera` off the stack.
    virtual void ApplyCamera(VirtualCamera& camera) = 0;
    // Shows or hides layers: one bit each, so `1u << 5` is layer 5.
    virtual void SetCullingMask(std::uint32_t layers, bool isEnabled) = 0;
    // The camera stays on the stack until the returned handle is dropped. Handles may be dropped in any order, and even
    // after the camera or the game has ended.
    virtual Utils::Scope PushCamera(VirtualCamera& camera) = 0;
    // Puts `next` where `camera` is in the stack, so that it stays below whatever has been pushed since. Does nothing
    // if `camera` is not in the stack.
    virtual void ReplaceCamera(VirtualCamera& camera, VirtualCamera& next) = 0;

protected:
    ~ICameraController() = default;
};
}
