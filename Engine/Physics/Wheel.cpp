/*
 * Ties a wheel component to its counterpart in the physics simulation by an id. Torque, brake and
 * steering are stored here first and passed on only while that id is known there, so `Refresh` can
 * hand over values set earlier.
 */
#include "Engine/Physics/Wheel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Physics.h"

namespace Corvalenta
{
COMPONENT(Wheel, Component, _settings.Radius, _settings.SpringLength, _settings.SpringStrength, _settings.Grip)

void Wheel::SetTorque(float torque)
{
    _controls.Torque = torque;
    Control();
}

void Wheel::SetBrake(float torque)
{
    _controls.Brake = torque;
    Control();
}

void Wheel::SetSteering(float degrees)
{
    _controls.Steering = degrees;
    Control();
}

Pose Wheel::WheelPose() const
{
    return IsInCar() ? Physics::Current().PoseOf(_id) : GetNode().WorldPose();
}

// A set id may be stale, so the simulation is asked too.
bool Wheel::IsInCar() const
{
    return _id && Physics::Current().Contains(_id);
}

void Wheel::Control()
{
    if (IsInCar())
    {
        Physics::Current().Control(_id, _controls);
    }
}

// Joins the car as soon as it is active, and again after it was inactive: activating it has made a new body in the
// simulation.
void Wheel::OnFixedUpdate()
{
    if (!IsInCar())
    {
        Refresh();
    }
}

void Wheel::Refresh()
{
    const Body* car = Body::Above(GetNode());
    if (!car)
    {
        Leave();
        return;
    }
    _settings.Car = car->_id;
    // Multiplied by the car's scale, a local offset of 1.5 at scale 2 becomes 3.
    _settings.Place = (car->GetNode().ToLocalPoint(GetNode().Position())) * car->GetNode().WorldScale();
    _id = Physics::Current().AddWheel(_settings);
    // The new wheel has not received the stored controls yet.
    Control();
}

void Wheel::Leave()
{
    if (IsInCar())
    {
        Physics::Current().Remove(_id);
    }
    _id = {};
}
}
