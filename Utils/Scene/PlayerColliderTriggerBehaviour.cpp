/*
 * Turns the enter and exit events of tagged colliders into one observable flag, through a pending
 * value that a delayed task publishes.
 */
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Utils
{
REGISTER(PlayerColliderTriggerBehaviour)

void PlayerColliderTriggerBehaviour::Note(const Collider& other, bool isInTrigger)
{
    if (other.GetNode().Tag() == "Player")
    {
        _lastIsPlayerInTrigger = isInTrigger;
        // Only the first event starts a task; later ones just replace the pending value.
        if (!std::exchange(_isSettingValueNextFrame, true))
        {
            SetValueNextFrame().Forget();
        }
    }
}

Task<> PlayerColliderTriggerBehaviour::SetValueNextFrame()
{
    co_await NextFrame();
    // Cleared before the property changes, so that an event caused by a subscriber can start a new
    // task.
    _isSettingValueNextFrame = false;
    _isPLayerInTrigger = _lastIsPlayerInTrigger;
}
}
