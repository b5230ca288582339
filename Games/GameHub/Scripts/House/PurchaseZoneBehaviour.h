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
// The pad in front of a room. It shows the level that the room needs, or its price and how much of that has been paid.
// It only displays: `RoomPurchaseController` moves the money.
class PurchaseZoneBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _animator->SetEnabled(false); }

    // `room` must outlive the pad.
    void Setup(const RoomState& room);
    const ReadOnlyProperty<bool>& IsPlayerInTrigger() const
    {
        return _playerColliderTriggerBehaviour->IsPLayerInTrigger();
    }

    // Reveals the price of a room that has come on sale since `Setup`. Later calls do nothing.
    Task<> ShowPendingCanBeUnlockedAnimation(Shared::ICameraController& cameras, CancellationToken ct);
    // The label counts the amount only when the coin lands.
    void AnimatePurchaseStep(int amount, Vector3 source);
    // Shows the full price again at once. Half of the coins that have landed hop to `target`, or to the middle of the
    // scene if that is null.
    void AnimateDiscardPurchase(Node* target);

private:
    void UpdateCostLabel();
    void UpdateVisualsFromRoom(const RoomState& room);
    void OnCoinLanded(int amount);
    Task<> AnimateReturn(int coinCount, Ref<Node> target);
    Node& CreateCoin(Vector3 position, Node* parent = nullptr) const;

    Ref<Utils::PlayerColliderTriggerBehaviour> _playerColliderTriggerBehaviour;
    Ref<WorldText> _costLabel;
    Template<Node> _coinPrefab;
    Ref<Node> _depositPoint;
    Ref<Node> _fill; // its scale along z is the share of the price that is paid
    Ref<WorldText> _unlockTeaserLabel;
    Ref<Node> _unlockTeaserVersion;
    Ref<Node> _purchaseVersion;
    Ref<Animator> _animator;
    Ref<VirtualCamera> _focusCamera;

    int _originalCost = 0;
    int _currentDisplayedCost = 0;
    int _depositedAmount = 0; // number of coins that have landed, whatever each was worth
    // Tells coins that took off before the last discard, which must not count when they land.
    int _discardCount = 0;
    bool _isSetupAsCanBeUnlocked = false;  // the pad shows the price, not the level
    bool _mostRecentCanBeUnlocked = false; // the room is on sale, even if its pad does not show that yet
    TweenSlot _draining;
};
}
