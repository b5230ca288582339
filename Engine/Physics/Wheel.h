#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Body;

// A wheel of the nearest body above, which it carries on a spring and drives. Its node stands where the wheel's middle
// is with the spring pressed in, and does not move with it: show the wheel at `WheelPose`.
class Wheel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const WheelControls& Controls() const { return _controls; }
    void SetTorque(float torque);
    void SetBrake(float torque);
    // Degrees, positive to the right.
    void SetSteering(float degrees);

    Pose WheelPose() const;
    bool IsOnGround() const;

    void OnEnabled() override { Refresh(); }
    void OnFixedUpdate() override;
    void OnDisabled() override { Leave(); }
    void OnVanished() override { Leave(); }

private:
    void Refresh();
    void Leave();
    bool IsInCar() const;
    void Control();

    WheelSettings _settings;
    WheelControls _controls;
    WheelId _id;
};
}
