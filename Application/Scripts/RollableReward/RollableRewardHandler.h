/*
 * Declares a handler that stands in front of another one, which is chosen when it loads.
 */
#pragma once

#include "Application/Scripts/Rewards/RewardHandler.h"

namespace Corvalenta::Application
{
class IRollableRewardConfig;
class IRollableRewardController;

class RollableRewardHandler final : public RewardHandler
{
public:
    RollableRewardHandler(const IRollableRewardConfig& config, IRollableRewardController& controller)
        : _config(config), _controller(controller)
    {
    }

    // False before `Load`, and if nothing on the list is of use to the player.
    bool CanRewardBeClaimed() const override { return _rolled && _rolled->CanRewardBeClaimed(); }

private:
    Task<> LoadReward(CancellationToken ct) override;
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    // Read when loading, so the config must live at least until then.
    const IRollableRewardConfig& _config;
    IRollableRewardController& _controller;
    // Already loaded when it is set; empty if nothing could be drawn.
    Owned<RewardHandler> _rolled;
};
}
