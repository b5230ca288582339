#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// Gives the player a reward on each day.
class IDailyLoginRewardsController
{
public:
    // Shows the calendar only, without giving a reward.
    virtual Task<> ShowDailyRewardWindow(CancellationToken ct) = 0;
    // Shows the calendar and then gives today's reward. Does nothing if there is none to claim today.
    virtual Task<> TryShowDailyRewardFlow(CancellationToken ct) = 0;

protected:
    ~IDailyLoginRewardsController() = default;
};
}
