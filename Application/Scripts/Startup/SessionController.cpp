#include "Application/Scripts/Startup/SessionController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkHelper.h"
#include "Application/Scripts/DeferredDeepLink/IDeferredDeepLinkController.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameInitialization/RequestedGame.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/PregameChestUnlocking/IPregameChestUnlockingController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Startup/GameRunLoop.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
SessionController::SessionController(ISaveStateController& saveState,
                                     IPregameChestUnlockingController& pregameChestUnlocking,
                                     IGameInfoProvider& gameInfoProvider, IGameUnlockingController& gameUnlocking,
                                     IDeferredDeepLinkController& deferredDeepLink, IAnalyticsController& analytics,
                                     IApplicationAnalyticsController& applicationAnalytics,
                                     IMissionRoadController& missionRoad, IBoostPassController& boostPass,
                                     IInterstitialAdsController& interstitialAds,
                                     IMissionSystemController& missionSystem, IGameSelectionController& gameSelection,
                                     IUniversalBottomMetaBarController& bottomMetaBar, GameRunLoop& gameRunLoop)
    : _saveState(saveState),
      _pregameChestUnlocking(pregameChestUnlocking),
      _gameInfoProvider(gameInfoProvider),
      _gameUnlocking(gameUnlocking),
      _deferredDeepLink(deferredDeepLink),
      _analytics(analytics),
      _applicationAnalytics(applicationAnalytics),
      _missionRoad(missionRoad),
      _boostPass(boostPass),
      _interstitialAds(interstitialAds),
      _missionSystem(missionSystem),
      _gameSelection(gameSelection),
      _bottomMetaBar(bottomMetaBar),
      _gameRunLoop(gameRunLoop)
{
}

Task<> SessionController::StartApplication(CancellationToken ct)
{
    _saveState.ModifyState(IncreaseSessionCountCommand{});
    const std::optional<GameId> chosenMeanwhile = co_await OfferPendingChests(ct);

    GameId startingGame = ChooseStartingGame();
    if (!_saveState.GetCurrentState().FirstTimeUserExperienceSaveState->FirstGame)
    {
        WelcomeNewPlayer(startingGame);
    }
    // A first game is what the player is welcomed with, and a game played before what the session goes on with.
    std::optional<GameId> currentGame = chosenMeanwhile ? chosenMeanwhile : FindRequestedGame(_gameInfoProvider);
    if (!currentGame)
    {
        currentGame = KnownGame(_saveState.GetCurrentState().GetCurrentGame(), "the saved current game");
    }
    startingGame = currentGame.value_or(startingGame);
    SendStartApplication();

    co_await WhenAll(_missionRoad.Setup(ct), _boostPass.Setup(ct), _interstitialAds.Setup(ct),
                     _missionSystem.Setup(ct));
    if (!currentGame && _gameSelection.IsGameSelectionAvailable())
    {
        const auto chosenGame = co_await _bottomMetaBar.ShowGameSelectionFirstTime(startingGame, ct);
        startingGame = chosenGame.value_or(startingGame);
    }
    co_await _gameRunLoop.Run(startingGame, ct);
}

// The back key opens the list of games over these offers too, and no game is there yet to hear its "Play".
Task<std::optional<GameId>> SessionController::OfferPendingChests(CancellationToken ct)
{
    std::optional<GameId> chosen;
    const Subscription choices =
        _gameSelection.NextGameRequested().Subscribe([&chosen](const GameId& game) { chosen = game; });
    co_await _pregameChestUnlocking.HandleShowingAllPendingChests(ct);
    co_return chosen;
}

GameId SessionController::ChooseStartingGame() const
{
    GameId startingGame("raraduvavad");
    for (const GameUnlockRequirement& unlock : _gameUnlocking.GetUnlocks())
    {
        if (const auto game = KnownGame(unlock.Game, "the unlock order"))
        {
            startingGame = *game;
            break;
        }
    }
    if (const auto game = GameOfDeepLink())
    {
        LogInfo("Setting starting game to '{}' from deferred deep link.", game->ToString());
        startingGame = *game;
    }
    return FindRequestedGame(_gameInfoProvider).value_or(startingGame);
}

std::optional<GameId> SessionController::GameOfDeepLink() const
{
    const auto link = _deferredDeepLink.GetFetchedDeepLink();
    return KnownGame(link ? TryParseGameIdFromDeepLink(*link) : std::nullopt, "the deferred deep link");
}

// The run loop would repeat an unknown game for ever, at every later start too.
std::optional<GameId> SessionController::KnownGame(std::optional<GameId> id, const char* source) const
{
    if (id && !_gameInfoProvider.GetGameInfo(*id))
    {
        LogWarning("There is no game '{}', which {} names.", id->ToString(), source);
        return std::nullopt;
    }
    return id;
}

void SessionController::WelcomeNewPlayer(const GameId& startingGame)
{
    _saveState.ModifyState(SaveFirstGameCommandIfEmpty{startingGame.ToString()});
    _gameUnlocking.UnlockSpecificGame(startingGame);
    _analytics.SetUserProperty({UserProperties::StartingGame, startingGame.ToString()});
}

void SessionController::SendStartApplication()
{
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    _applicationAnalytics.SendStartApplication(state.SessionCount, state.SoftCurrency,
                                               state.StatsSaveState->ChestsOpenedCount);
}
}
