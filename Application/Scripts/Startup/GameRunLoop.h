#pragma once

#include "Application/Scripts/GameInitialization/GameFactories.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <optional>

namespace Corvalenta
{
class Clock;
class Preferences;
}

namespace Corvalenta::Application
{
class IAdsController;
class IAnalyticsController;
class IApplicationAnalyticsController;
class IGameInfoProvider;
class IGameSelectionController;
class IGameUnlockingController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class IRemoteConfigController;
class ISaveStateController;
class IStatsController;
class IUIController;
class IUniversalBottomMetaBarController;
class IUserFunnelAnalyticsController;

// Runs one game after the other. Nothing else begins or ends a game.
class GameRunLoop final : public Service
{
public:
    struct Services
    {
        GameFactories& Factories;
        IGameInfoProvider& GameInfoProvider;
        ILoadingScreenController& LoadingScreen;
        IAdsController& Ads;
        IStatsController& Stats;
        ISaveStateController& SaveState;
        IAnalyticsController& Analytics;
        IApplicationAnalyticsController& ApplicationAnalytics;
        IUserFunnelAnalyticsController& UserFunnelAnalytics;
        IRemoteConfigController& RemoteConfig;
        IGameUnlockingController& GameUnlocking;
        IGameSelectionController& GameSelection;
        IInterstitialAdsController& InterstitialAds;
        IMissionSystemController& MissionSystem;
        IUIController& UI;
        IUniversalBottomMetaBarController& BottomMetaBar;
        Preferences& DevicePreferences;
        Clock& Time;
    };

    explicit GameRunLoop(Services services);

    Task<> Run(GameId next, CancellationToken ct);

private:
    // Returns the game to be run next.
    Task<GameId> RunGame(GameId gameId, CancellationToken ct);
    // Lets the player choose from the list of games, after `failing` has failed several times.
    Task<GameId> ChooseGame(GameId failing, CancellationToken ct);
    Task<GameId> Play(GameContext& game, CancellationToken ct);
    Task<> AwaitAnotherGame(GameId running, std::optional<GameId>& requested, CancellationToken ct);
    void RecordEntry(const GameId& gameId);
    // Whether the player starts the second game in the unlock order for the first time, and a remote flag forces that
    // choice.
    bool IsForcedSecondGame(const GameId& gameId) const;

    // The number of runs in a row that have failed. Kept between starts of the program, because players may close it
    // when they see an error.
    int FailuresInARow() const;
    void SetFailuresInARow(int count);

    Services _services;
};
}
