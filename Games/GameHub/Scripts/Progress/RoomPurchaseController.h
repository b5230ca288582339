#pragma once

#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Progress/HouseProgress.h"
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"
#include "Games/GameHub/Scripts/Tutorial/ITutorialController.h"

#include <vector>

namespace Corvalenta::Application
{
class IHapticsController;
class ISaveStateController;
class ISoftCurrencyController;
class ITimeController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IPlayerCharacterController;
class ISceneEnginesController;
}

namespace Corvalenta::GameHub
{
// Sells a room to a player who stands on its pad. Coins are reserved step by step, and paid all at once when the price
// is reached. If the player leaves earlier, all coins are given back. All tokens must end when the house is left.
class RoomPurchaseController final : public Service
{
public:
    RoomPurchaseController(HouseProgress& progress, ITutorialController& tutorial, HubSounds& sounds,
                           GameHubAnalyticsController& analytics, Shared::IPlayerCharacterController& character,
                           Shared::ICameraController& cameras, Shared::ISceneEnginesController& sceneEngines,
                           Application::ISoftCurrencyController& softCurrency,
                           Application::ISaveStateController& saveState, Application::ITimeController& time,
                           Application::IHapticsController& haptics)
        : _progress(progress),
          _tutorial(tutorial),
          _sounds(sounds),
          _analytics(analytics),
          _character(character),
          _cameras(cameras),
          _sceneEngines(sceneEngines),
          _softCurrency(softCurrency),
          _saveState(saveState),
          _time(time),
          _haptics(haptics)
    {
    }

    // Only one purchase can reserve money at a time, so a new one waits until the one before is over.
    void StartPurchaseFlowForRoom(IGameHubEngine& engine, HouseState& house, const RoomState& room,
                                  CancellationToken ct);

    // No flow of the game calls these three methods.

    // Has the same effect as if the player had left the pad.
    void CancelCurrentPurchaseFlow() { _isInPurchaseFlow = false; }

    // Shows the pads of rooms that have come on sale. In this game, all rooms are on sale from the beginning.
    Task<> ShowRoomsThatCanBeUnlocked(CancellationToken ct);
    // For developers: each press of the key N ends the build of the next of these rooms, even one that has not begun.
    // The change is not saved.
    Task<> EDITOR_RoomUnlockByKeypress(std::vector<RoomState*> rooms, CancellationToken ct);

private:
    Task<> Flow(IGameHubEngine& engine, HouseState& house, const RoomState& room, CancellationToken ct);
    // True if the whole price could be reserved.
    Task<bool> Deposit(IGameHubEngine& engine, const RoomState& room, CancellationToken ct);
    Task<bool> TryPay(HouseState& house, const RoomState& room, CancellationToken ct);

    HouseProgress& _progress;
    ITutorialController& _tutorial;
    HubSounds& _sounds;
    GameHubAnalyticsController& _analytics;
    Shared::IPlayerCharacterController& _character;
    Shared::ICameraController& _cameras;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISoftCurrencyController& _softCurrency;
    Application::ISaveStateController& _saveState;
    Application::ITimeController& _time;
    Application::IHapticsController& _haptics;

    bool _isReserveTaken = false;
    bool _isInPurchaseFlow = false; // true until the player leaves the pad of the running purchase
};
}
