#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// What happens where the player walks, and the one place to which the needle leads him.
class ITriggerZonesController
{
public:
    virtual void SetupAfterSceneLoad() = 0;
    // The next time that he walks in. The zone is there only while enough has been sold.
    virtual Task<> WaitUntilPlayerEnteredNextLevelZone(CancellationToken ct) = 0;
    virtual void SetWaypointsAllowed(bool isAllowed) = 0;

protected:
    ~ITriggerZonesController() = default;
};
}
