/*
 * Pays out a star reward and shows it. ClaimReward passes the amount to the road controller, which
 * changes the save state; ShowReward only presents the reward and flies its icons from the road's
 * source key to the target key given to the base class.
 */
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardHandler.h"

#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/Rewards/AmountRewardUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

namespace Corvalenta::Application
{
MissionRoadPointsRewardHandler::MissionRoadPointsRewardHandler(const IMissionRoadPointsRewardConfig& config,
                                                               IMissionRoadController& road, IUIController& ui,
                                                               ISaveStateController& saveState,
                                                               ITweenedIconsController& tweenedIcons)
    : AmountRewardHandler(ui, tweenedIcons, road.GenericTweenedIconsTargetKey()),
      _config(config),
      _road(road),
      _saveState(saveState)
{
}

void MissionRoadPointsRewardHandler::ClaimReward(const std::string& source)
{
    // Comes before GainPoints, because that call sends the change to the save state before it
    // returns.
    HoldCountersBack();
    // Without a current game the stars are recorded under an empty GameId.
    _road.GainPoints(_config.Amount(), _saveState.GetCurrentState().GetCurrentGame().value_or(GameId{}), source);
}

Task<> MissionRoadPointsRewardHandler::ShowReward(CancellationToken ct)
{
    return ShowAndFly(
        std::make_shared<AmountRewardUIHandle>("Application/MissionRoadPointsRewardUI", _config, _config.Amount()),
        _road.GenericTweenedIconsSourceKey(), std::move(ct));
}
}
