/*
 * Creates the house to show and derives values from the player's own one. That house receives the
 * two exit properties which `UpdateExitZone` sets later. After a purchase or an opened chest,
 * `TryLevelUp` renews these and the saved lowest price, while a separate loop follows the build
 * timers.
 */
#include "Games/GameHub/Scripts/Progress/HouseProgress.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GameHub/Scripts/Model/CreateHouse.h"
#include "Games/GameHub/Scripts/Model/RoomGames.h"
#include "Games/GameHub/Scripts/SaveState/GameHubCommands.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

#include <algorithm>
#include <optional>
#include <ranges>

namespace Corvalenta::GameHub
{
std::shared_ptr<HouseState> HouseProgress::CreateHouseState(const HouseConfig& config, const SocialPlayerConfig* host)
{
    if (host)
    {
        // `_currentHouseState` is not touched here, so `TryLevelUp` never works on a friend's
        // house.
        return CreateHouseFromSocialPlayerConfig(config, *host, _gameUnlocking.GetUnlocks());
    }
    std::shared_ptr<HouseState> house = CreateHouseFromSaveState(
        config, GetGameHubSaveState(_saveState), _games, _isExitZoneAvailable, _hasNewGamesAvailableAtOtherHouses);
    // Only a weak reference is kept: the caller owns the house, and once it is gone, `TryLevelUp`
    // has nothing to update.
    _currentHouseState = house;
    return house;
}

Task<> HouseProgress::UpdateRoomTimerStatuses(HouseState& house, CancellationToken ct)
{
    while (true)
    {
        RestartBuildsAheadOfClock(house);
        house.UpdateUnlockRoomTimerStatuses(_time.UtcNow());
        co_await Delay(0.5);
    }
}

// If the clock was set back, a build would take longer than its full duration. It starts again instead.
void HouseProgress::RestartBuildsAheadOfClock(HouseState& house)
{
    const UtcTime now = _time.UtcNow();
    for (const RoomState* const room : house.Rooms())
    {
        const GameHubRoomSaveState* const saved =
            room->IsBeingBuilt() ? GetGameHubSaveState(_saveState).FindRoom(room->RoomIndex()) : nullptr;
        // The duration is copied out before the record is modified below. A record without one is
        // left as it is.
        const std::optional<TimeSpan> duration = saved ? saved->UnlockDuration : std::nullopt;
        // Example: a build of 10 minutes ends at 12:10, and the clock is set back to 11:30. The 40
        // minutes left are more than 10, so the new end is 11:40.
        if (const UtcTime end = room->UnlockEndTime()->value_or(now); duration && end - now > *duration)
        {
            const UtcTime newEnd = now + *duration;
            // The command subtracts an amount, so it gets the difference between the ends, 30
            // minutes in the example.
            _saveState.ModifyState(SkipBuildRoomTimerCommand{room->RoomIndex(), end - newEnd});
            house.ReduceRoomBuildTimer(*room, newEnd, now);
        }
    }
}

void HouseProgress::UpdateExitZone(const HouseState& house)
{
    // Only friends with no more rooms than the player can be visited, and in Config.json none has fewer than two. All
    // of a friend's rooms have a game.
    const int rooms = house.UnlockedRoomCount();
    _isExitZoneAvailable.Set(rooms > 1);
    // With three open rooms and two games besides the hub, a friend may have a game that the
    // player lacks; with three games, this is false.
    _hasNewGamesAvailableAtOtherHouses.Set(std::ssize(GetUnlockedRoomGames(_gameUnlocking)) < rooms);
}

void HouseProgress::UpdateCheapestAvailableRoomUnlock(const HouseState& house)
{
    // Needs current teasers. If unbought rooms 2 and 3 cost 300 and 200 and only room 2 is teased,
    // the saved price is 300, not 200.
    auto offered =
        house.Rooms() | std::views::filter([](const RoomState* room)
                                           { return room->IsUnbought() && room->IsTeased() && room->CanBeUnlocked(); });
    // `std::ranges::min` must not be called on an empty range.
    if (offered.empty())
    {
        _saveState.ModifyState(Application::ResetLowestExpansionPriceCommand{});
    }
    else
    {
        _saveState.ModifyState(Application::StoreLowestExpansionPriceCommand{
            std::ranges::min(offered | std::views::transform(&RoomState::UnlockCost))});
    }
}

void HouseProgress::TryLevelUp()
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    if (const std::shared_ptr<const HouseState> house = _currentHouseState.lock())
    {
        UpdateCheapestAvailableRoomUnlock(*house);
        UpdateExitZone(*house);
    }
}

Task<> HouseProgress::HandleAfterChestOpen(CancellationToken ct)
{
    TryLevelUp();
    return {};
}
}
