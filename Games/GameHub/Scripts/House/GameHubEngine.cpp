/*
 * Links the logic of the game hub to the scene of a house. `GameHubEngine` passes what it is asked
 * to the `HouseBehaviour`, or to the purchase zone or content of a single room, which it looks up
 * anew from the `RoomState` on each call. If that lookup finds nothing, the call does nothing or
 * returns null, false or an empty value. `Setup` must come before calls that need a purchase zone,
 * since zones are found only among rooms already set up. The front door is set up apart from the
 * rooms and shows different objects in the player's own house and in a visited one.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Chests/ChestSlotBehaviour.h"
#include "Games/GameHub/Scripts/House/HouseBehaviour.h"
#include "Games/GameHub/Scripts/House/PurchaseZoneBehaviour.h"
#include "Games/GameHub/Scripts/House/RoomBehaviour.h"
#include "Games/GameHub/Scripts/House/RoomContent.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
namespace
{
// The trigger at the front door.
class ExitZoneBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The handlers subscribed here keep a reference to `house`, so it must stay alive for as long
    // as they can run.
    void Setup(const HouseState& house);
    const ReadOnlyProperty<bool>& IsPlayerInTrigger() const { return _playerTrigger->IsPLayerInTrigger(); }

private:
    Ref<Utils::PlayerColliderTriggerBehaviour> _playerTrigger;
    Ref<Node> _localVersion;    // the way to friends
    Ref<Node> _visitingVersion; // the way home
    Ref<Node> _newGamesBadge;
    Ref<Node> _newcomersHints;
};

COMPONENT(ExitZoneBehaviour, Component, _playerTrigger, _localVersion, _visitingVersion, _newGamesBadge,
          _newcomersHints)

void ExitZoneBehaviour::Setup(const HouseState& house)
{
    // This and the badge follow their properties while the house is open. Visitor mode and the
    // newcomers' hints are read once, so a later purchase does not remove the hints before the
    // next `Setup`.
    GetNode().ActiveWhile(house.IsExitZoneAvailable());
    _newGamesBadge->ActiveWhile(house.HasNewGamesAvailableAtOtherHouses());
    _visitingVersion->SetActive(house.IsVisitorMode());
    // Once the player has paid for a room, the house opens without the hints for newcomers: he has learnt to collect
    // coins.
    _newcomersHints->SetActive(std::ranges::none_of(house.Rooms(), [](const RoomState* room)
                                                    { return room->UnlockCost() > 0 && !room->IsUnbought(); }));
    // Friends have two rooms or more, and can be visited only by players who have as many.
    for (const RoomState* const room : house.Rooms())
    {
        // A change in one room can alter the count for the whole house, so every room is watched.
        // With one unlocked room the way to friends stays hidden, and the second one reveals it.
        // In visitor mode it is hidden whatever the count.
        room->IsLocked().Subscribe(
            this,
            [this, &house] { _localVersion->SetActive(!house.IsVisitorMode() && house.UnlockedRoomCount() > 1); });
    }
}

class GameHubEngine final : public Component, public IGameHubEngine
{
public:
    void Fields(FieldVisitor& visit) override;
    // The setting belongs to the physics and not to this component. It would stay switched off
    // after the house is gone if `OnDestroyed` did not put it back.
    void OnCreated() override { LetGhostLayerTouch(false); }
    void OnDestroyed() override { LetGhostLayerTouch(true); }

    void Setup(const HouseState& house) override;
    Vector3 StartPosition() const override { return _startPosition->Position(); }

    // These are the events of the `HouseBehaviour` itself, so a handler added here is called
    // directly from there, with the room as its argument.
    const ZoneEvent& PlayerEnteredPurchaseZone() const override { return _houseBehaviour->PlayerEnteredPurchaseZone; }
    const ZoneEvent& PlayerExitedPurchaseZone() const override { return _houseBehaviour->PlayerExitedPurchaseZone; }
    bool IsPlayerInPurchaseZone(const RoomState& room) const override;
    const ZoneEvent& PlayerEnteredGameZone() const override { return _houseBehaviour->PlayerEnteredGameZone; }
    const ZoneEvent& PlayerExitedGameZone() const override { return _houseBehaviour->PlayerExitedGameZone; }
    const ReadOnlyProperty<bool>& PlayerIsInExitZone() const override { return _exitZone->IsPlayerInTrigger(); }

    const std::vector<Ref<ChestSlotBehaviour>>& ChestSlots() const override { return _houseBehaviour->ChestSlots(); }

    Shared::IWaypointGuideTarget& FirstChestWaypoint() const override;
    // Unlike the waypoint of the first chest, the waypoints from here on are fixed references,
    // which stay the same whatever state the rooms are in.
    Shared::IWaypointGuideTarget& FirstRoomPurchaseZoneWaypoint() const override { return *_firstRoomPurchaseWaypoint; }
    Shared::IWaypointGuideTarget& FirstRoomGameAssignmentWaypoint() const override
    {
        return *_firstRoomGameAssignmentWaypoint;
    }
    Shared::IWaypointGuideTarget& SecondRoomPurchaseZoneWaypoint() const override
    {
        return *_secondRoomPurchaseWaypoint;
    }
    Shared::IWaypointGuideTarget& SecondRoomGameAssignmentWaypoint() const override
    {
        return *_secondRoomGameAssignmentWaypoint;
    }
    Shared::IWaypointGuideTarget& ExitWaypoint() const override { return *_exitWaypoint; }

    void AnimatePurchaseStep(const RoomState& room, int amount, Shared::IPlayerCharacterController& character) override;
    void AnimateDiscardPurchase(const RoomState& room, Shared::IPlayerCharacterController& character) override;
    Task<> ShowRoomsThatCanBeUnlocked(Shared::ICameraController& cameras, CancellationToken ct) override;

    Node* GetRoomGameTooltipPosition(const RoomState& room) const override;
    std::optional<Vector3> GetGoIntoGameTargetPosition(const RoomState& room) const override;

    Utils::Scope PushFocusGameCamera(const RoomState& room, Shared::ICameraController& cameras) override;
    Utils::Scope PushFocusRoomCamera(const RoomState& room, Shared::ICameraController& cameras) override;
    Utils::Scope PushExitAreaCamera(Shared::ICameraController& cameras) override
    {
        return cameras.PushCamera(*_exitAreaCamera);
    }

private:
    void LetGhostLayerTouch(bool doesTouch) const;
    PurchaseZoneBehaviour* ZoneOf(const RoomState& room) const;
    RoomContent* ContentOf(const RoomState& room) const;

    Ref<HouseBehaviour> _houseBehaviour;
    Ref<ExitZoneBehaviour> _exitZone;
    Ref<Node> _startPosition;
    Ref<Shared::WaypointGuideTarget> _firstRoomPurchaseWaypoint;
    Ref<Shared::WaypointGuideTarget> _firstRoomGameAssignmentWaypoint;
    Ref<Shared::WaypointGuideTarget> _secondRoomPurchaseWaypoint;
    Ref<Shared::WaypointGuideTarget> _secondRoomGameAssignmentWaypoint;
    Ref<Shared::WaypointGuideTarget> _exitWaypoint;
    Ref<VirtualCamera> _exitAreaCamera;
    // What House.json puts on this layer does not touch the player: the visitors' floor, and the walls of rooms, which
    // grow for a moment while the player may stand inside.
    int _ghostLayer = 8;
};

// None of these members is assigned in code. A new reference must be listed here as well as
// declared, or nothing fills it.
COMPONENT(GameHubEngine, Component, _houseBehaviour, _exitZone, _startPosition, _firstRoomPurchaseWaypoint,
          _firstRoomGameAssignmentWaypoint, _secondRoomPurchaseWaypoint, _secondRoomGameAssignmentWaypoint,
          _exitWaypoint, _exitAreaCamera, _ghostLayer)

void GameHubEngine::Setup(const HouseState& house)
{
    _houseBehaviour->Setup(house);
    _exitZone->Setup(house);
}

// A room without a zone that was set up counts as one the player is not in.
bool GameHubEngine::IsPlayerInPurchaseZone(const RoomState& room) const
{
    const PurchaseZoneBehaviour* const zone = ZoneOf(room);
    return zone && zone->IsPlayerInTrigger();
}

// Returns a reference, so there must be at least one stand. If the first stand is empty and the
// second has a chest, the second is chosen; if none has a chest, the first one serves as the
// target.
Shared::IWaypointGuideTarget& GameHubEngine::FirstChestWaypoint() const
{
    const auto& stands = ChestSlots();
    const auto stand = std::ranges::find_if(stands, [](const auto& one) { return one->HasChest(); });
    return (stand != stands.end() ? *stand : stands.front())->Waypoint();
}

// Only shows the payment: the room is const here, and its real cost is not touched.
void GameHubEngine::AnimatePurchaseStep(const RoomState& room, int amount,
                                        Shared::IPlayerCharacterController& character)
{
    if (PurchaseZoneBehaviour* const zone = ZoneOf(room))
    {
        // If the character has no position, the coin starts from the origin. The step still counts
        // towards the displayed cost, which would be too high if it were dropped.
        zone->AnimatePurchaseStep(amount, character.GetCharacterPosition().value_or(Vector3(0)));
    }
}

void GameHubEngine::AnimateDiscardPurchase(const RoomState& room, Shared::IPlayerCharacterController& character)
{
    if (PurchaseZoneBehaviour* const zone = ZoneOf(room))
    {
        // Passes the node and not a position as above, because the returning coins become its
        // children and so move along with the character.
        zone->AnimateDiscardPurchase(character.GetCharacterTransform());
    }
}

// The task is the house's own, so it ends when the last zone has finished its animation.
Task<> GameHubEngine::ShowRoomsThatCanBeUnlocked(Shared::ICameraController& cameras, CancellationToken ct)
{
    return _houseBehaviour->ShowRoomsThatCanBeUnlocked(cameras, std::move(ct));
}

// The node belongs to the room's content. The caller must not destroy it, and must expect null.
Node* GameHubEngine::GetRoomGameTooltipPosition(const RoomState& room) const
{
    const RoomContent* const content = ContentOf(room);
    return content ? &content->GameTooltipPosition() : nullptr;
}

std::optional<Vector3> GameHubEngine::GetGoIntoGameTargetPosition(const RoomState& room) const
{
    const RoomContent* const content = ContentOf(room);
    return content ? std::optional{content->GoIntoGamePosition()} : std::nullopt;
}

// The caller holds the scope for as long as the camera should stay pushed. Without content it gets
// an empty scope, which can be held in the same way but pushes no camera.
Utils::Scope GameHubEngine::PushFocusGameCamera(const RoomState& room, Shared::ICameraController& cameras)
{
    const RoomContent* const content = ContentOf(room);
    return content ? content->PushFocusGameCamera(cameras) : Utils::Scope{};
}

// Needs the room but not its content, so it can still push a camera where `PushFocusGameCamera`
// returns an empty scope.
Utils::Scope GameHubEngine::PushFocusRoomCamera(const RoomState& room, Shared::ICameraController& cameras)
{
    const RoomBehaviour* const behaviour = _houseBehaviour->GetRoom(room.RoomIndex());
    return behaviour ? behaviour->PushFocusRoomCamera(cameras) : Utils::Scope{};
}

void GameHubEngine::LetGhostLayerTouch(bool doesTouch) const
{
    // Everything else in the house is on layer 0.
    Physics::Current().SetLayersTouch(_ghostLayer, 0, doesTouch);
}

// Searches by the address of the state, so it must be the same object that `Setup` saw. Returns
// null before `Setup`, and for rooms that the scene has no place for.
PurchaseZoneBehaviour* GameHubEngine::ZoneOf(const RoomState& room) const
{
    const RoomBehaviour* const behaviour = _houseBehaviour->GetSetupRoom(room);
    return behaviour ? &behaviour->PurchaseZone() : nullptr;
}

// Searches by index, so unlike `ZoneOf` it does not depend on `Setup`. Null can mean that there is
// no such room or that the room has no content; callers treat both alike.
RoomContent* GameHubEngine::ContentOf(const RoomState& room) const
{
    const RoomBehaviour* const behaviour = _houseBehaviour->GetRoom(room.RoomIndex());
    return behaviour ? behaviour->GetRoomContent() : nullptr;
}
}
}
