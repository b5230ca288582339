/*
 * Runs the list of games and the page of a single game, and passes the player's choice on.
 * `ShowGameSelectionUI` opens the list and waits until it is hidden; tapping a card opens a page
 * above it, and "Play" on the page raises `_nextGameRequested` and lets the list close. Both
 * screens start in `BeginScreen`, so they share the viewed game and the closing flag. Tutorial
 * flags are written to the save state along the way, and decide later which tutorial is still due.
 */
#include "Application/Scripts/GameSelection/GameSelectionController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/ApplicationQuitting/IApplicationQuittingController.h"
#include "Application/Scripts/GameSelection/Analytics/IGameSelectionAnalyticsController.h"
#include "Application/Scripts/GameSelection/GameCatalog.h"
#include "Application/Scripts/GameSelection/GameCrossPromotion.h"
#include "Application/Scripts/GameSelection/GamePreferences.h"
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionGameFeature.h"
#include "Application/Scripts/GameSelection/LockedGameFlow.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Share/IShareController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"

#include <algorithm>

namespace Corvalenta::Application
{
GameSelectionController::GameSelectionController(Services services) : _services(services) {}

Task<> GameSelectionController::Setup(CancellationToken ct)
{
    return _services.Catalog.Setup(std::move(ct));
}

GameId GameSelectionController::RunningGame() const
{
    return _services.SaveState.GetCurrentState().GetCurrentGame().value_or(GameId());
}

// `OnGameSelected` sets the saved flag when the player presses "Play" on a page, which ends this
// tutorial for good.
bool GameSelectionController::ShouldShowForcedSecondGameTutorial() const
{
    return !IsPlayingPromotedGame() &&
           !_services.SaveState.GetCurrentState().GameSelectionSaveState->HasSeenForcedSecondGameTutorial &&
           _services.Catalog.HasReachedStarPassLevel(_services.Catalog.Config().ForceToPromotedGameAfterStarPassLevel);
}

// `BeginScreen` sets the saved flag, so opening either the list or a page ends this tutorial. The
// level is checked directly and not through `_isGameSelectionLocked`, which may be out of date
// until `UpdateGameSelectionLockedState` is called.
bool GameSelectionController::ShouldShowGameSelectionTutorial() const
{
    return !_services.SaveState.GetCurrentState().GameSelectionSaveState->HasSeenGameSelectionTutorial &&
           _services.Catalog.HasReachedStarPassLevel(_services.Catalog.Config().UnlockGameSelectionAfterStarPassLevel);
}

// Takes a snapshot: the property keeps its value when the level changes, until this is called
// again.
void GameSelectionController::UpdateGameSelectionLockedState()
{
    _isGameSelectionLocked =
        !_services.Catalog.HasReachedStarPassLevel(_services.Catalog.Config().UnlockGameSelectionAfterStarPassLevel);
}

bool GameSelectionController::IsGameSelectionAvailable() const
{
    return _services.GameUnlocking.GetUnlocks().size() > 1;
}

bool GameSelectionController::IsPlayingPromotedGame() const
{
    return _services.Catalog.PromotedGames().Contains(RunningGame());
}

bool GameSelectionController::HasNewPromotedGames() const
{
    // All three conditions are needed: a locked game cannot be started yet, and one that was
    // played is no longer new.
    return std::ranges::any_of(
        _services.Catalog.GameList(), [this](const GameUnlockingInfo& game)
        { return game.IsUnlocked && game.IsNew && _services.Catalog.PromotedGames().Contains(game.Id()); });
}

void GameSelectionController::LockInCurrentPromotedGamePath()
{
    // Without a scheduled path nothing is sent. The path is kept after sending, so a later call
    // reports the same value unless another one has been scheduled.
    if (_promotedGamePath)
    {
        _services.Analytics.SetUserProperty({UserProperties::PromotedGamePath, _promotedGamePath});
    }
}

Task<> GameSelectionController::TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct)
{
    if (IsPlayingPromotedGame())
    {
        co_return;
    }
    const auto blockedInput = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    if (const std::optional<GameId> promoted = co_await _services.CrossPromotion.TryPromote(currentGame, ct))
    {
        // Checked before the list opens, because "Play" sets this flag. The path is thus credited
        // to the promotion only for a player who had not yet started a game from a page.
        if (!_services.SaveState.GetCurrentState().GameSelectionSaveState->HasSeenForcedSecondGameTutorial)
        {
            SchedulePromotedGamePath("cross-promotion");
        }
        // The result is not needed here, since the game to start is announced through
        // `_nextGameRequested`.
        co_await ShowGameSelectionUI(*promoted, "game-promotion", {}, /*isClosingAllowed=*/true, {}, ct);
    }
}

