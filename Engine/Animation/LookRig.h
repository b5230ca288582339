#pragma once

#include "Engine/Scene/Component.h"

#include <optional>

namespace Corvalenta
{
// Turns a head towards a target, on top of what the animators have made of it in this frame. Without a target the head
// returns to that pose.
class LookRig final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnUpdate() override { TakeTurnBack(); }
    void OnLateUpdate() override;
    void OnDisabled() override { TakeTurnBack(); }

private:
    Quaternion WantedTurn() const;
    // Animators must find the head as they left it, or the turns of all frames would add up.
    void TakeTurnBack();

    Ref<Node> _head; // any node; it looks along its forward axis
    Ref<Node> _target;
    Vector3 _targetOffset{0}; // in the world
    float _maxAngle = 70;     // degrees
    float _sharpness = 8;     // per second: the head covers about two thirds of the way in 1 / `_sharpness` seconds

    Quaternion _turn{1, 0, 0, 0};
    std::optional<Quaternion> _unturned; // while the head is turned: its local rotation without `_turn`
};
}
