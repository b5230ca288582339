/*
 * Changes the rooms of a house in memory; nothing here writes to the saved record. A caller passes
 * the const room that it got from the house, and `GetRoomState` finds the owned, mutable one
 * behind it. Buying and opening a room also refresh the teasers, because these follow from the
 * state of the room before.
 */
#include "Games/GameHub/Scripts/Model/HouseState.h"

#include <algorithm>
#include <cstddef>

namespace Corvalenta::GameHub
{
RoomState::RoomState(const Facts& facts, ReadOnlyProperty<bool> canBeUnlocked, bool isLocked,
                     std::optional<UtcTime> unlockEndTime, std::optional<Application::GameId> assignedGame)
    : _facts(facts),
      _canBeUnlocked(std::move(canBeUnlocked)),
      _isLocked(isLocked),
      _unlockEndTime(unlockEndTime),
      _assignedGame(std::move(assignedGame))
{
}

void RoomState::UpdateTeaserBasedOnPreviousRoom(const RoomState& previous)
{
    // With room 0 open, room 1 being built and rooms 2 and 3 unbought, rooms 1 and 2 are teased,
    // but room 3 is not.
    _isTeased.Set(_isLocked && !previous.IsUnbought());
}

void RoomState::UpdateUnlockTimerStatus(UtcTime now)
{
    // The exact end already counts as over. Without an end, nothing happens.
    if (const std::optional<UtcTime>& end = _unlockEndTime.Get(); end && now >= *end)
    {
        _isPastUnlockEndTime.Set(true);
    }
}

void RoomState::ReduceBuildTimer(UtcTime endTime, UtcTime now)
{
    // The end is set before the check, so an end that has already been reached counts at once.
    _unlockEndTime.Set(endTime);
    UpdateUnlockTimerStatus(now);
}

HouseState::HouseState(std::vector<std::unique_ptr<RoomState>> rooms, Facts facts)
    : _rooms(std::move(rooms)), _facts(std::move(facts))
{
    for (const auto& room : _rooms)
    {
        // The views stay valid because the rooms live on the heap and `_rooms` never changes
        // afterwards.
        _roomViews.push_back(room.get());
    }
}

const RoomState* HouseState::FindRoom(int roomIndex) const
{
    const auto room = std::ranges::find(_roomViews, roomIndex, &RoomState::RoomIndex);
    return room != _roomViews.end() ? *room : nullptr;
}

int HouseState::UnlockedRoomCount() const
{
    // A finished build that has not been opened yet does not count.
    return static_cast<int>(std::ranges::count_if(_roomViews, [](const RoomState* room) { return !room->IsLocked(); }));
}

void HouseState::StartUnlockRoom(const RoomState& room, UtcTime unlockEndTime)
{
    if (RoomState* const own = GetRoomState(room))
    {
        own->StartUnlock(unlockEndTime);
    }
    UpdateRoomTeasers();
}

void HouseState::CompleteUnlockRoom(const RoomState& room)
{
    if (RoomState* const own = GetRoomState(room))
    {
        own->CompleteUnlock();
    }
    UpdateRoomTeasers();
}

void HouseState::AssignGame(const RoomState& room, const Application::GameId& gameId)
{
    if (RoomState* const own = GetRoomState(room))
    {
        own->AssignGame(gameId);
    }
}

void HouseState::RemoveGame(const RoomState& room)
{
    if (RoomState* const own = GetRoomState(room))
    {
        own->RemoveGame();
    }
}

void HouseState::UpdateRoomTeasers()
{
    // The first room has no room before it, so it is never teased here.
    for (std::size_t i = 1; i < _rooms.size(); ++i)
    {
        _rooms[i]->UpdateTeaserBasedOnPreviousRoom(*_rooms[i - 1]);
    }
}

void HouseState::UpdateUnlockRoomTimerStatuses(UtcTime now)
{
    for (const auto& room : _rooms)
    {
        room->UpdateUnlockTimerStatus(now);
    }
}

void HouseState::ReduceRoomBuildTimer(const RoomState& room, UtcTime endTime, UtcTime now)
{
    if (RoomState* const own = GetRoomState(room))
    {
        own->ReduceBuildTimer(endTime, now);
    }
}

RoomState* HouseState::GetRoomState(const RoomState& room)
{
    // Compares addresses, not room indexes, so a room of another house is not found even if its
    // index is the same.
    const auto own = std::ranges::find(_rooms, &room, [](const auto& one) { return one.get(); });
    return own != _rooms.end() ? own->get() : nullptr;
}
}
