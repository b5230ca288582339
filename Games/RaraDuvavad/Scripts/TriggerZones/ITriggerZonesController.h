#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// What happens in the zones that the player walks into, and which of them the needle points to.
class ITriggerZonesController
{
public:
    virtual void SetupAfterSceneLoad() = 0;
    // Returns the next time that the player enters the zone, which appears only when enough logs have been sold.
    virtual Task<> WaitUntilPlayerEnteredNextLevelZone(CancellationToken ct) = 0;
    virtual void SetWaypointsAllowed(bool isAllowed) = 0;

protected:
    ~ITriggerZonesController() = default;
};
}
