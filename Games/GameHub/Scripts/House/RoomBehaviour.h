#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/GameHub/Scripts/House/PurchaseZoneBehaviour.h"
#include "Games/GameHub/Scripts/House/RoomContent.h"
#include "Games/GameHub/Scripts/House/Sections.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Scope.h"

#include <optional>
#include <vector>

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// Shows a room in all its states: not bought, being built, ready to be opened, and open with or without a game.
class RoomBehaviour final : public HouseSection
{
public:
    void Fields(FieldVisitor& visit) override;

    // `room` must outlive the scene.
    void Setup(const RoomState& room, const HouseState& house);

    PurchaseZoneBehaviour& PurchaseZone() const { return *_purchaseZone; }
    // Null before `Setup`.
    RoomContent* GetRoomContent() const { return _roomContent.Get(); }
    const ReadOnlyProperty<bool>& IsPlayerInGameZoneTrigger() const { return _isPlayerInGameZoneTrigger; }
    // Works even while the room is being built, unlike `IsPlayerInGameZoneTrigger`, whose trigger is part of the
    // furniture.
    const ReadOnlyProperty<bool>& IsPlayerInRoomTrigger() const { return _roomTrigger->IsPLayerInTrigger(); }
    Utils::Scope PushFocusRoomCamera(Shared::ICameraController& cameras) const;

private:
    void SetStyle(int styleIndex);
    void OnIsLockedChanged(bool isLocked);
    void OnUnlockEndTimeChanged(const std::optional<UtcTime>& endTime);
    void UpdateAssignedGameState(bool hasGame);
    void CelebrateGame();
    void UpdateBuildEffects();
    void PunchContent(float strength);

    Ref<PurchaseZoneBehaviour> _purchaseZone;
    std::vector<Template<RoomContent>> _roomContentPrefabs; // one for each style
    // Whether the room is on the left of the hallway.
    bool _leftSide = false;
    Ref<Node> _roomCreateEffect;        // plays when the build begins, or gets shorter
    Ref<Node> _roomContentCreateEffect; // plays when the player opens the room
    Ref<Node> _gameInsertEffect;        // plays when the room gets a game
    Ref<Node> _roomInactiveEffect;      // shown while the room has no game
    Ref<Node> _roomContentTimerEffect;  // shown while the room is being built
    Ref<Node> _roomContentUnlockReady;  // shown when the build is over, until the player opens the room
    Ref<Utils::PlayerColliderTriggerBehaviour> _roomTrigger;
    Ref<VirtualCamera> _focusRoomCamera;

    const RoomState* _room = nullptr;
    Ref<RoomContent> _roomContent;
    Property<bool> _isPlayerInGameZoneTrigger{false};
    TweenSlot _punch;
    TweenSlot _inactiveEffectTween;
};
}
