/*
 * Turns the held keys into a speed once per frame, then turns and moves the node by it without any
 * physics.
 */
#include "Games/DivirazuDadevod/Scripts/Cars/CarController.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Clock.h"

#include <algorithm>

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(CarController, Component, MaxSpeed, Acceleration, Deceleration, TurnSpeed, BrakeForce, CurrentSpeed)

void CarController::HandleMovement()
{
    const Input& input = GetInput();
    const float seconds = DeltaTime();
    if (input.IsHeld(Key::W))
    {
        CurrentSpeed += Acceleration * seconds;
    }
    else if (input.IsHeld(Key::S))
    {
        CurrentSpeed -= Deceleration * seconds;
    }
    if (input.IsHeld(Key::Space))
    {
        CurrentSpeed -= BrakeForce * seconds;
    }
    // Clamping after both key checks keeps braking from turning into reverse: W and Space together
    // at speed 0 would give 10 - 50 = -40 per second.
    CurrentSpeed = std::max(0.0f, std::min(CurrentSpeed, MaxSpeed));

    const bool right = input.IsHeld(Key::D) || input.IsHeld(Key::Right);
    const bool left = input.IsHeld(Key::A) || input.IsHeld(Key::Left);
    Node& node = GetNode();
    // `right - left` is 1, 0 or -1, so opposite keys cancel out. The car turns even while it
    // stands.
    node.SetRotation(node.Rotation() * FromEuler(0, static_cast<float>(right - left) * TurnSpeed * seconds, 0));
    node.SetPosition(node.Position() + node.Forward() * CurrentSpeed * seconds);
}
}
