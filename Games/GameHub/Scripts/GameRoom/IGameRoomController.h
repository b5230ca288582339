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
// What the rooms' tooltips do: building, skipping, choosing a game, playing. Tokens are those of the run, with which
// everything here ends.
class IGameRoomController
{
public:
    virtual const Event<>& RoomBuilt() const = 0;
    // The one that the player stands in, whose tooltip is open. Null: none.
    virtual const ReadOnlyProperty<const RoomState*>& CurrentRoom() const = 0;

    // Before the engine's own set-up.
    virtual void Setup(HouseState& house, IGameHubEngine& engine, CancellationToken ct) = 0;
    virtual Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) = 0;

    // A play button that is pressed while nobody waits is dropped.
    virtual Task<const RoomState*> WaitUntilPlayGameRequested(CancellationToken ct) = 0;
    // Whether the play tutorial has taken a request to play. `WaitUntilPlayGameRequested` then gives it at once.
    virtual bool HasStoredPlayRequest() const = 0;
    // Whether the player has a game that is in none of the rooms.
    virtual bool HasGameToOffer() const = 0;

    // These look at the room, and leave the player one button until he has used it. They are done at once for a room
    // without that button. The first ends with the selection, whatever was chosen there.
    virtual Task<> TryShowGameAssignmentTutorial(const RoomState& room, CancellationToken ct) = 0;
    virtual Task<> TryShowRoomBuildTutorial(const RoomState& room, CancellationToken ct) = 0;
    virtual Task<> TryShowGamePlayTutorial(const RoomState& room, CancellationToken ct) = 0;

    // While it is the newest one, no other room becomes current by being entered.
    virtual Utils::Scope AddTooltipBlocker(std::vector<const RoomState*> allowedRooms = {}) = 0;

protected:
    ~IGameRoomController() = default;
};
}
