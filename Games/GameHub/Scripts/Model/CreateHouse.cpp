/*
 * Builds the `HouseState` of the player's own house from the saved record, or that of a friend's
 * house from the friend's settings. Both take the number of rooms, and each room's level, price
 * and build time, from `HouseConfig`, and a room's index there is its identity in the record. In
 * the player's house, the record decides which rooms are open; in a friend's house, a room is open
 * exactly if a game is left for it.
 */
#include "Games/GameHub/Scripts/Model/CreateHouse.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Engine/Core/Log.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <utility>

namespace Corvalenta::GameHub
{
using Application::GameId;

namespace
{
// The style is passed separately because a friend's room takes it from the friend's settings and
// not from `room`.
RoomState::Facts FactsOf(const RoomConfig& room, int index, int styleIndex)
{
    return {index, styleIndex, room.RequiredLevel, room.UnlockCost, room.UnlockDuration()};
}
}

std::unique_ptr<HouseState> CreateHouseFromSaveState(const HouseConfig& config, const GameHubSaveState& record,
                                                     const Application::IGameInfoProvider& games,
                                                     ReadOnlyProperty<bool> isExitZoneAvailable,
                                                     ReadOnlyProperty<bool> hasNewGamesAvailableAtOtherHouses)
{
    std::vector<std::unique_ptr<RoomState>> rooms;
    for (int i = 0; i < std::ssize(config.Rooms); ++i)
    {
        const RoomConfig& room = config.Rooms[i];
        // A cost of 0 still counts as for sale. A room with a negative cost is created all the
        // same, so the indices of the rooms after it do not shift.
        const bool isForSale = room.UnlockCost >= 0;
        if (!isForSale)
        {
            LogError("{} has a negative cost and cannot be bought.", room.InspectorName());
        }

        const GameHubRoomSaveState* const saved = record.FindRoom(i);
        const std::optional<GameId> game = saved ? saved->AssignedGameId() : std::nullopt;
        // Older saved files may name the Game House itself as the game of a room.
        const bool isKnown = game && game != GameHubGameId() && games.GetGameInfo(*game);
        // A room without a saved entry gets no end time and no game. A game that is not known is
        // dropped, but the room keeps its lock and end time.
        rooms.push_back(std::make_unique<RoomState>(
            FactsOf(room, i, room.StyleIndex), ReadOnlyProperty{isForSale}, !record.IsRoomUnlocked(i),
            saved ? saved->UnlockEndTime : std::nullopt, isKnown ? game : std::nullopt));
    }

    auto house = std::make_unique<HouseState>(
        std::move(rooms),
        HouseState::Facts{.DisplayName = "Game House",
                          .IsExitZoneAvailable = std::move(isExitZoneAvailable),
                          .HasNewGamesAvailableAtOtherHouses = std::move(hasNewGamesAvailableAtOtherHouses)});
    house->UpdateRoomTeasers();
    return house;
}

std::unique_ptr<HouseState>
CreateHouseFromSocialPlayerConfig(const HouseConfig& config, const SocialPlayerConfig& host,
                                  const std::vector<Application::GameUnlockRequirement>& unlocks)
{
    std::vector<GameId> games;
    std::ranges::transform(unlocks, std::back_inserter(games), &Application::GameUnlockRequirement::Game);
    // Must happen before the games are handed out by index: from A, the hub, B, room 0 gets A and
    // room 1 gets B, with no gap between them.
    std::erase(games, GameHubGameId());

    const ReadOnlyProperty isForSale{false};
    std::vector<std::unique_ptr<RoomState>> rooms;
    for (int i = 0; i < std::ssize(config.Rooms); ++i)
    {
        const bool hasRoom = i < std::ssize(host.House.Rooms);
        // With four rooms in `config`, three in the friend's house and two games, rooms 0 and 1
        // are open. Room 2 is locked but has the friend's style, and room 3 is locked with style
        // 0.
        const std::optional<GameId> game = hasRoom && i < std::ssize(games) ? std::optional{games[i]} : std::nullopt;
        const bool isLocked = !game;
        // No end time is passed, so a locked room here has no build under way.
        rooms.push_back(
            std::make_unique<RoomState>(FactsOf(config.Rooms[i], i, hasRoom ? host.House.Rooms[i].StyleIndex : 0),
                                        isForSale, isLocked, std::nullopt, game));
    }

    return std::make_unique<HouseState>(std::move(rooms),
                                        HouseState::Facts{.StyleIndex = host.House.StyleIndex,
                                                          .IsVisitorMode = true,
                                                          .DisplayName = host.DisplayName,
                                                          .IsExitZoneAvailable = ReadOnlyProperty{true}});
}
}
