/*
 * Declares the controller that brings guests into a house. It keeps no guest data of its own: a
 * guest's state lives in that guest's coroutine, the count of guests in HouseState, and the coins
 * not yet collected in the save state. What it holds are references to services, which must
 * outlive it and its running tasks.
 */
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
    VisitorController(VisitorCallouts& callouts, HubSounds& sounds, Shared::ISceneEnginesController& sceneEngines,
                      Application::ISoftCurrencyController& softCurrency, Application::IHatsController& hats,
                      Application::IUIController& ui, Application::IAvatarsController& avatars,
                      Application::ISaveStateController& saveState,
                      Application::IPlayerCharacterVisualsController& visuals,
                      Shared::IPlayerCharacterController& character, GameHubAnalyticsController& analytics,
                      Application::IHapticsController& haptics, Random& random)
        : _callouts(callouts),
          _sounds(sounds),
          _sceneEngines(sceneEngines),
          _softCurrency(softCurrency),
          _hats(hats),
          _ui(ui),
          _avatars(avatars),
          _saveState(saveState),
          _visuals(visuals),
          _character(character),
          _analytics(analytics),
          _haptics(haptics),
          _random(random)
    {
    }

    // Needs an IVisitorEngine at the scene root, so the house scene has to be loaded before the
    // call.
    Task<> RunVisitorLoop(HouseState& house, CancellationToken ct) override;
    // The screen gets the messages of the same VisitorCallouts object that the guests' coroutines
    // call.
    Task<> OpenCalloutUIAndWaitUntilShown(CancellationToken ct) override;

private:
    // A visitor plays for some intervals of equal length, and may say something after each.
    struct VisitorSettings
    {
        int IterationValue = 0; // coins for the player after each interval; none so far, as guests pay for their seats
        // Times the interval, this is how long a guest plays: 5 intervals of 2 seconds make 10.
        int IterationCount = 5;
        double IterationInterval = 0; // in seconds
    };
    // A free seat together with its room. Both members are references, so a RoomSeat is valid only
    // while that room and that seat exist.
    struct RoomSeat
    {
        const RoomState& Room;
        VisitorSeatBehaviour& Seat;
    };

    // Reads the save state anew at each call, so no second copy of the amount has to be kept in
    // step.
    int AmountInVisitorCurrencyStack() const;
    void SetupOwnHouse(IVisitorEngine& engine, const CancellationToken& ct);
    void CollectCurrencyFromVisitorStack(IVisitorEngine& engine);
    static bool HasEnoughVisitors(const HouseState& house);

    Task<> VisitorLifetimeLoop(VisitorSettings settings, IVisitorEngine& engine, VisitorState visitor,
                               HouseState& house, CancellationToken ct);
    Task<> SpawnAndDress(IVisitorEngine& engine, const VisitorState& visitor, CancellationToken ct);
    // Empty when no room with a game has a free seat; the guest then tries again after a pause.
    static std::optional<RoomSeat> TryGetFreeRoomSeat(const IVisitorEngine& engine, const HouseState& house);
    // Does nothing in visitor mode, so a visit to another house adds nothing to the player's own
    // stack.
    void TryMakeVisitorPayToCurrencyStack(const VisitorState& visitor, const HouseState& house, IVisitorEngine& engine);
    Task<> VisitorGameRoomLoop(const HouseState& house, const VisitorState& visitor, const RoomState& room,
                               VisitorSettings settings, CancellationToken ct);

    VisitorCallouts& _callouts;
    HubSounds& _sounds;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IHatsController& _hats;
    Application::IUIController& _ui;
    Application::IAvatarsController& _avatars;
    Application::ISaveStateController& _saveState;
    Application::IPlayerCharacterVisualsController& _visuals;
    Shared::IPlayerCharacterController& _character;
    GameHubAnalyticsController& _analytics;
    Application::IHapticsController& _haptics;
    // Draws the guests' names, the pauses between arrivals and the length of the play intervals.
    Random& _random;
};
}
