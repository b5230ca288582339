/*
 * Builds one analytics event for each call and hands it to the analytics controller at once. Three
 * small helpers decide which parameter a value goes into, so that the same kind of value is
 * reported in the same way in all events. `Game` holds the main game of an event, `Other` a second
 * game, and `From` the source. Nothing is remembered between calls, so matching an open event with
 * its close event is up to the callers.
 */
#include "Application/Scripts/GameSelection/Analytics/GameSelectionAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
// The main game of an event. It is the running game in the popup and cross-promotion events, but
// the game acted on in the events for likes, favourites, sharing and locked games.
AnalyticsParameter Game(const GameId& game)
{
    return Dimensions::GameId(game);
}

// An event with two games needs a second parameter, as `GameId` already holds the main one. This
// one is a general id, so the game is passed as its string.
AnalyticsParameter Other(const GameId& game)
{
    return Dimensions::Id(game.ToString());
}

// Sources are cut to the length allowed for parameter values before they are sent.
AnalyticsParameter From(const Utils::BreadCrumb& source)
{
    return Dimensions::Source(TruncateParameterValue(source));
}
}

// Neither game is the running one here. The order of the arguments alone decides which is reported
// as the main game and which as the other.
void GameSelectionAnalyticsController::SendFirstGameChoiceOpen(const GameId& gameA, const GameId& gameB)
{
    _analytics.SendEvent({"a_gs_first_game_choice_open", {Game(gameA), Other(gameB)}});
}

// Reports only the game that was chosen. The one that was turned down can be found only in the
// open event.
void GameSelectionAnalyticsController::SendFirstGameChoiceClose(const GameId& chosenGame)
{
    _analytics.SendEvent({"a_gs_first_game_choice_close", {Game(chosenGame)}});
}

// The four popup events with a selected game have the same parameters in the same order, and
// differ only in their names. A change to one of them probably belongs in all four, or they can no
// longer be compared.
void GameSelectionAnalyticsController::SendGameSelectionPopupOpen(const Utils::BreadCrumb& source,
                                                                  const GameId& currentGameId,
                                                                  const GameId& selectedGameId)
{
    _analytics.SendEvent({"a_gs_popup_open", {From(source), Game(currentGameId), Other(selectedGameId)}});
}

void GameSelectionAnalyticsController::SendGameSelectionPopupClose(const Utils::BreadCrumb& source,
                                                                   const GameId& currentGameId,
                                                                   const GameId& selectedGameId)
{
    _analytics.SendEvent({"a_gs_popup_close", {From(source), Game(currentGameId), Other(selectedGameId)}});
}

void GameSelectionAnalyticsController::SendGameSelectionPopupSelect(const Utils::BreadCrumb& source,
                                                                    const GameId& currentGameId,
                                                                    const GameId& selectedGameId)
{
    _analytics.SendEvent({"a_gs_popup_select", {From(source), Game(currentGameId), Other(selectedGameId)}});
}

void GameSelectionAnalyticsController::SendGameSelectionPopupPlay(const Utils::BreadCrumb& source,
                                                                  const GameId& currentGameId,
                                                                  const GameId& selectedGameId)
{
    _analytics.SendEvent({"a_gs_popup_play", {From(source), Game(currentGameId), Other(selectedGameId)}});
}

// There is no second game here, because the player goes on with the one that is running.
void GameSelectionAnalyticsController::SendGameSelectionPopupContinue(const Utils::BreadCrumb& source,
                                                                      const GameId& currentGameId)
{
    _analytics.SendEvent({"a_gs_popup_continue", {From(source), Game(currentGameId)}});
}

void GameSelectionAnalyticsController::SendGameSelectionCrossPromotionOpen(const GameId& currentGameId,
                                                                           const GameId& crossPromotedGameId)
{
    _analytics.SendEvent({"a_gs_cross_promo_open", {Game(currentGameId), Other(crossPromotedGameId)}});
}

void GameSelectionAnalyticsController::SendGameSelectionCrossPromotionClose(const GameId& currentGameId,
                                                                            const GameId& crossPromotedGameId)
{
    _analytics.SendEvent({"a_gs_cross_promo_close", {Game(currentGameId), Other(crossPromotedGameId)}});
}

// `selectedGameId` goes into the same parameter as `crossPromotedGameId` in the open and close
// events, so the three can be compared by game.
void GameSelectionAnalyticsController::SendGameSelectionCrossPromotionSelect(const GameId& currentGameId,
                                                                             const GameId& selectedGameId)
{
    _analytics.SendEvent({"a_gs_cross_promo_select", {Game(currentGameId), Other(selectedGameId)}});
}

// This event and the next four carry just the game concerned. They don't tell which game was
// running or where the player was.
void GameSelectionAnalyticsController::SendGameUnliked(const GameId& gameId)
{
    _analytics.SendEvent({"a_gs_game_unliked", {Game(gameId)}});
}

void GameSelectionAnalyticsController::SendGameLiked(const GameId& gameId)
{
    _analytics.SendEvent({"a_gs_game_liked", {Game(gameId)}});
}

void GameSelectionAnalyticsController::SendGameUnfavourited(const GameId& gameId)
{
    _analytics.SendEvent({"a_gs_game_unfavourited", {Game(gameId)}});
}

void GameSelectionAnalyticsController::SendGameFavourited(const GameId& gameId)
{
    _analytics.SendEvent({"a_gs_game_favourited", {Game(gameId)}});
}

void GameSelectionAnalyticsController::SendGameShared(const GameId& gameId)
{
    _analytics.SendEvent({"a_gs_game_shared", {Game(gameId)}});
}

// The time and the cost are those passed by the caller. Nothing here checks or calculates them.
void GameSelectionAnalyticsController::SendGameSelectionLockedGameOpen(const GameId& lockedGameId,
                                                                       TimeSpan remainingTime, int unlockCost,
                                                                       const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(
        {"a_gs_locked_game_open",
         {Game(lockedGameId), Metrics::Duration(remainingTime), Metrics::CurrencyCost(unlockCost), From(source)}});
}

// The cost is sent for both results, so an event with a cost doesn't mean that anything was paid.
// Only the result "purchased" says so.
void GameSelectionAnalyticsController::SendGameSelectionLockedGameClose(const GameId& lockedGameId,
                                                                        bool didPurchaseUnlock, TimeSpan remainingTime,
                                                                        int unlockCost, const Utils::BreadCrumb& source)
{
    _analytics.SendEvent({"a_gs_locked_game_close",
                          {Game(lockedGameId), Metrics::Duration(remainingTime), Metrics::CurrencyCost(unlockCost),
                           Dimensions::Result(didPurchaseUnlock ? "purchased" : "cancelled"), From(source)}});
}
}
