/*
 * Turns what happens in the hub into named analytics events and passes them to the shared
 * analytics controller. Room events share one helper for the room's id, so that a room is named
 * alike in all of them. Events without parameters go through a common sender, which the header's
 * inline methods use. Nothing is stored or checked here, so callers decide when an event is due
 * and must pass balances from before the change.
 */
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

#include <fmt/format.h>

namespace Corvalenta::GameHub
{
using namespace Application;
using namespace Application::AnalyticsParameters;

namespace
{
// Rooms are counted from 0 in code but from 1 in the events: index 0 is reported as "room-1".
AnalyticsParameter RoomId(int roomIndex)
{
    return Dimensions::Id(fmt::format("room-{}", roomIndex + 1));
}
}

void GameHubAnalyticsController::SendRoomUnlockComplete(int roomIndex, int softCurrencyCost, int softCurrencyBefore,
                                                        TimeSpan buildDuration)
{
    _analytics.SendEvent({"gh_room_unlock_complete",
                          {RoomId(roomIndex), Metrics::CurrencyCost(softCurrencyCost),
                           Metrics::SoftCurrency(softCurrencyBefore), Metrics::Duration(buildDuration)}});
}

// Unlike the unlock event, this one reports premium currency, and its duration is the build time
// that was still left, not the time spent.
void GameHubAnalyticsController::SendRoomBuildSkip(int roomIndex, int premiumCurrencyCost, int premiumCurrencyBefore,
                                                   TimeSpan buildTimeLeft)
{
    _analytics.SendEvent({"gh_room_build_skip",
                          {RoomId(roomIndex), Metrics::CurrencyCost(premiumCurrencyCost),
                           Metrics::PremiumCurrency(premiumCurrencyBefore), Metrics::Duration(buildTimeLeft)}});
}

void GameHubAnalyticsController::SendRoomBuildComplete(int roomIndex)
{
    _analytics.SendEvent({"gh_room_build_complete", {RoomId(roomIndex)}});
}

void GameHubAnalyticsController::SendRoomAssignGame(int roomIndex, const GameId& gameId)
{
    _analytics.SendEvent({"gh_room_assign_game", {RoomId(roomIndex), Dimensions::GameId(gameId)}});
}

void GameHubAnalyticsController::SendRoomRemoveGame(int roomIndex, const GameId& gameId)
{
    _analytics.SendEvent({"gh_room_remove_game", {RoomId(roomIndex), Dimensions::GameId(gameId)}});
}

void GameHubAnalyticsController::SendRoomPlayGame(int roomIndex, const GameId& gameId)
{
    _analytics.SendEvent({"gh_room_play_game", {RoomId(roomIndex), Dimensions::GameId(gameId)}});
}

// Leaving the list without a visit is reported too, as "cancel", so each call sends an event.
void GameHubAnalyticsController::SendVisitPlayerListResult(bool isVisiting)
{
    _analytics.SendEvent({"gh_visit_list_result", {Dimensions::Result(isVisiting ? "visit" : "cancel")}});
}

void GameHubAnalyticsController::SendVisitPlayer(const std::string& playerId)
{
    _analytics.SendEvent({"gh_visit_player", {Dimensions::Id(playerId)}});
}

void GameHubAnalyticsController::SendVisitPlayerLike(const std::string& playerId)
{
    _analytics.SendEvent({"gh_visit_player_like", {Dimensions::Id(playerId)}});
}

void GameHubAnalyticsController::SendVisitPlayerExit(const std::string& playerId)
{
    _analytics.SendEvent({"gh_visit_player_exit", {Dimensions::Id(playerId)}});
}

// The gain is sent as a plain count, because the soft currency metric carries the balance before
// collecting.
void GameHubAnalyticsController::SendCollectVisitorCurrency(int softCurrencyGained, int softCurrencyBefore)
{
    _analytics.SendEvent(
        {"gh_collect_visitor_stack", {Metrics::Count(softCurrencyGained), Metrics::SoftCurrency(softCurrencyBefore)}});
}

void GameHubAnalyticsController::Send(const char* name)
{
    _analytics.SendEvent({name});
}
}
