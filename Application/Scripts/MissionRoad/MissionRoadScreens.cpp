/*
 * Shows the road and the celebration, and waits for each to be closed. Both follow the same
 * course: report the opening, build a handle, await the UI, report the closing and read the result
 * from the handle. MakeHandle gathers what the road's screen needs: progress and currency amounts,
 * icon keys, highlight flags, and MissionRoadClaims as the receiver of its callbacks.
 */
#include "Application/Scripts/MissionRoad/MissionRoadScreens.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/MissionRoad/MissionRoadAnalyticsController.h"
#include "Application/Scripts/MissionRoad/MissionRoadClaims.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Time/Standstill.h"

namespace Corvalenta::Application
{
MissionRoadScreens::MissionRoadScreens(CurrentMissionRoad& road, MissionRoadClaims& claims,
                                       MissionRoadAnalyticsController& analytics, IUIController& ui,
                                       IUIBlockerController& uiBlocker, IPremiumCurrencyController& premiumCurrency,
                                       IBoostTokensController& boostTokens, IGameInfoProvider& gameInfos,
                                       IHighlightController& highlights, ITweenedIconsController& tweenedIcons)
    : _road(road),
      _claims(claims),
      _analytics(analytics),
      _ui(ui),
      _uiBlocker(uiBlocker),
      _premiumCurrency(premiumCurrency),
      _boostTokens(boostTokens),
      _gameInfos(gameInfos),
      _highlights(highlights),
      _tweenedIcons(tweenedIcons)
{
}

Task<TabExit> MissionRoadScreens::ShowRoad(GameId gameId, std::string source, CancellationToken ct)
{
    // A copy, because the current step can change while the screen is open. It keeps the step
    // alive, and both reports name the same one.
    const std::shared_ptr<const IMissionRoadStep> step = _road.CurrentStep();
    if (!step)
    {
        LogWarning("MissionRoadController: Tried to show mission road UI without a current step. Ignoring.");
        // None is neither Closed nor OtherTab, so MissionRoadController does not go on to complete
        // the road or celebrate.
        co_return TabExit::None;
    }
    _analytics.SendRoadUIOpen(gameId, source, *step);
    // Built anew for each opening, as the handle carries the exit of one visit.
    const auto screen = MakeHandle();
    co_await _ui.AwaitUI(screen, ct);
    // Not reached if `ct` cancels the wait, so a cancelled visit reports no closing.
    _analytics.SendRoadUIClose(gameId, source, *step);
    co_return screen->Exit;
}

Task<bool> MissionRoadScreens::ShowCelebration(CancellationToken ct)
{
    // The celebration hides the play although it does not block the screens below it.
    const Standstill standstill;
    _analytics.SendNewRoadPopupOpen();
    const auto celebration = std::make_shared<MissionRoadCompletionCelebrationUIHandle>();
    co_await AwaitPopup(_ui, _uiBlocker, celebration, ct);
    _analytics.SendNewRoadPopupClose();
    // True lets the controller open the new road straight away; false leaves the player on the tab
    // they chose.
    co_return !celebration->HasTabClosed;
}

std::shared_ptr<MissionRoadUIHandle> MissionRoadScreens::MakeHandle() const
{
    const MissionRoadSaveState& record = _road.Record();
    // The two highlight flags are worked out once, here. With 1 completed step and no step reward
    // collected yet, the first is true; after MissionRoadMarkFirstRewardCollectedCommand has run,
    // it is false for later openings. The second also needs a game unlock that can be claimed now.
    // Both tiers show the same default price text.
    return std::make_shared<MissionRoadUIHandle>(MissionRoadUIData{
        .Road = _road.Steps(),
        .CompletedStepCount = _road.CompletedStepCount(),
        .ClaimableRewardsCount = _road.ClaimableRewardsCount(),
        .IsMidTierUnlocked = _road.IsUnlocked(MissionRoadTier::Mid),
        .IsHighTierUnlocked = _road.IsUnlocked(MissionRoadTier::High),
        .PremiumCurrencyAmount = _premiumCurrency.CurrentAmount(),
        .BoostTokensAmount = _boostTokens.TokensCount(),
        .GameInfoProvider = _gameInfos,
        .HighlightController = _highlights,
        .TweenedIconsController = _tweenedIcons,
        .PremiumCurrencyTargetKey = _premiumCurrency.GenericTweenedIconsTargetKey(),
        .PremiumCurrencySourceKey = _premiumCurrency.GenericTweenedIconsSourceKey(),
        .BoostTokensTargetKey = _boostTokens.GenericTweenedIconsTargetKey(),
        .BoostTokensSourceKey = _boostTokens.GenericTweenedIconsSourceKey(),
        .MidTierPriceText = MissionRoadClaims::DefaultPriceString,
        .HighTierPriceText = MissionRoadClaims::DefaultPriceString,
        .IsHighlightOfFirstRewardRequired = !record.HasCollectedFirstStepReward && record.CompletedStepsCount > 0,
        .IsHighlightOfFirstGameUnlockRequired =
            _road.HasAnyClaimableGameUnlockReward() && !record.HasCollectedFirstGameUnlockReward,
        .Callbacks = _claims,
    });
}
}