// Runs for the list and again for each page that is opened from it, so a page takes over
// `_currentShownGame` from the list.
GameScreenData GameSelectionController::BeginScreen(std::vector<GameUnlockingInfo> gameList, const GameId& game,
                                                    const Utils::BreadCrumb& source)
{
    _services.SaveState.ModifyState(SetHasSeenGameSelectionTutorialCommand{});
    // The flag stays true after an earlier list was closed. Without this reset, the next list
    // would start with the request to close already made.
    _readyToCloseGameSelection = false;
    _currentShownGame = game;
    _services.SelectionAnalytics.SendGameSelectionPopupOpen(source, RunningGame(), game);
    return {.GameList = std::move(gameList),
            .Source = source,
            .CurrentViewedGame = _currentShownGame,
            .LikedGames = _services.Preferences.LikedGames(),
            .FavouriteGames = _services.Preferences.FavouriteGames(),
            .CurrentPlayedGame = RunningGame(),
            .IsFocussedOnCurrentGame = RunningGame() != game,
            .HighlightController = _services.Highlight,
            .TimeController = _services.Time};
}

Task<std::optional<GameId>> GameSelectionController::ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                                         std::function<void()> onShowComplete,
                                                                         bool isClosingAllowed,
                                                                         std::optional<std::string> gameFeatureId,
                                                                         CancellationToken ct)
{
    // Taken once, so that the screen data, the carousel and the daily mix are all built from the
    // same state of the games.
    const std::vector<GameUnlockingInfo> games = _services.Catalog.GameList();
    if (games.empty())
    {
        // Without any games the screen would be empty, and the player could not leave it.
        co_return currentGame;
    }
    // The result for a player who leaves the list without pressing "Play". Only `OnGameSelected`
    // replaces it.
    _latestSelectedGame = currentGame;
    GameScreenData data = BeginScreen(games, currentGame, source);
    data.IsClosingAllowed = isClosingAllowed;
    data.FocussedGameFeatureId = gameFeatureId;
    _isCarouselHidden = false;

    CarouselGameSelectionUIHandle::ICallbacks& callbacks = *this;
    const auto carousel = std::make_shared<CarouselGameSelectionUIHandle>(std::move(data), _readyToCloseGameSelection,
                                                                          _isCarouselHidden, callbacks);
    carousel->CarouselGames = _services.Catalog.CarouselGames(games);
    carousel->DailyMixGames = _services.Catalog.DailyMix(games);
    // Not awaited, because the code below has to run while the list is open: first
    // `onShowComplete` once it is shown, then the wait until it is hidden.
    _services.UI.ShowUI(carousel, ct).Forget();
    co_await carousel->WaitUntilShown(ct);
    if (onShowComplete)
    {
        onShowComplete();
    }
    co_await carousel->WaitUntilHidden(ct);
    co_return _latestSelectedGame;
}

// Handles a tap on a card by showing the page of that game. If the page closes without "Play",
// neither field changes and the list stays open for another choice.
Task<> GameSelectionController::OnGameSelected(GameId selectedGame, Utils::BreadCrumb source, CancellationToken ct)
{
    if (co_await ShowSingleGameSelectionInternal(selectedGame, source, ct))
    {
        // Keeps the game of the card, not the one last viewed. If the player taps the card of A,
        // turns the page to B and presses "Play", `_nextGameRequested` carries B while
        // `ShowGameSelectionUI` returns A.
        _latestSelectedGame = selectedGame;
        _readyToCloseGameSelection = true;
    }
}

// Leaves the closing flag alone, so the list is still there when the player comes back to the
// application.
void GameSelectionController::CloseInvoked()
{
    _services.Quitting.MinimizeApp();
}

