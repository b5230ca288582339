/*
 * Registers the stand's fields by name and lends its focus camera for as long as the caller keeps
 * the returned scope.
 */
#include "Games/GameHub/Scripts/Chests/ChestSlotBehaviour.h"

#include "Shared/Scripts/Camera/ICameraController.h"

namespace Corvalenta::GameHub
{
COMPONENT(ChestSlotBehaviour, ChestStand, _focusCamera, _playerColliderTrigger, _waypoint, _spawnClip, _openClip,
          _moveCameraClip, _chestDisappearClip)

Utils::Scope ChestSlotBehaviour::PushFocusCamera(Shared::ICameraController& cameras) const
{
    return cameras.PushCamera(*_focusCamera);
}
}
