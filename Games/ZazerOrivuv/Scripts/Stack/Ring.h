#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
class Segment;

// A circle of segments that breaks as a whole.
class Ring final : public Component
{
public:
    // Collects the segments below it.
    void OnCreated() override;

    // Empty until it has been shown.
    const std::vector<Ref<Segment>>& Segments() const { return _segments; }
    bool Dead() const { return _isDead; }
    // Of its top, in the world.
    float Height() const { return GetNode().Position().y; }

    void Die();
    void SetHardColor(Color color);
    // From its normal size, in place of the punch before.
    Tween Punch(Vector3 strength, double seconds, int vibration, float elasticity);

private:
    std::vector<Ref<Segment>> _segments;
    bool _isDead = false;
    TweenSlot _punch;
};
}
