/*
 * Lets the character board and leave a truck, and drives its wheels while he sits in it. Boarding
 * and leaving are tasks that last several frames: `_isBoarding` keeps them from overlapping, and
 * `_beingDriven` switches the work of the fixed steps on and off. Each driven step passes the
 * engine's input to the wheels, moves the visible wheels to match, and then sees to the dust and
 * the tilt. Contacts are handled apart from that, also when nobody drives.
 */
#include "Games/DivirazuDadevod/Scripts/Cars/CarControllerWithWheels.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DivirazuDadevod/Scripts/Run/Layers.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
// The jump into the truck, and out of it.
constexpr double BoardingSeconds = 0.5;
constexpr float BoardingHeight = 1;
constexpr float ExitDistance = 2;

constexpr float GroundDistance = 0.5f; // the truck raises dust only if the ground is so near below its node
constexpr float DeadlySpeed = 1.5f;    // units per second
constexpr float HitRadius = 10;        // of the blast that throws a monster away
}

COMPONENT(CarControllerWithWheels, Component, _maxMotorTorque, _maxSteeringAngle, _brakeTorque, _frontLeftWheel,
          _frontRightWheel, _rearLeftWheel, _rearRightWheel, _frontLeftWheelTransform, _frontRightWheelTransform,
          _rearLeftWheelTransform, _rearRightWheelTransform, _hitForce, _hitEffect, Optional(_splatEffect),
          _groundEffects, _playerController, _playerSeat, _stabilizationTorque, _maxTiltAngle, Optional(_engineSound))

void CarControllerWithWheels::OnStart()
{
    _rb = Get<Body>();
    _engine = FindInScenes<SurvivorEngine>(Search::Active);
}

void CarControllerWithWheels::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::E))
    {
        EnterOrExitCar();
    }
    // While a screen stops the game there are no fixed steps that could stop the sound. The next step starts it again.
    if (_engineSound && DeltaTime() == 0)
    {
        _engineSound->Stop();
    }
}

void CarControllerWithWheels::EnterOrExitCar()
{
    if (!_isBoarding && !_engine->IsGameOver())
    {
        (_beingDriven ? Exit() : Enter()).Forget();
    }
}

Task<> CarControllerWithWheels::Enter()
{
    _isBoarding = true;
    while (!_playerController->IsFree())
    {
        co_await NextFrame();
        // The game may end during the wait. The flag has to be cleared before leaving, or
        // `EnterOrExitCar` would refuse from then on.
        if (_engine->IsGameOver())
        {
            _isBoarding = false;
            co_return;
        }
    }
    Node& character = _playerController->GetNode();
    // Makes his body kinematic and switches his colliders off before he is attached to the seat,
    // so that physics doesn't work against the jump.
    _playerController->SetWalking(false);
    _playerController->JumpAnimation();
    character.SetParent(_playerSeat.Get());
    LocalRotateTo(character, Vector3(0), BoardingSeconds);
    // The target is the seat's own origin, so he lands on the seat even if the truck still moves.
    // The rotation above takes equally long, so waiting for the jump covers both.
    co_await LocalJumpTo(character, Vector3(0), BoardingHeight, BoardingSeconds);

    _playerController->SetSittingAnimation(true);
    _isBoarding = false;
    _beingDriven = true;
    SetBrakes(false);
    _engine->SetInCar(true);
}

Task<> CarControllerWithWheels::Exit()
{
    _isBoarding = true;
    // Cleared before the motor is stopped, because the next fixed step would otherwise set the
    // torque again from the pedals.
    _beingDriven = false;
    _engine->SetInCar(false);
    SetMotor(0);
    SetGroundEffects(false);

    Node& character = _playerController->GetNode();
    character.SetParent(nullptr);
    // Put the character upright and above the ground, however the truck lies.
    character.SetRotation(FromEuler(0, Yaw(character.Forward()), 0));
    // The right side of a truck that lies on its side may point into the ground. With the node at
    // height 0.5 and its right pointing straight down, this gives 0.5 - 2 = -1.5, which the jump
    // below raises to 0.
    const Vector3 beside = GetNode().Position() + GetNode().Right() * ExitDistance;
    _playerController->SetSittingAnimation(false);
    _playerController->JumpAnimation();
    co_await JumpTo(character, WithY(beside, std::max(beside.y, 0.0f)), BoardingHeight, BoardingSeconds);

    _playerController->SetWalking(true);
    _isBoarding = false;
    // No fixed step touches the wheels any more, so these brakes stay on until `Enter` releases
    // them.
    SetBrakes(true);
}

void CarControllerWithWheels::OnFixedUpdate()
{
    if (_beingDriven)
    {
        HandleMovement();
        UpdateWheelPoses();
        CheckGrounded();
        ApplyStabilization();
    }
}

