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
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::GameHub
{
std::shared_ptr<HouseState> HouseProgress::CreateHouseState(const HouseConfig& config, const SocialPlayerConfig* host)
{
    if (host)
    {
        return CreateHouseFromSocialPlayerConfig(config, *host, _gameUnlocking.GetUnlocks());
    }
    std::shared_ptr<HouseState> house = CreateHouseFromSaveState(
        config, GetGameHubSaveState(_saveState), _games, _isExitZoneAvailable, _hasNewGamesAvailableAtOtherHouses);
    _currentHouseState = house;
    return house;
}

Task<> HouseProgress::UpdateRoomTimerStatuses(HouseState& house, CancellationToken ct)
{
    while (true)
    {
        house.UpdateUnlockRoomTimerStatuses(_time.UtcNow());
        co_await Delay(0.5);
    }
}

void HouseProgress::UpdateExitZone(const HouseState& house)
{
    const int rooms = house.UnlockedRoomCount();
    _isExitZoneAvailable.Set(rooms > 1);
    _hasNewGamesAvailableAtOtherHouses.Set(std::ssize(GetUnlockedRoomGames(_gameUnlocking)) < rooms);
}

void HouseProgress::UpdateCheapestAvailableRoomUnlock(const HouseState& house)
{
    auto offered =
        house.Rooms() | std::views::filter([](const RoomState* room)
                                           { return room->IsUnbought() && room->IsTeased() && room->CanBeUnlocked(); });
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
