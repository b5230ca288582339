/*
 * Gives one boost token reward in two steps: `ClaimReward` adds the tokens to the balance, and
 * `ShowReward` presents them and flies icons to the counter. The second step does not change the
 * balance.
 */
#include "Application/Scripts/BoostTokens/BoostTokensRewardHandler.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Rewards/AmountRewardUI.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"

namespace Corvalenta::Application
{
namespace
{
const TweenedIconsSourceKey SourceKey{"BoostTokensRewardHandler"};
}

BoostTokensRewardHandler::BoostTokensRewardHandler(const IBoostTokensRewardConfig& config,
                                                   IBoostTokensController& boostTokens, IUIBlockerController& uiBlocker,
                                                   IUIController& ui, ITweenedIconsController& tweenedIcons)
    : AmountRewardHandler(ui, tweenedIcons, boostTokens.GenericTweenedIconsTargetKey()),
      _config(config),
      _boostTokens(boostTokens),
      _uiBlocker(uiBlocker)
{
}

void BoostTokensRewardHandler::ClaimReward(const std::string& source)
{
    // Must come before the claim, which updates the count at once; otherwise the counter would
    // show the new total before the icons arrive.
    HoldCountersBack();
    _boostTokens.ClaimBoostTokenReward(_config, source, /*rewardMultiplier=*/1);
}

Task<> BoostTokensRewardHandler::ShowReward(CancellationToken ct)
{
    // Held until the coroutine ends, so it covers both the reward screen and the flight.
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    co_await ShowAndFlyFromCenter(
        std::make_shared<AmountRewardUIHandle>("Application/BoostTokensRewardUI", _config, _config.Amount()), SourceKey,
        ct);
}
}
