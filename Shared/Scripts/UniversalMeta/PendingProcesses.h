#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAppRatingFlowController;
class IDailyLoginRewardsController;
class IGameSelectionController;
class IInterstitialAdsController;
class IPremiumIAPBundleController;
class IUIBlockerController;
class UnaskedScreens;
}

namespace Corvalenta::Shared
{
class BusyLocks;
class IUniversalMetaAnalyticsController;
class MetaScreenState;

// The pass between levels over what waits for the player.
class PendingProcesses final : public Service, public IInitializable
{
public:
    PendingProcesses(BusyLocks& busyLocks, MetaScreenState& screen, IUniversalMetaAnalyticsController& analytics,
                     Application::IInterstitialAdsController& interstitialAds,
                     Application::IUIBlockerController& uiBlocker,
                     Application::IDailyLoginRewardsController& dailyLoginRewards,
                     Application::IGameSelectionController& gameSelection,
                     Application::IPremiumIAPBundleController& bundles,
                     Application::IAppRatingFlowController& appRating, Application::UnaskedScreens& unaskedScreens,
                     Application::GameId gameId);

    void Initialize() override;

    Task<> RunPass(CancellationToken ct);

private:
    Task<> ShowWhatWaits(CancellationToken ct);
    // True if there was something to show.
    Task<bool> AwaitShown(Task<> flow, CancellationToken ct);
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
    Application::UnaskedScreens& _unaskedScreens;
    Application::GameId _gameId;

    bool _isBeingLeft = false;
};
}
