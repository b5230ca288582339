#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IPregameChestUnlockingController
{
public:
    // Chests of earlier sessions, before the first game.
    virtual Task<> HandleShowingAllPendingChests(CancellationToken ct) = 0;

protected:
    ~IPregameChestUnlockingController() = default;
};
}
