#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IRollableRewardConfig;
class RewardHandler;

class IRollableRewardController
{
public:
    // One of the rewards, ready to be claimed.
    virtual Task<Owned<RewardHandler>> RollRewardFromChest(const IRollableRewardConfig& config,
                                                           CancellationToken ct) = 0;

protected:
    ~IRollableRewardController() = default;
};
}
