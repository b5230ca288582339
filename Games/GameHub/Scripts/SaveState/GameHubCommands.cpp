/*
 * Writes changes of the rooms and of the visitor bank into the saved record. A room has no record
 * until its build starts; the other room commands look it up by index. Opening a room and
 * shortening its build change all records with that index, but a game is set or removed only in
 * the first, the one that `FindRoom` returns.
 */
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"

#include "Utils/Values/AddSaturated.h"

#include <ranges>

namespace Corvalenta::GameHub
{
namespace
{
// The records of one room, of which a damaged file may have several.
auto RecordsOf(GameHubSaveState& record, int roomIndex)
{
    // The view refers to `record.Rooms` itself, so changes reach the record, and the vector must
    // not grow while the view is in use.
    return record.Rooms |
           std::views::filter([roomIndex](const GameHubRoomSaveState& room) { return room.Index == roomIndex; });
}
}

void StartBuildRoomCommand::Execute(GameHubSaveState& record) const
{
    // Always appends, so the caller checks first that the room is unbought.
    GameHubRoomSaveState& room = record.Rooms.emplace_back();
    room.Index = RoomIndex;
    room.UnlockEndTime = UnlockEndTime;
    room.UnlockDuration = UnlockDuration;
}

void CompleteBuildRoomCommand::Execute(GameHubSaveState& record) const
{
    for (GameHubRoomSaveState& room : RecordsOf(record, RoomIndex))
    {
        room.IsUnlocked = true;
    }
}

void SkipBuildRoomTimerCommand::Execute(GameHubSaveState& record) const
{
    for (GameHubRoomSaveState& room : RecordsOf(record, RoomIndex))
    {
        if (room.UnlockEndTime)
        {
            *room.UnlockEndTime -= Amount;
        }
    }
}

void AssignGameToRoomCommand::Execute(GameHubSaveState& record) const
{
    if (auto rooms = RecordsOf(record, RoomIndex); !rooms.empty() && Game.Value())
    {
        rooms.front().AssignedGame = Game.Value();
    }
}

void RemoveGameFromRoomCommand::Execute(GameHubSaveState& record) const
{
    if (auto rooms = RecordsOf(record, RoomIndex); !rooms.empty())
    {
        rooms.front().AssignedGame.reset();
    }
}

void AddCurrencyToVisitorBankStackCommand::Execute(GameHubSaveState& record) const
{
    record.VisitorBankStack = Utils::AddSaturated(record.VisitorBankStack, Amount);
}
}
