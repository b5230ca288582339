/*
 * Keeps a stack of virtual cameras and turns it into priorities on the cameras, so that the scene
 * shows the top one. Pushing, replacing and removing first change the list and then renumber it in
 * `UpdatePriorities`. Calls about drawing, blending and layers go on to the scene's camera engine,
 * if there is one.
 */
#include "Shared/Scripts/Camera/CameraController.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Shared/Scripts/Camera/CameraEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <algorithm>

namespace Corvalenta::Shared
{
void CameraController::SetupFromCurrentScene()
{
    // Handles of cameras that are removed here may still exist. They do nothing when they are dropped.
    _stack.clear();
    _cameraEngine = _sceneEngines.RequireEngineAtSceneRoot<ICameraEngine>();
}

Camera* CameraController::RenderCamera() const
{
    return _cameraEngine ? _cameraEngine->RenderCamera() : nullptr;
}

Task<> CameraController::WaitForBlending(CancellationToken ct)
{
    return _cameraEngine ? _cameraEngine->WaitForBlending(std::move(ct)) : Task<>{};
}

void CameraController::ApplyCamera(VirtualCamera& camera)
{
    _applied.End();
    _applied = PushCamera(camera);
}

void CameraController::SetCullingMask(std::uint32_t layers, bool isEnabled)
{
    if (_cameraEngine)
    {
        _cameraEngine->SetCullingMask(layers, isEnabled);
    }
}

Utils::Scope CameraController::PushCamera(VirtualCamera& camera)
{
    _stack.push_back({++_pushCount, camera});
    UpdatePriorities();
    // The handle knows its entry by number, because the same camera may be in the stack twice. It
    // may also outlive the controller, hence the check of `self`.
    return Utils::Scope{[self = Ref{*this}, number = _pushCount]
                        {
                            if (self)
                            {
                                self->Pop(number);
                            }
                        }};
}

void CameraController::ReplaceCamera(VirtualCamera& camera, VirtualCamera& next)
{
    const auto pushed = std::ranges::find(_stack, &camera, [](const PushedCamera& entry) { return entry.View.Get(); });
    if (pushed != _stack.end())
    {
        // `camera` leaves the list here, so `UpdatePriorities` would no longer reach it, and its
        // old priority could still win.
        camera.SetPriority(0);
        pushed->View = next;
        UpdatePriorities();
    }
}

void CameraController::Pop(int number)
{
    const auto pushed = std::ranges::find(_stack, number, &PushedCamera::Number);
    if (pushed == _stack.end())
    {
        return;
    }
    if (pushed->View)
    {
        pushed->View->SetPriority(0);
    }
    _stack.erase(pushed);
    UpdatePriorities();
}

void CameraController::UpdatePriorities()
{
    if (_cameraEngine)
    {
        // The live camera need not be in the stack: the scene's first one may have priority 1, and
        // would tie with the lowest entry.
        _cameraEngine->ResetActiveCameraPriority();
    }
    int priority = 0;
    for (const PushedCamera& pushed : _stack)
    {
        // Counts entries without a camera too. After the middle one of three is popped, the others
        // get 1 and 2.
        ++priority;
        if (pushed.View)
        {
            pushed.View->SetPriority(priority);
        }
    }
}
}
