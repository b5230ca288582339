#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class IAppRatingFlowController;
class IDailyLoginRewardsController;
class IGameSelectionController;
class IInterstitialAdsController;
class IPremiumIAPBundleController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class BusyLocks;
class IUniversalMetaAnalyticsController;
class MetaScreenState;

// Shows between two levels what is due for the player: see `IUniversalMetaController::HandleAnyPendingProcess`.
class PendingProcesses final : public Service, public IInitializable
{
public:
    PendingProcesses(BusyLocks& busyLocks, MetaScreenState& screen, IUniversalMetaAnalyticsController& analytics,
                     Application::IInterstitialAdsController& interstitialAds,
                     Application::IUIBlockerController& uiBlocker,
                     Application::IDailyLoginRewardsController& dailyLoginRewards,
                     Application::IGameSelectionController& gameSelection,
                     Application::IPremiumIAPBundleController& bundles,
                     Application::IAppRatingFlowController& appRating, Application::GameId gameId, const Clock& clock);

    void Initialize() override;

    Task<> RunPass(CancellationToken ct);

private:
    Task<> ShowWhatWaits(CancellationToken ct);
    Task<> AwaitFlow(Task<> flow, CancellationToken ct);
    // Waits until the player is back in this game, so that nothing appears over a screen of the shell or over the next
    // game.
    Task<> WaitForPlay();
    bool IsGameSelectionTutorialDue() const;
    Task<> TryShowGameSelectionTutorial(CancellationToken ct);

    BusyLocks& _busyLocks;
    MetaScreenState& _screen;
    IUniversalMetaAnalyticsController& _analytics;
    Application::IInterstitialAdsController& _interstitialAds;
    Application::IUIBlockerController& _uiBlocker;
    Application::IDailyLoginRewardsController& _dailyLoginRewards;
    Application::IGameSelectionController& _gameSelection;
    Application::IPremiumIAPBundleController& _bundles;
    Application::IAppRatingFlowController& _appRating;
    Application::GameId _gameId;
    const Clock& _clock;

    bool _isBeingLeft = false;
    double _lastPass = 0; // when the last pass began or ended
    // Whether the player has been sent to the list of games in this break, and has come back.
    bool _hasSeenGames = false;
};
}
