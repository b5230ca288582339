#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Sounds/HubSounds.h"
#include "Games/GameHub/Scripts/Visitors/IVisitorController.h"
#include "Games/GameHub/Scripts/Visitors/IVisitorEngine.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"
#include "Games/GameHub/Scripts/Visitors/VisitorCallouts.h"

#include <optional>

namespace Corvalenta::Application
{
class IAvatarsController;
class IHapticsController;
class IHatsController;
class IPlayerCharacterVisualsController;
class ISaveStateController;
class ISoftCurrencyController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IPlayerCharacterController;
class ISceneEnginesController;
}

namespace Corvalenta::GameHub
{
class VisitorController final : public Service, public IVisitorController
{
public:
    VisitorController(VisitorCallouts& callouts, HubSounds& sounds, GameHubAnalyticsController& analytics,
                      Shared::ISceneEnginesController& sceneEngines, Shared::IPlayerCharacterController& character,
                      Application::ISoftCurrencyController& softCurrency, Application::IAvatarsController& avatars,
                      Application::IHatsController& hats, Application::IPlayerCharacterVisualsController& visuals,
                      Application::IUIController& ui, Application::ISaveStateController& saveState,
                      Application::IHapticsController& haptics, Random& random)
        : _callouts(callouts),
          _sounds(sounds),
          _analytics(analytics),
          _sceneEngines(sceneEngines),
          _character(character),
          _softCurrency(softCurrency),
          _avatars(avatars),
          _hats(hats),
          _visuals(visuals),
          _ui(ui),
          _saveState(saveState),
          _haptics(haptics),
          _random(random)
    {
    }

    Task<> RunVisitorLoop(HouseState& house, CancellationToken ct) override;
    Task<> OpenCalloutUIAndWaitUntilShown(CancellationToken ct) override;

private:
    struct VisitorSettings
    {
        int IterationValue = 0; // coins straight into the wallet after each interval
        int IterationCount = 5;
        double IterationInterval = 0; // seconds
    };
    struct RoomSeat
    {
        const RoomState& Room;
        VisitorSeatBehaviour& Seat;
    };

    int AmountInVisitorCurrencyStack() const;
    void SetupOwnHouse(IVisitorEngine& engine, const CancellationToken& ct);
    void CollectCurrencyFromVisitorStack(IVisitorEngine& engine);
    static bool HasEnoughVisitors(const HouseState& house);

    Task<> VisitorLifetimeLoop(VisitorSettings settings, IVisitorEngine& engine, VisitorState visitor,
                               HouseState& house, CancellationToken ct);
    Task<> SpawnAndDress(IVisitorEngine& engine, const VisitorState& visitor, CancellationToken ct);
    static std::optional<RoomSeat> TryGetFreeRoomSeat(const IVisitorEngine& engine, const HouseState& house);
    void TryMakeVisitorPayToCurrencyStack(const VisitorState& visitor, const HouseState& house, IVisitorEngine& engine);
    Task<> VisitorGameRoomLoop(const HouseState& house, const VisitorState& visitor, const RoomState& room,
                               VisitorSettings settings, CancellationToken ct);

    VisitorCallouts& _callouts;
    HubSounds& _sounds;
    GameHubAnalyticsController& _analytics;
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::IPlayerCharacterController& _character;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IAvatarsController& _avatars;
    Application::IHatsController& _hats;
    Application::IPlayerCharacterVisualsController& _visuals;
    Application::IUIController& _ui;
    Application::ISaveStateController& _saveState;
    Application::IHapticsController& _haptics;
    Random& _random;
};
}
