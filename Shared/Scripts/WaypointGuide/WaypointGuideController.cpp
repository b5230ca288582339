/*
 * Subscribes to each added target and carries its activity over into the shared list that the
 * compasses read. Removal ends the subscription before it clears the list entry, so that a later
 * change cannot add the target again.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideController.h"

#include "Engine/Core/Log.h"

namespace Corvalenta::Shared
{
void WaypointGuideController::AddWaypoint(IWaypointGuideTarget& target)
{
    const Ref waypoint{target};
    if (_targets.contains(waypoint))
    {
        LogWarning("Target had already been added to dictionary");
        return;
    }
    _targets[waypoint] = target.IsWaypointActive().Subscribe(
        [this, waypoint](bool isActive)
        {
            if (isActive)
            {
                _activeTargets->Add(waypoint);
            }
            else
            {
                _activeTargets->Remove(waypoint);
            }
        });
}

void WaypointGuideController::RemoveWaypoint(const Ref<IWaypointGuideTarget>& target)
{
    if (_targets.erase(target) > 0)
    {
        _activeTargets->Remove(target);
    }
}
}
