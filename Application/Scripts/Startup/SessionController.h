#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class GameRunLoop;
class IAnalyticsController;
class IApplicationAnalyticsController;
class IBoostPassController;
class IDeferredDeepLinkController;
class IGameInfoProvider;
class IGameSelectionController;
class IGameUnlockingController;
class IInterstitialAdsController;
class IMissionRoadController;
class IMissionSystemController;
class IPregameChestUnlockingController;
class ISaveStateController;
class IUniversalBottomMetaBarController;

// A session of the player, from the choice of the first game on.
class SessionController final : public Service
{
public:
    SessionController(ISaveStateController& saveState, IPregameChestUnlockingController& pregameChestUnlocking,
                      IGameInfoProvider& gameInfoProvider, IGameUnlockingController& gameUnlocking,
                      IDeferredDeepLinkController& deferredDeepLink, IAnalyticsController& analytics,
                      IApplicationAnalyticsController& applicationAnalytics, IMissionRoadController& missionRoad,
                      IBoostPassController& boostPass, IInterstitialAdsController& interstitialAds,
                      IMissionSystemController& missionSystem, IGameSelectionController& gameSelection,
                      IUniversalBottomMetaBarController& bottomMetaBar, GameRunLoop& gameRunLoop);

    // Ends with the application.
    Task<> StartApplication(CancellationToken ct);

private:
    // Returns the game that the player has chosen meanwhile, if any.
    Task<std::optional<GameId>> OfferPendingChests(CancellationToken ct);
    GameId ChooseStartingGame() const;
    std::optional<GameId> GameOfDeepLink() const;
    std::optional<GameId> KnownGame(std::optional<GameId> id, const char* source) const;
    void WelcomeNewPlayer(const GameId& startingGame);
    void SendStartApplication();

    ISaveStateController& _saveState;
    IPregameChestUnlockingController& _pregameChestUnlocking;
    IGameInfoProvider& _gameInfoProvider;
    IGameUnlockingController& _gameUnlocking;
    IDeferredDeepLinkController& _deferredDeepLink;
    IAnalyticsController& _analytics;
    IApplicationAnalyticsController& _applicationAnalytics;
    IMissionRoadController& _missionRoad;
    IBoostPassController& _boostPass;
    IInterstitialAdsController& _interstitialAds;
    IMissionSystemController& _missionSystem;
    IGameSelectionController& _gameSelection;
    IUniversalBottomMetaBarController& _bottomMetaBar;
    GameRunLoop& _gameRunLoop;
};
}
