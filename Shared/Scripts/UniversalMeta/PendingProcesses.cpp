#include "Shared/Scripts/UniversalMeta/PendingProcesses.h"

#include "Application/Scripts/AppRatingFlow/IAppRatingFlowController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/Standstill.h"
#include "Shared/Scripts/UniversalMeta/Analytics/IUniversalMetaAnalyticsController.h"
#include "Shared/Scripts/UniversalMeta/BusyLocks.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// Passes that follow each other more quickly belong to the same break. Some games start one in every frame between two
// matches. The game's time counts, because it stands still behind the advertisement that often comes in between.
constexpr double SecondsBetweenBreaks = 1;
}

PendingProcesses::PendingProcesses(BusyLocks& busyLocks, MetaScreenState& screen,
                                   IUniversalMetaAnalyticsController& analytics,
                                   IInterstitialAdsController& interstitialAds, IUIBlockerController& uiBlocker,
                                   IDailyLoginRewardsController& dailyLoginRewards,
                                   IGameSelectionController& gameSelection, IPremiumIAPBundleController& bundles,
                                   IAppRatingFlowController& appRating, GameId gameId, const Clock& clock)
    : _busyLocks(busyLocks),
      _screen(screen),
      _analytics(analytics),
      _interstitialAds(interstitialAds),
      _uiBlocker(uiBlocker),
      _dailyLoginRewards(dailyLoginRewards),
      _gameSelection(gameSelection),
      _bundles(bundles),
      _appRating(appRating),
      _gameId(std::move(gameId)),
      _clock(clock)
{
}

void PendingProcesses::Initialize()
{
    _gameSelection.NextGameRequested().Subscribe(this, [this](const GameId& next)
                                                 { _isBeingLeft = _isBeingLeft || next != _gameId; });
}

Task<> PendingProcesses::RunPass(CancellationToken ct)
{
    if (_isBeingLeft)
    {
        // Anything shown now would cover the next game. Returning is no better: many games show an advertisement after
        // this call.
        co_await Forever();
    }
    const double now = _clock.Now();
    _hasSeenGames = _hasSeenGames && now < _lastPass + SecondsBetweenBreaks;
    _lastPass = now;
    if (_busyLocks.IsBusy() || _screen.IsInFocusMode())
    {
        co_return;
    }
    const Utils::Scope noInterstitials = _interstitialAds.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    co_await ShowWhatWaits(ct);
    _lastPass = _clock.Now();
    _screen.CheckForGameSelectionNotification();
    _screen.CheckForShopNotification();
    _screen.CheckForBundleStatus();
    _screen.CheckForGameSelectionLockedState();
}

// None of the four flows may wait for a frame if it has nothing to show. Some games call this in every frame, and their
// menus would never react if input were blocked each time.
Task<> PendingProcesses::ShowWhatWaits(CancellationToken ct)
{
    const Utils::Scope busy = _busyLocks.MarkAsBusy();
    // Popups and the highlight can still be touched, because each of them lifts the block while it waits for the
    // player.
    const auto blockedInput = _uiBlocker.AddUIBlock(UIBlockType::Blocked);

    co_await WaitForPlay();
    co_await AwaitFlow(_dailyLoginRewards.TryShowDailyRewardFlow(ct), ct);
    co_await AwaitFlow(TryShowGameSelectionTutorial(ct), ct);
    co_await AwaitFlow(_bundles.TryShowUpsellPopupForPremiumBundle(_gameId.ToString(), ct), ct);
    co_await AwaitFlow(_appRating.TryShowAppRatingFlow(ct), ct);
}

Task<> PendingProcesses::AwaitFlow(Task<> flow, CancellationToken ct)
{
    co_await std::move(flow);
    // A cancelled screen closes without an exception, so the token has to be checked here.
    ct.ThrowIfCancelled();
    co_await WaitForPlay();
}

Task<> PendingProcesses::WaitForPlay()
{
    co_await WaitUntil([this] { return !_isBeingLeft && !Standstill::IsOn(); });
}

bool PendingProcesses::IsGameSelectionTutorialDue() const
{
    // Whoever comes back from the list would otherwise be sent there again at once, and could start no other match.
    return !_hasSeenGames && _gameSelection.IsGameSelectionAvailable() &&
           !(_gameSelection.IsGameSelectionLocked() && _gameSelection.IsPlayingPromotedGame()) &&
           (_gameSelection.ShouldShowForcedSecondGameTutorial() || _gameSelection.ShouldShowGameSelectionTutorial()) &&
           _screen.CanPressGamesButton();
}

Task<> PendingProcesses::TryShowGameSelectionTutorial(CancellationToken ct)
{
    _screen.CheckForGameSelectionLockedState();
    if (!IsGameSelectionTutorialDue())
    {
        co_return;
    }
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
    // A player who leaves for another game does not come back. In that case this wait never completes, and ends when
    // the game does.
    co_await WaitUntil([&] { return !isOpen() && !isHighlighted && !_isBeingLeft; });
    _hasSeenGames = true;
    _analytics.SendHighlightGameSelectionReturn();
}
}
