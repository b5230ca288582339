/*
 * Leads a new player through the first steps of the hub: chests, room unlocks, games put into
 * rooms, a first visit to a friend. `TryShowTutorialsOnEntry` is the way in. The private steps are
 * separate awaitable tasks, one group for the player's own house and one step for a friend's
 * house. Helpers below them provide the message, the waypoint, the walk into a room and access to
 * the saved progress. Apart from references to other services, the controller holds a single flag.
 */
#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/Chests/IGameHubChestsController.h"
#include "Games/GameHub/Scripts/GameRoom/IGameRoomController.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Scripts/Tutorial/ITutorialController.h"
#include "Utils/Scope.h"

#include <functional>
#include <string>

namespace Corvalenta::Application
{
// Forward declarations are enough because the class just keeps references to these types. Code
// that calls their methods has to include the real headers.
class IGameUnlockingController;
class ISaveStateController;
class ISoftCurrencyController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IWaypointGuideController;
class IWaypointGuideTarget;
}

namespace Corvalenta::GameHub
{
class TutorialController final : public Service, public ITutorialController
{
public:
    // Stores references and takes ownership of nothing, so the objects passed in must outlive the
    // controller.
    TutorialController(Shared::IWaypointGuideController& waypointGuide, IGameHubChestsController& chests,
                       Application::ISaveStateController& saveState, IGameRoomController& gameRooms,
                       Application::IUIController& ui, Application::ISoftCurrencyController& softCurrency,
                       Application::IGameUnlockingController& gameUnlocking, GameHubAnalyticsController& analytics)
        : _waypointGuide(waypointGuide),
          _chests(chests),
          _saveState(saveState),
          _gameRooms(gameRooms),
          _ui(ui),
          _softCurrency(softCurrency),
          _gameUnlocking(gameUnlocking),
          _analytics(analytics)
    {
    }

    // Hands out the current value as a plain bool. A caller who needs to notice a change has to
    // ask again.
    bool IsInFirstChestTutorial() const override { return _isInFirstChestTutorial; }
    // `house` and `engine` are references that are used across suspensions, so both must stay
    // alive until the returned task has ended, not just until the call returns. `ct` is taken by
    // value.
    Task<> TryShowTutorialsOnEntry(const HouseState& house, IGameHubEngine& engine, CancellationToken ct) override;

private:
    // The steps in the player's own house, in this order.
    Task<> TryShowForcedFirstOrSecondChestTutorial(IGameHubEngine& engine, CancellationToken ct);
    Task<> TryShowForcedFirstRoomUnlockTutorial(const RoomState& room, IGameHubEngine& engine, CancellationToken ct);
    Task<> TryShowForcedFirstGameAssignmentTutorial(const RoomState& room, IGameHubEngine& engine,
                                                    CancellationToken ct);
    Task<> TryForceFirstGameStartTutorial(const RoomState& room, IGameHubEngine& engine, CancellationToken ct);
    Task<> TryShowForcedSecondRoomUnlockTutorial(const RoomState& room, IGameHubEngine& engine, CancellationToken ct);
    // True if this step has run.
    Task<bool> TryShowForcedSecondGameAssignmentTutorial(const RoomState& room, IGameHubEngine& engine,
                                                         CancellationToken ct);
    Task<> TryShowForcedFirstFriendVisitTutorial(const HouseState& house, IGameHubEngine& engine, CancellationToken ct);
    Task<> TryFirstTimeAssignOfSecondGameTutorial(const RoomState& room, IGameHubEngine& engine, CancellationToken ct);
    // Gets no engine, unlike the steps above it.
    Task<> TryShowTutorialCompleteMessage(const RoomState& room, CancellationToken ct);
    // The only step in a friend's house: to play the game of the second room.
    Task<> TryShowForcedFirstGameStealTutorial(const RoomState& room, IGameHubEngine& engine, CancellationToken ct);

    // The message is shown until the returned scope ends.
    Utils::Scope ShowMessage(std::string message, const CancellationToken& ct);
    // Shows a waypoint and a message until `isDone`. Returns at once if that is true already.
    Task<> Guide(Shared::IWaypointGuideTarget& target, std::string message, std::function<bool()> isDone,
                 CancellationToken ct);
    // Guides the player into the room. Does nothing if the player is there already.
    Task<> GuideInto(const RoomState& room, Shared::IWaypointGuideTarget& target, std::string message,
                     CancellationToken ct);

    // Fetched through `_saveState` at each call, so the controller has no copy of its own that
    // could become stale. The result is const and cannot be used to change the record.
    const GameHubSaveState& Record() const { return GetGameHubSaveState(_saveState); }
    // Compares addresses, not contents: `room` must be the very object that the room controller
    // points to, and a copy of it would give false. While the current room is null, the answer is
    // false for any room.
    bool IsPlayerIn(const RoomState& room) const { return _gameRooms.CurrentRoom().Get() == &room; }
    bool CanBuy(const RoomState& room) const;
    bool HasSecondGame() const;

    Shared::IWaypointGuideController& _waypointGuide;
    IGameHubChestsController& _chests;
    Application::ISaveStateController& _saveState;
    IGameRoomController& _gameRooms;
    Application::IUIController& _ui;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IGameUnlockingController& _gameUnlocking;
    GameHubAnalyticsController& _analytics;

    // Starts as false and can be written from inside this class alone; others read it through
    // `IsInFirstChestTutorial`.
    Property<bool> _isInFirstChestTutorial{false};
};
}
