#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
class Segment;

// A circle of segments. If one of them breaks, all of them do.
class Ring final : public Component
{
public:
    // Collects the segments below its node.
    void OnCreated() override;

    // Empty before the ring was shown for the first time.
    const std::vector<Ref<Segment>>& Segments() const { return _segments; }
    bool Dead() const { return _isDead; }
    // The height of the ring's upper side in the world.
    float Height() const { return GetNode().Position().y; }

    void Die();
    void SetHardColor(Color color);
    // Lets the ring swell for a moment from its normal size. Replaces a punch that is still running.
    Tween Punch(Vector3 strength, double seconds, int vibration, float elasticity);

private:
    std::vector<Ref<Segment>> _segments;
    bool _isDead = false;
    TweenSlot _punch;
};
}
