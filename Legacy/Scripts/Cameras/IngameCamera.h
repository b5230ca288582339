#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta::Legacy
{
// Looks at the player from behind. On the node of the camera.
class IngameCamera final : public SingletonBehaviour<IngameCamera>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnFixedUpdate() override;

    // Degrees: x to the right, y up.
    void AddRotationOffset(Vector2 input) { _rotation += Vector2(-input.y, input.x); }
    // From the side, for pictures.
    void SetCapture(bool capture) { _capturing = capture; }

private:
    Vector3 ParentTarget() const;

    Ref<Node> _parent;
    float _heightOffset = 1.5f;
    float _startXAngle = 20;
    float _minXAngle = 5;
    float _maxXAngle = 70;
    float _distance = 8;
    float _fov = 50;
    float _damping = 8; // share of the way that it turns per second

    Vector2 _rotation{0}; // pitch and yaw
    bool _capturing = false;
};
}
