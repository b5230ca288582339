/*
 * Updates the virtual cameras and then the directors in the `Cameras` phase. The order matters:
 * the directors show the poses that the cameras have just reached by following.
 */
#include "Engine/Cameras/CameraSystem.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"

namespace Corvalenta
{
CameraSystem::CameraSystem(Engine& engine)
{
    engine.OnPhase(Phase::Cameras, [this, &engine] { Update(static_cast<float>(engine.GetClock().Delta())); });
}

void CameraSystem::Update(float seconds) const
{
    for (VirtualCamera* camera : _cameras)
    {
        if (camera->IsActive())
        {
            camera->Follow(seconds);
        }
    }
    for (CameraDirector* director : _directors)
    {
        if (director->IsActive())
        {
            director->Show(Choose(), seconds);
        }
    }
}

VirtualCamera* CameraSystem::Choose() const
{
    VirtualCamera* chosen = nullptr;
    for (VirtualCamera* camera : _cameras)
    {
        // Among equals the later one in the list wins: of priorities 1, 2 and 2, the third is
        // chosen.
        if (camera->IsActive() && (!chosen || camera->Priority() >= chosen->Priority()))
        {
            chosen = camera;
        }
    }
    return chosen;
}
}
