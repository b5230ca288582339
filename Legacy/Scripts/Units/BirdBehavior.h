#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Legacy
{
// A bird that flies away and does not return when something on the `BirdScaringLayer` comes near.
// No game uses it at present.
class BirdBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Animator> _animator;
    Ref<Node> _bird;
    float _speed = 5;          // height of the arc
    float _flightDuration = 3; // seconds

    bool _isFlying = false;
};
}
