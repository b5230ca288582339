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
// Sells rooms to the player who stands on their pads. Coins are reserved step by step and paid at once when the price
// is reached; who leaves before gets them all back. Tokens are those of the run.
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

    // The wallet has one reserve, so an entry waits until the purchase before it has been settled.
    void StartPurchaseFlowForRoom(IGameHubEngine& engine, HouseState& house, const RoomState& room,
                                  CancellationToken ct);
    // As if the player had left the pad.
    void CancelCurrentPurchaseFlow() { _isInPurchaseFlow = false; }

    // The reveal of rooms that have come on sale. As all are from the start, no flow asks for it.
    Task<> ShowRoomsThatCanBeUnlocked(CancellationToken ct);
    // For developers: each N ends the build of the next of these rooms, in the model alone.
    Task<> EDITOR_RoomUnlockByKeypress(std::vector<RoomState*> rooms, CancellationToken ct);

private:
    Task<> Flow(IGameHubEngine& engine, HouseState& house, const RoomState& room, CancellationToken ct);
    // True once the whole price is reserved.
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
    bool _isInPurchaseFlow = false; // the player has not left the pad of the running purchase
};
}
