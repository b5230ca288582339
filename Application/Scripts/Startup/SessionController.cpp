#include "Application/Scripts/Startup/SessionController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkHelper.h"
#include "Application/Scripts/DeferredDeepLink/IDeferredDeepLinkController.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameInitialization/RequestedGame.h"
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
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
SessionController::SessionController(Services services) : _services(services) {}

Task<> SessionController::StartApplication(CancellationToken ct)
{
    _services.SaveState.ModifyState(IncreaseSessionCountCommand{});
    const std::optional<GameId> chosenMeanwhile = co_await OfferPendingChests(ct);

    GameId startingGame = ChooseStartingGame();
    if (!_services.SaveState.GetCurrentState().FirstTimeUserExperienceSaveState->FirstGame)
    {
        WelcomeNewPlayer(startingGame);
    }
    const std::optional<GameId> requestedGame = FindRequestedGame(_services.GameInfoProvider);
    if (requestedGame)
    {
        // The player has chosen his game, as others do in the list of games, and is not led to a second one.
        _services.SaveState.ModifyState(SetHasSeenForcedSecondGameTutorialCommand{});
    }
    // A game that the player has chosen or played last takes the place of the starting game, which is meant for new
    // players.
    std::optional<GameId> currentGame = chosenMeanwhile ? chosenMeanwhile : requestedGame;
    if (!currentGame)
    {
        currentGame = KnownGame(_services.SaveState.GetCurrentState().GetCurrentGame(), "the saved current game");
    }
    startingGame = currentGame.value_or(startingGame);
    SendStartApplication();

    co_await WhenAll(_services.MissionRoad.Setup(ct), _services.BoostPass.Setup(ct),
                     _services.InterstitialAds.Setup(ct), _services.MissionSystem.Setup(ct));
    if (!currentGame && _services.GameSelection.IsGameSelectionAvailable())
    {
        const auto chosenGame = co_await _services.BottomMetaBar.ShowGameSelectionFirstTime(startingGame, ct);
        startingGame = chosenGame.value_or(startingGame);
    }
    co_await _services.Games.Run(startingGame, ct);
}

// The back key opens the list of games above these offers too. No game is running yet that would react to the player's
// choice, so it is returned instead.
Task<std::optional<GameId>> SessionController::OfferPendingChests(CancellationToken ct)
{
    std::optional<GameId> chosen;
    const Subscription choices =
        _services.GameSelection.NextGameRequested().Subscribe([&chosen](const GameId& game) { chosen = game; });
    co_await _services.PregameChestUnlocking.HandleShowingAllPendingChests(ct);
    co_return chosen;
}

GameId SessionController::ChooseStartingGame() const
{
    GameId startingGame("raraduvavad"); // if the unlock order names no game that exists
    for (const GameUnlockRequirement& unlock : _services.GameUnlocking.GetUnlocks())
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
    return FindRequestedGame(_services.GameInfoProvider).value_or(startingGame);
}

std::optional<GameId> SessionController::GameOfDeepLink() const
{
    const auto link = _services.DeferredDeepLink.GetFetchedDeepLink();
    return KnownGame(link ? TryParseGameIdFromDeepLink(*link) : std::nullopt, "the deferred deep link");
}

// Returns `id` only if the game exists. The run loop would try to start an unknown game forever, and again after each
// restart of the program.
std::optional<GameId> SessionController::KnownGame(std::optional<GameId> id, const char* source) const
{
    if (id && !_services.GameInfoProvider.GetGameInfo(*id))
    {
        LogWarning("There is no game '{}', which {} names.", id->ToString(), source);
        return std::nullopt;
    }
    return id;
}

void SessionController::WelcomeNewPlayer(const GameId& startingGame)
{
    _services.SaveState.ModifyState(SaveFirstGameCommandIfEmpty{startingGame.ToString()});
    _services.GameUnlocking.UnlockSpecificGame(startingGame);
    _services.Analytics.SetUserProperty({UserProperties::StartingGame, startingGame.ToString()});
}

void SessionController::SendStartApplication()
{
    const ApplicationSaveState& state = _services.SaveState.GetCurrentState();
    _services.ApplicationAnalytics.SendStartApplication(state.SessionCount, state.SoftCurrency,
                                                        state.StatsSaveState->ChestsOpenedCount);
}
}
