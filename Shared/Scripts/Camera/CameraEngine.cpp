/*
 * Answers the camera controller by way of the scene's director, which knows the live camera and
 * the state of the blend. Without a director, the calls change nothing and return null or an empty
 * task.
 */
#include "Shared/Scripts/Camera/CameraEngine.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(CameraEngine, Component, _director)

Camera* CameraEngine::RenderCamera() const
{
    return _director ? _director->Get<Camera>() : nullptr;
}

void CameraEngine::ResetActiveCameraPriority()
{
    if (VirtualCamera* const live = _director ? _director->LiveCamera() : nullptr)
    {
        live->SetPriority(0);
    }
}

Task<> CameraEngine::WaitForBlending(CancellationToken ct)
{
    return _director ? _director->WaitForBlend(std::move(ct)) : Task<>{};
}

void CameraEngine::SetCullingMask(std::uint32_t layers, bool isEnabled)
{
    if (Camera* const camera = RenderCamera())
    {
        // Only the given bits change: hiding 0b0010 in the mask 0b0110 leaves 0b0100.
        camera->SetLayerMask(isEnabled ? camera->LayerMask() | layers : camera->LayerMask() & ~layers);
    }
}
}
