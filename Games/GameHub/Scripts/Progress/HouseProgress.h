#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Chests/IGameHubChestsController.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

#include <memory>

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameUnlockingController;
class ISaveStateController;
class ITimeController;
class IUIBlockerController;
}

namespace Corvalenta::GameHub
{
// What follows from the player's own house: whether its door leads anywhere, which timers are over, what is cheapest.
class HouseProgress final : public Service, public IGameHubChestsOpenCallbackHandler
{
public:
    HouseProgress(Application::ISaveStateController& saveState, Application::IGameInfoProvider& games,
                  Application::IGameUnlockingController& gameUnlocking, Application::IUIBlockerController& uiBlocker,
                  Application::ITimeController& time)
        : _saveState(saveState), _games(games), _gameUnlocking(gameUnlocking), _uiBlocker(uiBlocker), _time(time)
    {
    }

    // The house of a friend, or without one the player's own, which from now on is the one that is looked after.
    std::shared_ptr<HouseState> CreateHouseState(const HouseConfig& config, const SocialPlayerConfig* host);

    // Twice a second, until `ct` ends.
    Task<> UpdateRoomTimerStatuses(HouseState& house, CancellationToken ct);
    void UpdateExitZone(const HouseState& house);
    // Stores the price for the rest of the application, in place of any other game's.
    void UpdateCheapestAvailableRoomUnlock(const HouseState& house);
    // Both of these, for the own house while it is shown. No level is raised.
    void TryLevelUp();

    Task<> HandleAfterChestOpen(CancellationToken ct) override;

private:
    void RestartBuildsAheadOfClock(HouseState& house);

    Application::ISaveStateController& _saveState;
    Application::IGameInfoProvider& _games;
    Application::IGameUnlockingController& _gameUnlocking;
    Application::IUIBlockerController& _uiBlocker;
    Application::ITimeController& _time;

    std::weak_ptr<const HouseState> _currentHouseState;
    Property<bool> _isExitZoneAvailable{false};
    Property<bool> _hasNewGamesAvailableAtOtherHouses{false};
};
}
