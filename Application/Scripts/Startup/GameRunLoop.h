#pragma once

#include "Application/Scripts/GameInitialization/GameFactories.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <optional>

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
class IUserFunnelAnalyticsController;

// Runs one game after the other. Nothing else begins or ends a game.
class GameRunLoop final : public Service
{
public:
    GameRunLoop(GameFactories& gameFactories, IGameInfoProvider& gameInfoProvider,
                ILoadingScreenController& loadingScreen, IAdsController& ads, IStatsController& stats,
                ISaveStateController& saveState, IAnalyticsController& analytics,
                IApplicationAnalyticsController& applicationAnalytics,
                IUserFunnelAnalyticsController& userFunnelAnalytics, IRemoteConfigController& remoteConfig,
                IGameUnlockingController& gameUnlocking, IGameSelectionController& gameSelection,
                IInterstitialAdsController& interstitialAds, IMissionSystemController& missionSystem,
                IUIController& ui);

    Task<> Run(GameId next, CancellationToken ct);

private:
    // Returns the game to be run next.
    Task<GameId> RunGame(GameId gameId, CancellationToken ct);
    Task<GameId> Play(GameContext& game, CancellationToken ct);
    Task<> AwaitAnotherGame(GameId running, std::optional<GameId>& requested, CancellationToken ct);
    void RecordEntry(const GameId& gameId);
    bool IsForcedSecondGame(const GameId& gameId) const;

    GameFactories& _gameFactories;
    IGameInfoProvider& _gameInfoProvider;
    ILoadingScreenController& _loadingScreen;
    IAdsController& _ads;
    IStatsController& _stats;
    ISaveStateController& _saveState;
    IAnalyticsController& _analytics;
    IApplicationAnalyticsController& _applicationAnalytics;
    IUserFunnelAnalyticsController& _userFunnelAnalytics;
    IRemoteConfigController& _remoteConfig;
    IGameUnlockingController& _gameUnlocking;
    IGameSelectionController& _gameSelection;
    IInterstitialAdsController& _interstitialAds;
    IMissionSystemController& _missionSystem;
    IUIController& _ui;
};
}
