#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IRollableRewardConfig;
class RewardHandler;

class IRollableRewardController
{
public:
    // Draws one of the rewards. Returns its handler, ready to be claimed, or an empty one if no reward is of use to the
    // player. In spite of its name, the method is used for the shop's packs and not for chests.
    virtual Task<Owned<RewardHandler>> RollRewardFromChest(const IRollableRewardConfig& config,
                                                           CancellationToken ct) = 0;

protected:
    ~IRollableRewardController() = default;
};
}
