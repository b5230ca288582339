#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Utils/Scope.h"

#include <vector>

namespace Corvalenta::GameHub
{
// What the buttons on the rooms' cards do: build, skip the wait, choose a game, and play. All tokens must end when the
// house is left, which ends everything here.
class IGameRoomController
{
public:
    virtual const Event<>& RoomBuilt() const = 0;
    // The room that the player stands in, whose card is open. Null if the player is in no room, or in one whose card a
    // blocker has kept closed.
    virtual const ReadOnlyProperty<const RoomState*>& CurrentRoom() const = 0;

    // Must be called before `IGameHubEngine::Setup`.
    virtual void Setup(HouseState& house, IGameHubEngine& engine, CancellationToken ct) = 0;
    virtual Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) = 0;

    // The next room whose play button is pressed. Presses count only while somebody waits here.
    virtual Task<const RoomState*> WaitUntilPlayGameRequested(CancellationToken ct) = 0;
    // True if the tutorial has already made the player press a play button. `WaitUntilPlayGameRequested` then returns
    // that room at once.
    virtual bool HasStoredPlayRequest() const = 0;
    // True if the player has a game that stands in none of the rooms.
    virtual bool HasGameToOffer() const = 0;

    // These three tutorials point the camera at the room, and let the player press only one button there. They return
    // at once if the room does not have that button. `TryShowGameAssignmentTutorial` returns when the list of games
    // closes, even if no game was chosen.
    virtual Task<> TryShowGameAssignmentTutorial(const RoomState& room, CancellationToken ct) = 0;
    virtual Task<> TryShowRoomBuildTutorial(const RoomState& room, CancellationToken ct) = 0;
    virtual Task<> TryShowGamePlayTutorial(const RoomState& room, CancellationToken ct) = 0;

    // While the returned scope is the newest one, only the allowed rooms open their card when the player enters them.
    virtual Utils::Scope AddTooltipBlocker(std::vector<const RoomState*> allowedRooms = {}) = 0;

protected:
    ~IGameRoomController() = default;
};
}