Task<bool> GameSelectionController::ShowSingleGameSelectionInternal(GameId game, Utils::BreadCrumb source,
                                                                    CancellationToken ct)
{
    // Read now, because another game may be running when the page has closed.
    const GameId runningGame = RunningGame();
    SingleGameUIHandle::ICallbacks& callbacks = *this;
    const auto page = std::make_shared<SingleGameUIHandle>(BeginScreen(_services.Catalog.GameList(), game, source),
                                                           _services.Catalog.PromotedGames().Games, callbacks);
    _services.UI.ShowUI(page, ct).Forget();
    _services.UI.SendQuery(GamePageShownQuery{true});
    {
        // Pairs the query above with its opposite, even if the wait ends by an exception. The
        // reference is checked because the scope may end after the controller is gone. The inner
        // block makes the query go out before the result is reported.
        const Utils::Scope shown{[self = Ref{*this}]
                                 {
                                     if (self)
                                     {
                                         self->_services.UI.SendQuery(GamePageShownQuery{false});
                                     }
                                 }};
        co_await page->WaitUntilHidden(ct);
    }

    // A page that closes without a result counts as not played.
    const bool isPlayed = page->Result().value_or(false);
    if (isPlayed)
    {
        _services.SelectionAnalytics.SendGameSelectionPopupContinue(source, runningGame);
    }
    else
    {
        // Reports the game on view at the end, which differs from `game` if the player turned the
        // page to another one.
        _services.SelectionAnalytics.SendGameSelectionPopupClose(source, runningGame, _currentShownGame);
    }
    co_return isPlayed;
}

void GameSelectionController::OnGameSelected(const GameId& selectedGame, const Utils::BreadCrumb& source)
{
    _services.SaveState.ModifyState(SetHasSeenForcedSecondGameTutorialCommand{});
    // Sent before the event is raised, because a handler may change which game is running, and the
    // report should name the one that the player is leaving.
    _services.SelectionAnalytics.SendGameSelectionPopupPlay(source, RunningGame(), selectedGame);
    _nextGameRequested.Raise(selectedGame);
}

void GameSelectionController::GameLikedClicked(const GameId& gameId)
{
    _services.Preferences.ToggleLiked(gameId);
}

void GameSelectionController::GameFavouritedClicked(const GameId& gameId)
{
    _services.Preferences.ToggleFavourite(gameId);
}

void GameSelectionController::GameShared(const GameId& gameId)
{
    _services.SelectionAnalytics.SendGameShared(gameId);
    // The callback cannot wait, so the task runs on its own with the token of the controller and
    // not that of a screen.
    _services.Share.ShareGame(gameId, DestructionToken()).Forget();
}

// Turns the page to another game. An unlocked one is shown at once; a locked one goes through
// `OfferLockedGame` first; an id without an unlock entry is ignored.
void GameSelectionController::AnotherGameSelected(const GameId& gameId, const Utils::BreadCrumb& source)
{
    const std::vector<GameUnlockRequirement> unlocks = _services.GameUnlocking.GetUnlocks();
    const auto requirement = std::ranges::find(unlocks, gameId, &GameUnlockRequirement::Game);
    if (requirement == unlocks.end())
    {
        return;
    }
    if (requirement->Unlocked)
    {
        _services.SelectionAnalytics.SendGameSelectionPopupSelect(source, RunningGame(), gameId);
        _currentShownGame = gameId;
    }
    else
    {
        OfferLockedGame(*requirement, source, DestructionToken()).Forget();
    }
}

// Takes its arguments by value, because the caller does not wait: its local list of unlocks is
// destroyed while the popup may still be open. The page stays on the old game unless the popup
// returns true.
Task<> GameSelectionController::OfferLockedGame(GameUnlockRequirement requirement, Utils::BreadCrumb source,
                                                CancellationToken ct)
{
    if (co_await _services.LockedGames.ShowLockedGamePopup(requirement, source, ct))
    {
        _currentShownGame = requirement.Game;
    }
}

// Keeps only a pointer, so the provider must live at least as long as the returned scope. The
// scope in turn uses this controller when it ends, and must not outlive it.
Utils::Scope GameSelectionController::RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider)
{
    _featureProviders.push_back(&provider);
    return Utils::Scope{[this, &provider]
                        { _featureProviders.erase(std::ranges::find(_featureProviders, &provider)); }};
}

std::vector<std::shared_ptr<IGameSelectionGameFeature>> GameSelectionController::GetGameFeatures(const GameId& gameId)
{
    std::vector<std::shared_ptr<IGameSelectionGameFeature>> features;
    // Asks the providers in the order of registration and leaves out those that have nothing for
    // this game. A provider must not register or unregister another one inside `Get`, as that
    // would invalidate the loop.
    for (IGameSelectionGameFeatureProvider* const provider : _featureProviders)
    {
        if (auto feature = provider->Get(gameId))
        {
            features.push_back(std::move(feature));
        }
    }
    return features;
}
}
