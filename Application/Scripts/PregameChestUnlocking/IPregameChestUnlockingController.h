#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IPregameChestUnlockingController
{
public:
    // Offers the player the chests that are left from earlier sessions. Called before the first game starts.
    virtual Task<> HandleShowingAllPendingChests(CancellationToken ct) = 0;

protected:
    ~IPregameChestUnlockingController() = default;
};
}
