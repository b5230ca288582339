#pragma once

#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Template.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Wheel.h"
#include "Games/DivirazuDadevod/Scripts/Run/Level.h"

#include <array>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
class SurvivorEngine;
class SurvivorPlayerController;

// The truck: steered by the joystick, driven by the screen's pedals, and deadly to monsters that it hits fast enough.
// Nothing hurts its driver.
class CarControllerWithWheels final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;
    void OnContactBegin(const Contact& contact) override;

    // From any distance, and after a climb or a jump that he is at. Does nothing while he boards or is dead.
    void EnterOrExitCar();

private:
    Task<> Enter();
    Task<> Exit();

    void HandleMovement();
    void UpdateWheelPoses();
    void CheckGrounded();
    void ApplyStabilization();
    void SetGroundEffects(bool areOn);
    void SetMotor(float torque);
    void SetBrakes(bool areOn);
    std::array<Wheel*, 4> Wheels() const;

    float _maxMotorTorque = 1500;
    float _maxSteeringAngle = 30;
    float _brakeTorque = 3000;
    Ref<Wheel> _frontLeftWheel;
    Ref<Wheel> _frontRightWheel;
    Ref<Wheel> _rearLeftWheel;
    Ref<Wheel> _rearRightWheel;
    Ref<Node> _frontLeftWheelTransform;
    Ref<Node> _frontRightWheelTransform;
    Ref<Node> _rearLeftWheelTransform;
    Ref<Node> _rearRightWheelTransform;
    float _hitForce = 500; // for each unit of speed
    Template<Node> _hitEffect;
    Template<Node> _splatEffect;
    std::vector<Ref<ParticleEmitter>> _groundEffects;
    Ref<SurvivorPlayerController> _playerController;
    Ref<Node> _playerSeat;
    float _stabilizationTorque = 500;
    float _maxTiltAngle = 45;
    Ref<AudioSource> _engineSound;

    Ref<Body> _rb;
    Ref<SurvivorEngine> _engine;
    Litter _splats{60};
    bool _beingDriven = false;
    bool _isBoarding = false; // the character is on his way in or out
};
}
