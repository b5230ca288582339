/*
 * Declares the handler that MissionRoadController creates for a star reward. The base class
 * supplies the showing and flying of icons, while this class says where the stars go.
 */
#pragma once

#include "Application/Scripts/Rewards/AmountRewardHandler.h"

namespace Corvalenta::Application
{
class IMissionRoadController;
class IMissionRoadPointsRewardConfig;
class ISaveStateController;

// Adds the stars of a reward as if the running game had given them.
class MissionRoadPointsRewardHandler final : public AmountRewardHandler
{
public:
    MissionRoadPointsRewardHandler(const IMissionRoadPointsRewardConfig& config, IMissionRoadController& road,
                                   IUIController& ui, ISaveStateController& saveState,
                                   ITweenedIconsController& tweenedIcons);

private:
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    // Not owned: the reward's config must outlive the handler.
    const IMissionRoadPointsRewardConfig& _config;
    IMissionRoadController& _road;
    ISaveStateController& _saveState;
};
}