void CarControllerWithWheels::HandleMovement()
{
    const float stick = _engine->JoystickDirection.x;
    // The pedals' steering counts only while the stick is exactly at 0. A stick at 0.5 turns the
    // front wheels by 0.5 * 30 = 15 degrees.
    const float steering = (stick != 0 ? stick : _engine->PedalSteering) * _maxSteeringAngle;
    _frontLeftWheel->SetSteering(steering);
    _frontRightWheel->SetSteering(steering);
    SetMotor(_maxMotorTorque * static_cast<float>(_engine->MotorDirection));
    SetBrakes(GetInput().IsHeld(Key::Space));
}

void CarControllerWithWheels::UpdateWheelPoses()
{
    _frontLeftWheelTransform->SetWorldPose(_frontLeftWheel->WheelPose());
    _frontRightWheelTransform->SetWorldPose(_frontRightWheel->WheelPose());
    _rearLeftWheelTransform->SetWorldPose(_rearLeftWheel->WheelPose());
    _rearRightWheelTransform->SetWorldPose(_rearRightWheel->WheelPose());
}

void CarControllerWithWheels::CheckGrounded()
{
    SetGroundEffects(
        Physics::Current().Raycast({GetNode().Position(), -Axis::Up}, GroundDistance, OnlyScenery).has_value());
}

void CarControllerWithWheels::ApplyStabilization()
{
    const Vector3 angles = ToEuler(GetNode().LocalRotation());
    for (const auto& [angle, axis] : {std::pair{angles.x, GetNode().Right()}, {angles.z, GetNode().Forward()}})
    {
        if (const float tilt = DeltaAngle(0, angle); std::abs(tilt) > _maxTiltAngle)
        {
            // The torque grows with the whole tilt, not with the part above the limit: at a limit
            // of 45, a tilt of 44 gives none, and one of 46 gives 46 * 500 times the step's
            // length, against the tilt.
            _rb->AddTorque(axis * _stabilizationTorque * -tilt * DeltaTime());
        }
    }
}

void CarControllerWithWheels::SetGroundEffects(bool areOn)
{
    for (const Ref<ParticleEmitter>& effect : _groundEffects)
    {
        // `CheckGrounded` calls this in every driven step, so only a change may reach the emitter.
        if (effect->IsPlaying() != areOn)
        {
            areOn ? effect->Play() : effect->Stop();
        }
    }
}

void CarControllerWithWheels::SetMotor(float torque)
{
    for (Wheel* wheel : Wheels())
    {
        wheel->SetTorque(torque);
    }
    // The sound follows the torque and not the speed, so a truck that rolls without motor is
    // silent. Only a change starts or stops it, because this runs in every driven step.
    if (const bool isRunning = torque != 0; _engineSound && _engineSound->IsPlaying() != isRunning)
    {
        isRunning ? _engineSound->Play() : _engineSound->Stop();
    }
}

void CarControllerWithWheels::SetBrakes(bool areOn)
{
    for (Wheel* wheel : Wheels())
    {
        wheel->SetBrake(areOn ? _brakeTorque : 0);
    }
}

std::array<Wheel*, 4> CarControllerWithWheels::Wheels() const
{
    return {&*_frontLeftWheel, &*_frontRightWheel, &*_rearLeftWheel, &*_rearRightWheel};
}

void CarControllerWithWheels::OnContactBegin(const Contact& contact)
{
    auto* enemy = contact.Other.Get<SurvivorEnemy>();
    // The truck must be fast itself: monsters that bounce off the character hit it too, and fall onto its roof.
    const bool isFast = std::min(contact.Speed(), glm::length(_rb->Velocity())) > DeadlySpeed;
    // `GetRunOver` stands last so that it is called only for a monster that was hit fast enough. A
    // contact speed of 4 with the truck at 1 counts as 1 and does nothing. With 3 and 4 it counts
    // as 3, and the blast gets a force of 3 * 500 = 1500.
    if (!enemy || !isFast || !enemy->GetRunOver({GetNode().Position(), contact.Speed() * _hitForce, HitRadius}))
    {
        return;
    }
    const Vector3 point = contact.Points.empty() ? enemy->GetNode().Position() : contact.Points.front();
    _hitEffect.Instantiate(nullptr, {point, LookRotation(contact.Normal)});
    if (_splatEffect)
    {
        // The splat lies at height 0 however high the hit was, and its random turn keeps the
        // splats from looking alike.
        _splats.Add(_splatEffect.Instantiate(nullptr, {WithY(point, 0), FromEuler(0, GetRandom().Float(0, 360), 0)}));
    }
}
}
