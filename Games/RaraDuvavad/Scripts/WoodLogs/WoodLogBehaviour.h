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

// A log: it falls from its tree to the ground, jumps onto the player's back, and flies to the sawmill.
class WoodLogBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerStay(Collider& other) override;

    // The log can be picked up once it has come to rest.
    void Spawn(Vector3 landing);
    void LieDown(Vector3 place);
    // Cannot be undone for this log.
    void SetToInfiniteCollectionRadius();

    // `offset` is the log's place in the stack, relative to `stackRoot`.
    void JumpIntoStack(Node& stackRoot, Vector3 offset);
    void MoveIntoStackImmediately(Node& stackRoot, Vector3 offset);
    void JumpOutOfStackAndDestroy(WoodLogSellTarget& target);

    // Raised when a stack that had room has taken the log from the ground.
    Event<> Collected;

private:
    void Enter(Node& stackRoot);
    // The log's answer to a player whose stack is full.
    void Wobble();
    // Ends a movement with a squash, and makes it the running one.
    void Settle(Sequence& movement);

    Ref<SphereCollider> _collider; // its radius is the distance from which the log is picked up
    Ref<Node> _originalParent;     // takes the log back for its flight to the sawmill
    TweenSlot _currentTween;
    bool _isReadyForCollection = false;
};
}
