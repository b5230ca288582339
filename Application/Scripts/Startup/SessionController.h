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

// Runs a session of the player: chooses the first game, and then runs games until the application ends.
class SessionController final : public Service
{
public:
    struct Services
    {
        ISaveStateController& SaveState;
        IPregameChestUnlockingController& PregameChestUnlocking;
        IGameInfoProvider& GameInfoProvider;
        IGameUnlockingController& GameUnlocking;
        IDeferredDeepLinkController& DeferredDeepLink;
        IAnalyticsController& Analytics;
        IApplicationAnalyticsController& ApplicationAnalytics;
        IMissionRoadController& MissionRoad;
        IBoostPassController& BoostPass;
        IInterstitialAdsController& InterstitialAds;
        IMissionSystemController& MissionSystem;
        IGameSelectionController& GameSelection;
        IUniversalBottomMetaBarController& BottomMetaBar;
        GameRunLoop& Games;
    };

    explicit SessionController(Services services);

    // Returns only when the application ends.
    Task<> StartApplication(CancellationToken ct);

private:
    // Offers the chests of earlier sessions. Returns the game that the player has chosen in the meantime, if any.
    Task<std::optional<GameId>> OfferPendingChests(CancellationToken ct);
    GameId ChooseStartingGame() const;
    std::optional<GameId> GameOfDeepLink() const;
    std::optional<GameId> KnownGame(std::optional<GameId> id, const char* source) const;
    void WelcomeNewPlayer(const GameId& startingGame);
    void SendStartApplication();

    Services _services;
};
}
