#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Lets the camera of its node look at the player from behind. No game uses it at present.
class IngameCamera final : public SingletonBehaviour<IngameCamera>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnFixedUpdate() override;

    // In degrees. Positive x turns the view to the right, positive y turns it up.
    void AddRotationOffset(Vector2 input) { _rotation += Vector2(-input.y, input.x); }
    // While `capture` is true, the camera is nearer, and a little to the right and down, for taking pictures.
    void SetCapture(bool capture) { _capturing = capture; }

private:
    Vector3 ParentTarget() const;

    Ref<Node> _parent;          // follows the player; the camera hangs on it and turns about it
    float _heightOffset = 1.5f; // of `_parent`, above the player's position
    float _startXAngle = 20;    // pitch in degrees: 0 is level, 90 looks straight down
    float _minXAngle = 5;
    float _maxXAngle = 70;
    float _distance = 8;
    float _fov = 50;
    float _damping = 8; // speed of turning: share of the remaining angle per second

    Vector2 _rotation{0}; // pitch and yaw
    bool _capturing = false;
};
}
