#include "Shared/Scripts/UniversalMeta/PendingProcesses.h"

#include "Application/Scripts/AppRatingFlow/IAppRatingFlowController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Waits.h"
#include "Shared/Scripts/UniversalMeta/Analytics/IUniversalMetaAnalyticsController.h"
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Shared
{
using namespace Application;

PendingProcesses::PendingProcesses(BusyLocks& busyLocks, MetaScreenState& screen,
                                   IUniversalMetaAnalyticsController& analytics,
                                   IInterstitialAdsController& interstitialAds, IUIBlockerController& uiBlocker,
                                   IDailyLoginRewardsController& dailyLoginRewards,
                                   IGameSelectionController& gameSelection, IPremiumIAPBundleController& bundles,
                                   IAppRatingFlowController& appRating, GameId gameId)
    : _busyLocks(busyLocks),
      _screen(screen),
      _analytics(analytics),
      _interstitialAds(interstitialAds),
      _uiBlocker(uiBlocker),
      _dailyLoginRewards(dailyLoginRewards),
      _gameSelection(gameSelection),
      _bundles(bundles),
      _appRating(appRating),
      _gameId(std::move(gameId))
{
}

Task<> PendingProcesses::RunPass(CancellationToken ct)
{
    if (_busyLocks.IsBusy() || _screen.IsInFocusMode())
    {
        co_return;
    }
    const Utils::Scope noInterstitials = _interstitialAds.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    co_await ShowWhatWaits(ct);
    _screen.CheckForGameSelectionNotification();
    _screen.CheckForShopNotification();
    _screen.CheckForBundleStatus();
    _screen.CheckForGameSelectionLockedState();
}

// None of the four may take a frame where it has nothing to show: some games call this in every frame, and the block
// would make their menus dead.
Task<> PendingProcesses::ShowWhatWaits(CancellationToken ct)
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    // Popups and the highlight can be touched because each of them frees the input while it is idle.
    const auto blockedInput = _uiBlocker.AddUIBlock(UIBlockType::Blocked);

    co_await _dailyLoginRewards.TryShowDailyRewardFlow(ct);
    ct.ThrowIfCancelled();
    _screen.CheckForGameSelectionLockedState();
    if (IsGameSelectionTutorialDue())
    {
        co_await HighlightAndWaitForGameSelection(ct);
    }
    co_await _bundles.TryShowUpsellPopupForPremiumBundle(_gameId.ToString(), ct);
    ct.ThrowIfCancelled();
    co_await _appRating.TryShowAppRatingFlow(ct);
    // A screen that is cancelled only closes, and says nothing of it.
    ct.ThrowIfCancelled();
}

bool PendingProcesses::IsGameSelectionTutorialDue() const
{
    return _gameSelection.IsGameSelectionAvailable() &&
           !(_gameSelection.IsGameSelectionLocked() && _gameSelection.IsPlayingPromotedGame()) &&
           (_gameSelection.ShouldShowForcedSecondGameTutorial() || _gameSelection.ShouldShowGameSelectionTutorial()) &&
           _screen.CanPressGamesButton();
}

Task<> PendingProcesses::HighlightAndWaitForGameSelection(CancellationToken ct)
{
    Property<bool>& isHighlighted = _screen.IsGameSelectionHighlightRequired;
    const auto isOpen = [this] { return _busyLocks.HasBusyLock(BusyLocks::GameSelection); };

    isHighlighted.Set(true);
    _analytics.SendHighlightGameSelectionStart();
    co_await WaitUntil([&] { return isOpen() || !isHighlighted || !_screen.CanPressGamesButton(); });
    if (!isOpen())
    {
        isHighlighted.Set(false);
        co_return;
    }
    _analytics.SendHighlightGameSelectionPress();
    co_await WaitUntil([&] { return !isOpen() && !isHighlighted; });
    _analytics.SendHighlightGameSelectionReturn();
}
}
