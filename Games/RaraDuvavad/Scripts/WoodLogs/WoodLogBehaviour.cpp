/*
 * Moves one log through its life: it flies from the tree, rests, joins a stack and finally flies
 * to its buyer. Two things steer this: `_isReadyForCollection` says whether a touch may pick the
 * log up, and `_currentTween` holds the running movement. Pickup starts in `OnTriggerStay`, which
 * asks the stack; the stack then calls back into `JumpIntoStack` with the place it has chosen. A
 * log leaves the stack through `JumpOutOfStackAndDestroy`, which ends its life.
 */
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/RaraDuvavad/Scripts/Tree/RandomAngles.h"
#include "Games/RaraDuvavad/Scripts/TriggerZones/TriggerZonesEngine.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"
#include "Shared/Scripts/Motions/Squash.h"

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr double HopSeconds = 0.3;
constexpr double TumbleSeconds = 0.69; // ends just before the fall from the tree does

// Random angles for a log that lies along its x axis. The log is turned and rolled, but never stuck in the ground.
Vector3 LyingAngles(Random& random)
{
    return WithZ(RandomAngles(random), 0);
}
}

COMPONENT(WoodLogBehaviour, Component, _collider)

void WoodLogBehaviour::OnTriggerStay(Collider& other)
{
    // Runs repeatedly while the two touch, so a log that was still falling or was refused by a
    // full stack gets another chance without a new contact.
    auto* const stack = _isReadyForCollection ? other.Get<WoodLogCollectionStack>() : nullptr;
    if (!stack)
    {
        return;
    }
    if (stack->Add(*this))
    {
        // `Add` has already cleared the ready flag and disabled the collider by way of `Enter`, so
        // one pickup raises this once.
        Collected.Raise();
    }
    else if (!_currentTween.IsActive())
    {
        Wobble();
    }
}

void WoodLogBehaviour::Spawn(Vector3 landing)
{
    Sequence flight(*this);
    // The turn and the fall run together, and the squash follows. The log becomes ready only after
    // all of it, so it cannot be caught in the air.
    flight.Append(RotateTo(*this, LyingAngles(GetRandom()), TumbleSeconds)).Join(JumpTo(*this, landing, 4, 0.7));
    Settle(flight);
    flight.OnDone([this] { _isReadyForCollection = true; });
}

void WoodLogBehaviour::LieDown(Vector3 place)
{
    GetNode().SetWorldPose({place, FromEuler(LyingAngles(GetRandom()))});
    _isReadyForCollection = true;
}

void WoodLogBehaviour::SetToInfiniteCollectionRadius()
{
    // Only the reach of the trigger grows. The pickup still goes through `OnTriggerStay`, so a
    // full stack goes on refusing the log.
    _collider->SetShape({.Radius = 10000});
}

void WoodLogBehaviour::JumpIntoStack(Node& stackRoot, Vector3 offset)
{
    // The log must have its new parent before the tweens are made, because their targets are local
    // to the stack root.
    Enter(stackRoot);
    Sequence hop(*this);
    Settle(hop.Append(LocalMoveTo(*this, offset, HopSeconds)).Join(LocalRotateTo(*this, Vector3(0), HopSeconds)));
}

void WoodLogBehaviour::MoveIntoStackImmediately(Node& stackRoot, Vector3 offset)
{
    Enter(stackRoot);
    GetNode().SetLocalPose({offset});
}

void WoodLogBehaviour::JumpOutOfStackAndDestroy(WoodLogSellTarget& target)
{
    _currentTween.Complete();
    // Takes the log off the player, so that it no longer moves or shrinks with the tower, and so
    // that clearing the stack does not destroy it in flight.
    GetNode().SetParent(_originalParent.Get());
    Sequence flight(*this);
    flight.Append(JumpTo(*this, target.Position(), 1, HopSeconds)).Join(LocalRotateTo(*this, Vector3(0), HopSeconds));
    flight.OnDone(
        [this, mill = Ref{target}]
        {
            // The target may be gone by the time the log arrives. The log is destroyed in either
            // case.
            if (mill)
            {
                mill->PlaySellAnimation();
            }
            Destroy(GetNode());
        });
    _currentTween = flight;
}

void WoodLogBehaviour::Enter(Node& stackRoot)
{
    _currentTween.Complete();
    // Cleared after the running movement is completed, so that a callback of that movement cannot
    // leave the flag set.
    _isReadyForCollection = false;
    _originalParent = GetNode().Parent();
    _collider->SetEnabled(false);
    GetNode().SetParent(&stackRoot);
    // With a local scale of 1, the log takes on the scale of the tower.
    GetNode().SetLocalScale(1);
}

void WoodLogBehaviour::Wobble()
{
    // A tenth of a random angle: 90 would turn the log by 9. The log hops on the spot, since its
    // jump ends at its own position.
    const float turn = 0.1f * RandomAngles(GetRandom()).y;
    const Vector3 angles = ToEuler(GetNode().Rotation()) + Vector3(0, turn, 0);
    Sequence wobble(*this);
    Settle(wobble.Append(RotateTo(*this, WithZ(angles, 0), HopSeconds))
               .Join(JumpTo(*this, GetNode().Position(), 0.2f, HopSeconds)));
}

void WoodLogBehaviour::Settle(Sequence& movement)
{
    _currentTween = movement.Append(Shared::Squash(*this));
}
}
