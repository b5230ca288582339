/*
 * Turns the transition calls into the animator triggers "Enter" and "Exit", which must match the
 * names in the truck's animator, and passes the truck's camera to the camera controller.
 */
#include "Games/RaraDuvavad/Scripts/LevelTransition/LevelTransitionEngine.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Shared/Scripts/Camera/ICameraController.h"

namespace Corvalenta::RaraDuvavad
{
COMPONENT(LevelTransitionEngine, Component, _animator, _camera)

void LevelTransitionEngine::StartLevelTransition()
{
    _animator->SetTrigger("Enter");
}

void LevelTransitionEngine::ExitLevelTransition()
{
    _animator->SetTrigger("Exit");
}

void LevelTransitionEngine::ActivateCamera(Shared::ICameraController& cameras)
{
    cameras.ApplyCamera(*_camera);
}
}
