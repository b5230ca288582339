#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Collider;
class Sequence;
class SphereCollider;
}

namespace Corvalenta::RaraDuvavad
{
class WoodLogSellTarget;

// A log on its way from the tree over the ground and the player's back to the sawmill.
class WoodLogBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerStay(Collider& other) override;

    // It can be picked up once it has come to rest.
    void Spawn(Vector3 landing);
    void LieDown(Vector3 place);
    // For good.
    void SetToInfiniteCollectionRadius();

    void JumpIntoStack(Node& stackRoot, Vector3 offset);
    void MoveIntoStackImmediately(Node& stackRoot, Vector3 offset);
    void JumpOutOfStackAndDestroy(WoodLogSellTarget& target);

    // From the ground, by a stack that had room.
    Event<> Collected;

private:
    void Enter(Node& stackRoot);
    // The stack is full.
    void Wobble();
    // Every movement ends with a squash.
    void Settle(Sequence& movement);

    Ref<SphereCollider> _collider; // its radius is the reach from which it is picked up
    Ref<Node> _originalParent;
    TweenSlot _currentTween;
    bool _isReadyForCollection = false;
};
}
