/*
 * Names the fields of the component for the engine, and passes the scene's start camera to
 * whichever camera controller the caller supplies.
 */
#include "Games/DodorEvovuv/Scripts/Gameplay/GameplayEngine.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Shared/Scripts/Camera/ICameraController.h"

namespace Corvalenta::DodorEvovuv
{
COMPONENT(GameplayEngine, Component, _rewardsDataConfig, _upgradesDataConfig, _startCamera)

void GameplayEngine::ActivateStartCamera(Shared::ICameraController& cameraController)
{
    // `_startCamera` must be set in the scene, because it is dereferenced without a check.
    cameraController.ApplyCamera(*_startCamera);
}
}
