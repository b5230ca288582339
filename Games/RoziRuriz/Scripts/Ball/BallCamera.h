#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;
class RoziRurizerEngine;

// Keeps in the picture what can hit the fighter. The node's virtual camera stays behind on the fighter's way to the
// sea, from where no ball comes, and moves a little further away while the fighter pushes a big ball. The last rivals
// can be far away, so it then moves towards the nearest of them. It follows the flight of the very last one, and then
// comes back to the winner.
class BallCamera final : public Component
{
public:
    using Companions = WithCompanions<VirtualCamera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    Ref<RoziRurizerEngine> _arena;
    Ref<RoziRurizCharacter> _fighter;
    Vector2 _ballSizes{6, 18}; // sizes of the ball at which the camera starts to move back, and at which it is farthest
    float _farthest = 1.3f;    // largest distance, as a multiple of the usual one
    float _stayingBehind = 0.4f;         // share of the fighter's way from the middle of the field
    Vector2 _farthestBehind{3.2f, 2.4f}; // across the picture, and into it
    Vector2 _rivalDistances{6, 15};      // distances of the last rival, with the same effect as `_ballSizes`
    float _farthestForRival = 1.6f;      // what `_farthest` is for a big ball
    Vector2 _farthestToRival{5, 3.5f};   // across the picture, and into it

    Vector3 _usualOffset{0};
    Vector3 _toLastRival{0};
    bool _isLastFlight = false; // the only rival flies, perhaps into the sea
};
}
