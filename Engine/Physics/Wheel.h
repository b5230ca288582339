#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Body;

// A wheel of the nearest body on its node or above, which it carries on a spring and drives. The node marks the wheel's
// center with the spring fully compressed and does not move with the wheel: show the wheel at `WheelPose`.
class Wheel final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const WheelControls& Controls() const { return _controls; }
    void SetTorque(float torque);
    void SetBrake(float torque);
    // In degrees, positive to the right.
    void SetSteering(float degrees);

    Pose WheelPose() const;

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
