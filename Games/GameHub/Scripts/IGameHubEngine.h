#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Chests/ChestSlotBehaviour.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Utils/Scope.h"

#include <optional>
#include <vector>

namespace Corvalenta::Shared
{
class ICameraController;
class IPlayerCharacterController;
class IWaypointGuideTarget;
}

namespace Corvalenta::GameHub
{
class ChestSlotBehaviour;

// The scene of a house, as the hub's services see it; a root of "GameHub/House". Calls for a room that the scene does
// not show do nothing, and return an empty result.
class IGameHubEngine
{
public:
    using ZoneEvent = Event<const RoomState*>;

    // Must be called once, after the scene has loaded. `house` must outlive the scene.
    virtual void Setup(const HouseState& house) = 0;
    virtual Vector3 StartPosition() const = 0;

    // The purchase zone of a room is its pad in the corridor. Buying the room hides the pad under the player, and no
    // exit is reported then.
    virtual const ZoneEvent& PlayerEnteredPurchaseZone() const = 0;
    virtual const ZoneEvent& PlayerExitedPurchaseZone() const = 0;
    virtual bool IsPlayerInPurchaseZone(const RoomState& room) const = 0;
    // The game zone of a room is the room itself. Each of these two events may be raised twice in a row, and `Setup`
    // raises an exit for every room.
    virtual const ZoneEvent& PlayerEnteredGameZone() const = 0;
    virtual const ZoneEvent& PlayerExitedGameZone() const = 0;
    virtual const ReadOnlyProperty<bool>& PlayerIsInExitZone() const = 0;

    virtual const std::vector<Ref<ChestSlotBehaviour>>& ChestSlots() const = 0;

    virtual Shared::IWaypointGuideTarget& FirstChestWaypoint() const = 0;
    virtual Shared::IWaypointGuideTarget& FirstRoomPurchaseZoneWaypoint() const = 0;
    virtual Shared::IWaypointGuideTarget& FirstRoomGameAssignmentWaypoint() const = 0;
    virtual Shared::IWaypointGuideTarget& SecondRoomPurchaseZoneWaypoint() const = 0;
    virtual Shared::IWaypointGuideTarget& SecondRoomGameAssignmentWaypoint() const = 0;
    virtual Shared::IWaypointGuideTarget& ExitWaypoint() const = 0;

    // `AnimatePurchaseStep` lets one coin, which stands for `amount`, hop from the player onto the room's pad.
    // `AnimateDiscardPurchase` lets coins hop back.
    virtual void AnimatePurchaseStep(const RoomState& room, int amount,
                                     Shared::IPlayerCharacterController& character) = 0;
    virtual void AnimateDiscardPurchase(const RoomState& room, Shared::IPlayerCharacterController& character) = 0;
    // Shows the pads of rooms that have come on sale since the scene was set up, one after the other.
    virtual Task<> ShowRoomsThatCanBeUnlocked(Shared::ICameraController& cameras, CancellationToken ct) = 0;

    // The node that the room's card hangs on.
    virtual Node* GetRoomGameTooltipPosition(const RoomState& room) const = 0;
    // The place to which the player's figure flies, as sparks, when the room's game starts.
    virtual std::optional<Vector3> GetGoIntoGameTargetPosition(const RoomState& room) const = 0;

    // Each camera is shown until the returned scope ends. `PushFocusGameCamera` works only in a room that is open,
    // `PushFocusRoomCamera` also while the room is being built.
    virtual Utils::Scope PushFocusGameCamera(const RoomState& room, Shared::ICameraController& cameras) = 0;
    virtual Utils::Scope PushFocusRoomCamera(const RoomState& room, Shared::ICameraController& cameras) = 0;
    virtual Utils::Scope PushExitAreaCamera(Shared::ICameraController& cameras) = 0;

protected:
    ~IGameHubEngine() = default;
};
}
