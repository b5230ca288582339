#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::Home
{
class BirdBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    void FlyToTarget(const Node& target);
    // To be called when the target has moved. An item may carry it along: it glides to its cell after it was put down,
    // and can be turned.
    void KeepToTarget();
    // The bird does not come back.
    void FlyAway();

private:
    Ref<Animator> _animator;
    float _speed = 2; // height of the arcs in which the bird flies
    float _flightDuration = 3;

    Ref<const Node> _target; // where the bird sits or is about to land
    Vector3 _start{0};       // of the flight to the target
    float _wayLeft = 0;      // share of that flight
    TweenSlot _flight;
};

// A place where a bird may sit, in the scene or on an item.
class BirdSpot final : public Component, private NodeObserver
{
public:
    // The bird that sits here or is on its way. Kept until it has flown out of sight.
    Ref<BirdBehavior> Bird;

    void RequestBird();
    void SpotDisturbed() const;

    void OnEnabled() override { GetNode().AddObserver(*this); }
    // An item that disappears scares its bird away, which would otherwise sit in the air.
    void OnDisabled() override;

private:
    void OnTransformChanged() override;
};

// Sends birds to free spots.
class BirdEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void ScanForBirdSpots();
    void AddBird(BirdSpot& spot);

private:
    Template<BirdBehavior> _birdPrefab;
    float _appearChancePercent = 45;
};
}
