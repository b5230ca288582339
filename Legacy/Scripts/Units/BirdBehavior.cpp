/*
 * Sends the bird off on a single arc in a random direction, and destroys this component's node
 * when the arc ends.
 */
#include "Legacy/Scripts/Units/BirdBehavior.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Foundation/Layers.h"

namespace Corvalenta::Legacy
{
COMPONENT(BirdBehavior, Component, _animator, _bird, _speed, _flightDuration)

void BirdBehavior::OnTriggerEnter(Collider& other)
{
    // The layer is tested first, so a contact on another layer does not set `_isFlying`. Later
    // contacts find it set and cannot start a second flight.
    if (other.GetNode().Layer() != BirdScaringLayer || std::exchange(_isFlying, true))
    {
        return;
    }
    Random& random = GetRandom();
    const Vector3 way(random.Float(-30, 30), random.Float(10, 15), random.Float(-30, 30));
    // Turns the bird by its heading only, so it stays level while it climbs.
    _bird->SetRotation(LookRotation(WithY(way, 0)));
    _animator->SetTrigger("TakeOff");
    JumpTo(*_bird, _bird->Position() + way, _speed, _flightDuration).OnDone([this] { Destroy(GetNode()); });
}
}
