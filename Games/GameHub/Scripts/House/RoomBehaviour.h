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
// Shows a room in all its states: hidden, being built, ready, and with or without a game.
class RoomBehaviour final : public HouseSection
{
public:
    void Fields(FieldVisitor& visit) override;

    // Both references must outlive the scene.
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
    bool _leftSide = false;
    Ref<Node> _roomCreateEffect;
    Ref<Node> _roomContentCreateEffect;
    Ref<Node> _gameInsertEffect;
    Ref<Node> _roomInactiveEffect;
    Ref<Node> _roomContentTimerEffect;
    Ref<Node> _roomContentUnlockReady;
    Ref<Utils::PlayerColliderTriggerBehaviour> _roomTrigger;
    Ref<VirtualCamera> _focusRoomCamera;

    const RoomState* _room = nullptr;
    Ref<RoomContent> _roomContent;
    Property<bool> _isPlayerInGameZoneTrigger{false};
    TweenSlot _punch;
    TweenSlot _inactiveEffectTween;
};
}
