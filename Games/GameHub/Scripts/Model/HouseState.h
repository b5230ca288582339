#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
// A room of the house that is shown. The player buys it (`StartUnlock`), waits until it is built, and then opens it
// (`CompleteUnlock`). Views get it as `const`; controllers change it by calls of `HouseState`.
class RoomState
{
public:
    struct Facts
    {
        int RoomIndex = 0;
        int StyleIndex = 0;
        int RequiredPlayerLevel = 0;
        int UnlockCost = 0;
        TimeSpan UnlockDuration{};
    };

    RoomState(const Facts& facts, ReadOnlyProperty<bool> canBeUnlocked, bool isLocked,
              std::optional<UtcTime> unlockEndTime, std::optional<Application::GameId> assignedGame);

    int RoomIndex() const { return _facts.RoomIndex; }
    int StyleIndex() const { return _facts.StyleIndex; }
    int RequiredPlayerLevel() const { return _facts.RequiredPlayerLevel; }
    int UnlockCost() const { return _facts.UnlockCost; }
    TimeSpan UnlockDuration() const { return _facts.UnlockDuration; }

    // True until the player has opened the room: the end of the build alone does not unlock it. In a friend's house,
    // rooms with a game are open from the beginning, and the others stay locked.
    const ReadOnlyProperty<bool>& IsLocked() const { return _isLocked; }
    // True if the room is locked and the room before it has been bought. Only kept up to date in the player's own
    // house.
    const ReadOnlyProperty<bool>& IsTeased() const { return _isTeased; }
    // True if the room is for sale in this house, and still after it has been bought.
    const ReadOnlyProperty<bool>& CanBeUnlocked() const { return _canBeUnlocked; }
    // The end of the build. Set when the room is bought, and never removed.
    const ReadOnlyProperty<std::optional<UtcTime>>& UnlockEndTime() const { return _unlockEndTime; }
    // Becomes true at the end of the build, and then never changes.
    const ReadOnlyProperty<bool>& IsPastUnlockEndTime() const { return _isPastUnlockEndTime; }
    const ReadOnlyProperty<std::optional<Application::GameId>>& AssignedGame() const { return _assignedGame; }

    bool IsUnbought() const { return _isLocked && !_unlockEndTime.Get(); }
    // Also true when the build is over, until the player opens the room.
    bool IsBeingBuilt() const { return _isLocked && _unlockEndTime.Get(); }
    bool HasGame() const { return _assignedGame->has_value(); }

    void StartUnlock(UtcTime end) { _unlockEndTime.Set(end); }
    void CompleteUnlock() { _isLocked.Set(false); }
    void AssignGame(const Application::GameId& gameId) { _assignedGame.Set(gameId); }
    void RemoveGame() { _assignedGame.Set(std::nullopt); }
    void UpdateTeaserBasedOnPreviousRoom(const RoomState& previous);
    void UpdateUnlockTimerStatus(UtcTime now);
    void ReduceBuildTimer(UtcTime endTime, UtcTime now);

private:
    Facts _facts;
    ReadOnlyProperty<bool> _canBeUnlocked;
    Property<bool> _isLocked;
    Property<bool> _isTeased{false};
    Property<std::optional<UtcTime>> _unlockEndTime;
    Property<bool> _isPastUnlockEndTime{false};
    Property<std::optional<Application::GameId>> _assignedGame;
};

// A guest, who comes to play in one of the rooms. The player himself is the visitor in `HouseState::IsVisitorMode`.
class VisitorState
{
public:
    explicit VisitorState(std::string displayName) : _displayName(std::move(displayName)) {}

    const std::string& DisplayName() const { return _displayName; }
    // Null while the visitor has no seat. Nothing in the game asks for it.
    const RoomState* TargetRoom() const { return _targetRoom; }

    void AssignRoom(const RoomState& room) { _targetRoom = &room; }
    void FinishPlaying() { _targetRoom = nullptr; }

private:
    std::string _displayName;
    const RoomState* _targetRoom = nullptr;
};

// The house that is shown: the player's own, or a friend's. It outlives its scene, and the token that ends when the
// house is left. Whatever ends with one of these may therefore keep plain references to the house and its rooms. Calls
// with a room of another house do nothing.
class HouseState
{
public:
    struct Facts
    {
        int StyleIndex = 0;
        bool IsVisitorMode = false; // true for a friend's house
        std::string DisplayName{};
        ReadOnlyProperty<bool> IsExitZoneAvailable{false};
        ReadOnlyProperty<bool> HasNewGamesAvailableAtOtherHouses{false};
    };

    HouseState(std::vector<std::unique_ptr<RoomState>> rooms, Facts facts);

    // Sorted by room index.
    const std::vector<const RoomState*>& Rooms() const { return _roomViews; }
    // Null if the house has no room with this index.
    const RoomState* FindRoom(int roomIndex) const;
    int UnlockedRoomCount() const;
    // A visitor is listed from his arrival until he heads for the exit.
    const ReactiveList<const VisitorState*>& Visitors() const { return _visitors; }
    int StyleIndex() const { return _facts.StyleIndex; }
    bool IsVisitorMode() const { return _facts.IsVisitorMode; }
    const std::string& DisplayName() const { return _facts.DisplayName; }
    const ReadOnlyProperty<bool>& IsExitZoneAvailable() const { return _facts.IsExitZoneAvailable; }
    const ReadOnlyProperty<bool>& HasNewGamesAvailableAtOtherHouses() const
    {
        return _facts.HasNewGamesAvailableAtOtherHouses;
    }

    void AddVisitor(const VisitorState& visitor) { _visitors.Add(&visitor); }
    void RemoveVisitor(const VisitorState& visitor) { _visitors.Remove(&visitor); }
    void StartUnlockRoom(const RoomState& room, UtcTime unlockEndTime);
    void CompleteUnlockRoom(const RoomState& room);
    void AssignGame(const RoomState& room, const Application::GameId& gameId);
    void RemoveGame(const RoomState& room);
    void UpdateRoomTeasers();
    void UpdateUnlockRoomTimerStatuses(UtcTime now);
    void ReduceRoomBuildTimer(const RoomState& room, UtcTime endTime, UtcTime now);
    RoomState* GetRoomState(const RoomState& room);

private:
    std::vector<std::unique_ptr<RoomState>> _rooms;
    std::vector<const RoomState*> _roomViews;
    ReactiveList<const VisitorState*> _visitors;
    Facts _facts;
};
}
