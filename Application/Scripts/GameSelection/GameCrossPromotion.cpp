/*
 * Suggests another game to the player in a popup and returns it if the player wants to try it.
 * `TryPromote` first checks with `IsDue` whether the time and the level are right, then lets
 * `FindCandidate` pick a game, records it, and waits for the popup. It returns nothing if any of
 * these steps fails or the player declines. Starting the returned game is left to the caller.
 */
#include "Application/Scripts/GameSelection/GameCrossPromotion.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/Analytics/IGameSelectionAnalyticsController.h"
#include "Application/Scripts/GameSelection/GameCatalog.h"
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameSelection/UI/GamePromotionPopupUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"

namespace Corvalenta::Application
{
GameCrossPromotion::GameCrossPromotion(GameCatalog& catalog, IGameInfoProvider& gameInfoProvider,
                                       IGameSelectionAnalyticsController& analytics, ISaveStateController& saveState,
                                       ITimeController& time, IUIController& ui)
    : _catalog(catalog),
      _gameInfoProvider(gameInfoProvider),
      _analytics(analytics),
      _saveState(saveState),
      _time(time),
      _ui(ui)
{
}

// `currentGame` is passed by value because a coroutine may go on after the caller's argument is
// gone.
Task<std::optional<GameId>> GameCrossPromotion::TryPromote(GameId currentGame, CancellationToken ct)
{
    const IGameInfo* const current = _gameInfoProvider.GetGameInfo(currentGame);
    if (!current || !IsDue())
    {
        co_return std::nullopt;
    }
    const IGameInfo* const candidate = co_await FindCandidate(currentGame, ct);
    if (!candidate)
    {
        co_return std::nullopt;
    }
    const GameId promoted = candidate->GetGameId();
    // Recorded before the popup is shown, so the promotion counts even if the player declines or
    // the wait is cut short.
    _saveState.ModifyState(SetLastSeenCrossPromotionTimeCommand{_time.UtcNow(), promoted});
    _analytics.SendGameSelectionCrossPromotionOpen(currentGame, promoted);

    const auto popup = std::make_shared<GamePromotionPopupUIHandle>(*current, *candidate);
    // Showing the popup isn't awaited here. The next line waits until it is hidden, as the result
    // is read only after that.
    _ui.ShowUI(popup, ct).Forget();
    co_await popup->WaitUntilHide(ct);
    if (popup->Result() != GamePromotionPopupUIResult::TryNewGame)
    {
        _analytics.SendGameSelectionCrossPromotionClose(currentGame, promoted);
        co_return std::nullopt;
    }
    _analytics.SendGameSelectionCrossPromotionSelect(currentGame, promoted);
    co_return promoted;
}

bool GameCrossPromotion::IsDue() const
{
    const GameSelectionConfig& config = _catalog.Config();
    const auto& last = _saveState.GetCurrentState().GameSelectionSaveState->LastGameCrossPromotionTime;
    // With a cooldown of 8 minutes and a last promotion at 10:00, this is true at 10:05 and false
    // from 10:08 on. Without an earlier promotion there is no cooldown.
    const bool isCoolingDown = last && *last + config.CrossPromotingCooldown > _time.UtcNow();
    return !isCoolingDown && _catalog.HasReachedStarPassLevel(config.StartCrossPromotingGamesAfterStarPassLevel);
}

// Picks the first match in the order of `GameList`: an unlocked game without saved state that is
// promoted, hasn't been suggested before, and isn't the running one.
Task<const IGameInfo*> GameCrossPromotion::FindCandidate(GameId currentGame, CancellationToken ct)
{
    const auto& record = _saveState.GetCurrentState().GameSelectionSaveState;
    for (const GameUnlockingInfo& game : _catalog.GameList())
    {
        if (game.IsUnlocked && game.IsNew)
        {
            const bool wasPromoted = record->LastCrossPromotedGames->contains(game.Id().ToString());
            // Loaded only once an unlocked new game has turned up, so nothing is loaded for a
            // player who has none.
            const PromotedGamesConfig promoted = co_await _catalog.LoadPromotedGamesConfig(ct);
            if (promoted.Contains(game.Id()) && !wasPromoted && game.Id() != currentGame)
            {
                // This pointer comes from the game information provider and doesn't point into the
                // temporary list, which is gone after the loop.
                co_return game.GameInfo;
            }
        }
    }
    co_return nullptr;
}
}
