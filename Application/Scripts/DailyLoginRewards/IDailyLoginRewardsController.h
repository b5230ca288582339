#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IDailyLoginRewardsController
{
public:
    // The calendar alone: it gives nothing.
    virtual Task<> ShowDailyRewardWindow(CancellationToken ct) = 0;
    // Only if there is something to claim today.
    virtual Task<> TryShowDailyRewardFlow(CancellationToken ct) = 0;

protected:
    ~IDailyLoginRewardsController() = default;
};
}
