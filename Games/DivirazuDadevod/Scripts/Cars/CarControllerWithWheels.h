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

// The truck. It is steered by the joystick and driven by the pedals on the screen, and kills monsters that it hits fast
// enough. Nothing hurts the character while he drives.
class CarControllerWithWheels final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;
    void OnContactBegin(const Contact& contact) override;

    // Lets the character get in or out, from any distance. If he is climbing or jumping, he gets in afterwards. Does
    // nothing while he is getting in or out already, or is dead.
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

    float _maxMotorTorque = 1500; // for each wheel
    float _maxSteeringAngle = 30; // of the front wheels, in degrees
    float _brakeTorque = 3000;    // for each wheel
    Ref<Wheel> _frontLeftWheel;
    Ref<Wheel> _frontRightWheel;
    Ref<Wheel> _rearLeftWheel;
    Ref<Wheel> _rearRightWheel;
    // The visible wheels.
    Ref<Node> _frontLeftWheelTransform;
    Ref<Node> _frontRightWheelTransform;
    Ref<Node> _rearLeftWheelTransform;
    Ref<Node> _rearRightWheelTransform;
    float _hitForce = 500; // per unit of speed
    Template<Node> _hitEffect;
    Template<Node> _splatEffect;
    std::vector<Ref<ParticleEmitter>> _groundEffects;
    Ref<SurvivorPlayerController> _playerController;
    Ref<Node> _playerSeat;
    // A driven truck that tilts by more degrees than `_maxTiltAngle` is turned back, the harder the more it tilts.
    float _stabilizationTorque = 500;
    float _maxTiltAngle = 45;
    Ref<AudioSource> _engineSound;

    Ref<Body> _rb;
    Ref<SurvivorEngine> _engine;
    Litter _splats{60};
    bool _beingDriven = false;
    bool _isBoarding = false; // true while the character is getting in or out
};
}
