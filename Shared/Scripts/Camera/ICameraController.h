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
// Chooses among the virtual cameras of the game's scene: the top of the stack is shown. It hands out the priorities 1,
// 2, 3, so cameras in scenes have 0, and at most the first one shown has 1.
class ICameraController
{
public:
    // Once the scene is loaded: begins an empty stack, and finds the `CameraEngine` on a root node of the scene.
    virtual void SetupFromCurrentScene() = 0;

    // The real camera. Null before there is a scene, and after it has gone.
    virtual Camera* RenderCamera() const = 0;
    // Also for a change made in this frame. Done at once without a scene.
    virtual Task<> WaitForBlending(CancellationToken ct) = 0;

    // Pushes the camera in place of the one that was applied before.
    virtual void ApplyCamera(VirtualCamera& camera) = 0;
    // Shows or hides layers: one bit each, so `1u << 5` is layer 5.
    virtual void SetCullingMask(std::uint32_t layers, bool isEnabled) = 0;
    // On the stack until the handle is dropped. Handles may end in any order, and outlive the camera and the game.
    virtual Utils::Scope PushCamera(VirtualCamera& camera) = 0;

protected:
    ~ICameraController() = default;
};
}
