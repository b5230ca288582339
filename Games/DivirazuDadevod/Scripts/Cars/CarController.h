#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::DivirazuDadevod
{
// A car that is driven by the keyboard and moves its node directly: W accelerates, S slows down, Space brakes. There is
// no reverse.
class CarController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override { HandleMovement(); }

    float MaxSpeed = 100;
    float Acceleration = 10;
    float Deceleration = 20;
    float TurnSpeed = 50; // degrees per second
    float BrakeForce = 50;
    float CurrentSpeed = 0;

private:
    void HandleMovement();
};
}
