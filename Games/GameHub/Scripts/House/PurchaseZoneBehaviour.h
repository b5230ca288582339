#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// The pad before a room: a teaser with the room's level, or its price and how much of it has been paid. It decides
// nothing about money.
class PurchaseZoneBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _animator->SetEnabled(false); }

    // The room outlives the pad.
    void Setup(const RoomState& room);
    const ReadOnlyProperty<bool>& IsPlayerInTrigger() const
    {
        return _playerColliderTriggerBehaviour->IsPLayerInTrigger();
    }

    // Once, for a room that has come on sale since `Setup`.
    Task<> ShowPendingCanBeUnlockedAnimation(Shared::ICameraController& cameras, CancellationToken ct);
    // The amount comes off the label when the coin lands.
    void AnimatePurchaseStep(int amount, Vector3 source);
    // The full price is back at once, and half of the coins that have landed hop to the target, if there is one.
    void AnimateDiscardPurchase(Node* target);

private:
    void UpdateCostLabel();
    void UpdateVisualsFromRoom(const RoomState& room);
    void OnCoinLanded(int amount);
    Task<> AnimateReturn(int coinCount, Ref<Node> target);
    Node& CreateCoin(Node* parent, Vector3 position) const;

    Ref<Utils::PlayerColliderTriggerBehaviour> _playerColliderTriggerBehaviour;
    Ref<WorldText> _costLabel;
    Template<Node> _coinPrefab;
    Ref<Node> _depositPoint;
    Ref<Node> _fill; // its scale along z is the share that is paid
    Ref<WorldText> _unlockTeaserLabel;
    Ref<Node> _unlockTeaserVersion;
    Ref<Node> _purchaseVersion;
    Ref<Animator> _animator;
    Ref<VirtualCamera> _focusCamera;

    int _originalCost = 0;
    int _currentDisplayedCost = 0;
    int _depositedAmount = 0; // coins that have landed, whatever each was worth
    int _discardCount = 0;    // a coin that took off before the last discard lands without effect
    bool _isSetupAsCanBeUnlocked = false;
    bool _mostRecentCanBeUnlocked = false;
    TweenSlot _draining;
};
}
