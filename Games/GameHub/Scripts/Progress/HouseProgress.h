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
// Derives facts from the player's own house: whether its front door leads anywhere, which builds are over, and what the
// cheapest room costs.
class HouseProgress final : public Service, public IGameHubChestsOpenCallbackHandler
{
public:
    HouseProgress(Application::ISaveStateController& saveState, Application::IGameInfoProvider& games,
                  Application::IGameUnlockingController& gameUnlocking, Application::IUIBlockerController& uiBlocker,
                  Application::ITimeController& time)
        : _saveState(saveState), _games(games), _gameUnlocking(gameUnlocking), _uiBlocker(uiBlocker), _time(time)
    {
    }

    // The house of `host`, or the player's own if that is null. The own house becomes the one that `TryLevelUp`
    // updates.
    std::shared_ptr<HouseState> CreateHouseState(const HouseConfig& config, const SocialPlayerConfig* host);

    // Checks the timers of all builds twice a second, until `ct` ends.
    Task<> UpdateRoomTimerStatuses(HouseState& house, CancellationToken ct);
    void UpdateExitZone(const HouseState& house);
    // Saves for the shell what the cheapest unbought room after a bought one costs, in place of a price that another
    // game has saved there.
    void UpdateCheapestAvailableRoomUnlock(const HouseState& house);
    // Updates the exit zone and the cheapest price, if the player's own house is shown. It does not raise any level.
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
