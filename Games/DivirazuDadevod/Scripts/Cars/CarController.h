#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::DivirazuDadevod
{
// A car that is driven by the keyboard and moves its node directly: W accelerates, S slows down, Space brakes. There is
// no reverse. No scene uses it yet.
class CarController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override { HandleMovement(); }

    float MaxSpeed = 100;    // units per second
    float Acceleration = 10; // what W adds to the speed in each second
    float Deceleration = 20; // what S takes from the speed in each second
    float TurnSpeed = 50;    // degrees per second
    float BrakeForce = 50;   // what Space takes from the speed in each second
    float CurrentSpeed = 0;

private:
    void HandleMovement();
};
}
