/*
 * Takes the character through an attempt, from `Initialize` to `Die`. `Initialize` resets him and
 * starts the loops that choose a target and shoot, which run beside the frame updates and share
 * the token of `_cts`. In each frame, a character who is free walks, looks for a wall to climb,
 * then for an edge to leap from, and aims. A climb or a jump is a task that sets its own flag, and
 * `OnUpdate` does nothing until that flag is cleared. Changes of health go to the engine at once.
 */
#include "Games/DivirazuDadevod/Scripts/Character/SurvivorPlayerController.h"

#include "Engine/Core/Log.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DivirazuDadevod/Scripts/Character/Climbing.h"
#include "Games/DivirazuDadevod/Scripts/Run/Layers.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"
#include "Utils/DeveloperKeys.h"

#include <optional>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr float KneeHeight = 0.5f;
constexpr float StepAhead = 0.4f; // how far ahead of his feet he looks for ground
constexpr float JumpLift = 0.2f;
constexpr float RunAnimationSpeed = 1.5f;
constexpr double TargetSeconds = 1; // from one choice of a target to the next
constexpr float FanDegrees = 10;
constexpr float LowerGunDegreesPerSecond = 540;
constexpr double CollectSeconds = 0.2; // for which a crystal flies to him
constexpr double SecondHealthReportSeconds = 0.5;

// The direction of each shot when there are several, in degrees: 0, 10, -10, 20, -20, ...
float FanAngle(int shot)
{
    // Shots 1 and 2 both give pair 1, so 10 and -10. Shots 3 and 4 give pair 2, so 20 and -20.
    // Shot 0 gives 0.
    const int pair = (shot + 1) / 2;
    return FanDegrees * static_cast<float>(shot % 2 == 1 ? pair : -pair);
}

std::optional<QueryHit> FindGroundAhead(const Node& character, float fromHeight, float distance)
{
    const Vector3 origin = character.Position() + character.Forward() * StepAhead + Axis::Up * fromHeight;
    return Physics::Current().Raycast({origin, -Axis::Up}, distance, SceneryAndCar);
}
}

COMPONENT(SurvivorPlayerController, Component, _rigidbody, _collider, _reach, _characterVisuals, _gunParent,
          _shootPoint, _fireEffectPoint, Optional(_shellParticle), _hurtEffect, _levelUpEffect, _projectileTemplate,
          Optional(_fireEffect), _bombTemplate, _firingSounds, _voice, _jumpSound, _pickupSound, _hurtSound,
          _deathSound, _jumpForce, _jumpTime, _projectileSpeed, _climbSpeed, _attackRange, _initialHealth)

void SurvivorPlayerController::OnCreated()
{
    // Subscribed here and not in `Initialize`, which runs for each attempt and would subscribe
    // again.
    _reach->Contacts().Enter.Subscribe(this, [this](Collider* other) { Collect(*other); });
}

void SurvivorPlayerController::Initialize(SurvivorEngine& engine)
{
    // The old tasks hold the old token, so it is cancelled before the source is replaced. The new
    // tasks need a new source, because a cancelled one stays cancelled.
    _cts.Cancel();
    _cts = CancellationSource{};
    _engine = engine;
    // A climb or jump that was cut short doesn't reach the line that clears its flag.
    _dead = _climbing = _jumping = _canJump = false;

    _rigidbody->Teleport(Pose{});
    SetUpright(true);
    _characterVisuals->SetFlag("Incapacitated", false);
    _characterVisuals->Trigger("Reset");
    _characterVisuals->SetAiming(true);

    UpdateTargetEnemy(_cts.Token()).Forget();
    ShootCycle(_cts.Token()).Forget();
    // `_walking` outlasts the attempt. This applies it again to the body, the colliders and the
    // bombs, and needs `_engine` to be set already.
    SetWalking(_walking);
    SetSittingAnimation(!_walking);
    RaiseMaxHealth(0); // also heals him
    UpdateHealth(_cts.Token()).Forget();
}

void SurvivorPlayerController::OnUpdate()
{
    if (!IsFree())
    {
        return;
    }
    if (_walking)
    {
        CheckMoveInput();
        CheckClimbable();
        // Comes after the check for a wall and tests `_climbing` again, because a climb may have
        // begun in this same frame.
        CheckJump();
    }
    // Outside the check for walking, so that he also aims while the truck carries him.
    Aim();
    if (Utils::DeveloperPressed(Key::F))
    {
        _bombTemplate.Instantiate(nullptr, {GetNode().Position()});
    }
    if (Utils::DeveloperPressed(Key::C))
    {
        _enableShooting = !_enableShooting;
    }
}

// ---- Moving ----

void SurvivorPlayerController::SetWalking(bool walking)
{
    _walking = walking;
    _rigidbody->SetKinematic(!walking);
    _collider->SetEnabled(walking);
    _reach->SetEnabled(walking);
    _engine->EnableBombs(walking);
}

void SurvivorPlayerController::JumpAnimation()
{
    _characterVisuals->Trigger("Jump");
    _voice->PlayOnce(_jumpSound);
}

void SurvivorPlayerController::CheckMoveInput()
{
    const Vector2 stick = _engine->JoystickDirection;
    const float push = glm::length(stick);
    if (push > 0)
    {
        const Camera* camera = Camera::Main();
        const float cameraYaw = camera ? ToEuler(camera->GetNode().Rotation()).y : 0;
        // The stick is relative to the camera: a stick direction of 90 degrees under a camera
        // turned by 30 makes him face 120. With the stick at rest he keeps his last direction.
        GetNode().SetRotation(FromEuler(0, Yaw({stick.x, 0, stick.y}) + cameraYaw, 0));
        _characterVisuals->SetNumber("Move Speed", push * RunAnimationSpeed);
    }
    _characterVisuals->SetFlag("moving", push > 0);
    // Keeps the vertical speed, or he would never pick up speed while falling.
    _rigidbody->SetVelocity(WithY(GetNode().Forward() * _engine->MoveSpeed() * push, _rigidbody->Velocity().y));
}

void SurvivorPlayerController::CheckClimbable()
{
    if (const auto ledge = FindLedge(GetNode(), KneeHeight, OnlyScenery))
    {
        Climb(*ledge, _cts.Token()).Forget();
    }
}

void SurvivorPlayerController::CheckJump()
{
    // He leaps only where the ground ahead lies more than 1 unit below his feet.
    if (_canJump && !_climbing && !FindGroundAhead(GetNode(), 1, 2))
    {
        LogInfo("Jump");
        _canJump = false;
        Jump(_cts.Token()).Forget();
    }
}

Task<> SurvivorPlayerController::Climb(Vector3 targetPoint, CancellationToken ct)
{
    _climbing = true;
    _characterVisuals->SetAiming(false);
    _characterVisuals->SetFlag("Climbing", true);
    // Rises until the feet are 0.4 below the ledge. For a ledge 3 above him at speed 2, that takes
    // 2.6 / 2 = 1.3 seconds.
    while (ClimbTowards(targetPoint, *_rigidbody, _climbSpeed))
    {
        co_await NextFrame();
    }
    _characterVisuals->SetFlag("Climbing", false);
    JumpAnimation();
    co_await MoveTo(*this, targetPoint, MountSeconds).Eased(Ease::Linear);
    // The edge has pushed the character back while he moved over it, and he would slide off again.
    _rigidbody->SetVelocity(Vector3(0));
    _characterVisuals->SetAiming(true);
    Aim(); // or the blaster would still point where it did before the climb
    _climbing = false;
    _canJump = true;
}

Task<> SurvivorPlayerController::Jump(CancellationToken ct)
{
    _jumping = true;
    _characterVisuals->Trigger("Horizontal Jump");
    _voice->PlayOnce(_jumpSound);
    // An impulse divided by the mass is a change of speed: 100 on a mass of 50 adds 2 units per
    // second.
    _rigidbody->AddVelocity(GetNode().Forward() * _jumpForce / _rigidbody->Settings().Mass);
    GetNode().SetPosition(GetNode().Position() + Axis::Up * JumpLift);
    for (float left = _jumpTime; left > 0;)
    {
        co_await NextFixedStep(); // if this waited for frames, he would begin to fall in a long one
        // Removes in each step what gravity has added, so he glides level until `_jumpTime` has
        // run out.
        _rigidbody->SetVelocity(WithY(_rigidbody->Velocity(), 0));
        left -= DeltaTime();
    }
    // From here on he is free again and can be steered while he falls. `_canJump` stays false
    // until he lands, so he can't leap again in the air.
    _jumping = false;

    // The ray reaches from 0.05 above his feet to 0.05 below them, and looks 0.4 ahead of him as
    // before the leap.
    for (bool hasLanded = false; !hasLanded;)
    {
        // Start the ray above the feet, because a ray doesn't find the collider in which it begins.
        if (const auto ground = FindGroundAhead(GetNode(), 0.05f, 0.1f))
        {
            LogInfo("Landed on {}", ground->GetNode().Name());
            hasLanded = true;
        }
        co_await NextFrame();
    }
    _canJump = true;
}

// ---- Shooting and collecting ----

Task<> SurvivorPlayerController::UpdateTargetEnemy(CancellationToken ct)
{
    while (true)
    {
        co_await Delay(TargetSeconds);
        // Until the next choice he keeps this target, even if another monster comes nearer or this
        // one leaves the range.
        _targetEnemy = _engine->GetClosestEnemy(GetNode().Position(), _attackRange);
    }
}

void SurvivorPlayerController::Aim()
{
    if (_targetEnemy)
    {
        // Aims 1 unit above the monster's position, not at its feet.
        _gunParent->SetRotation(LookRotation(_targetEnemy->GetNode().Position() + Axis::Up - _gunParent->Position()));
    }
    else
    {
        // Without a target the gun swings back to point straight ahead. Half a turn takes 180 /
        // 540, a third of a second.
        _gunParent->SetLocalRotation(
            RotateTowards(_gunParent->LocalRotation(), FromEuler(0, 0, 0), LowerGunDegreesPerSecond * DeltaTime()));
    }
}

Task<> SurvivorPlayerController::ShootCycle(CancellationToken ct)
{
    for (Beat beat;;)
    {
        // The interval is asked for again before each beat, so a changed one counts from the next
        // beat on.
        co_await beat.Next(_engine->ShootInterval());
        if (_enableShooting && _targetEnemy && !_climbing)
        {
            Shoot();
        }
    }
}

void SurvivorPlayerController::Shoot()
{
    for (int shot = 0; shot < _engine->ShotCount(); ++shot)
    {
        // The fan's turn is applied on the left, so it goes around the world's vertical axis, and
        // each shot keeps the gun's slope.
        const Pose pose{_shootPoint->Position(), AngleAxis(FanAngle(shot), Axis::Up) * _shootPoint->Rotation()};
        _projectileTemplate.Instantiate(nullptr, pose).Setup(_projectileSpeed, _engine->ProjectileDamage());
    }
    if (_fireEffect)
    {
        _fireEffect.Instantiate(*_fireEffectPoint);
    }
    if (_shellParticle)
    {
        _shellParticle->Emit(1);
    }
    if (!_firingSounds.empty())
    {
        GetRandom().Pick(_firingSounds)->Play();
    }
}

void SurvivorPlayerController::Collect(Collider& other)
{
    auto* pickup = other.GetNode().GetAbove<DivirazuDadevodPickup>(Search::Active);
    if (!pickup)
    {
        return;
    }
    pickup->Pickup();
    pickup->GetNode().SetParent(&GetNode());
    // Moves within his own space, so the crystal follows him if he walks on. It counts only once
    // it has arrived.
    LocalMoveTo(*pickup, Axis::Up, CollectSeconds)
        .Eased(Ease::Linear)
        .OnDone(
            [this, pickup]
            {
                _voice->PlayOnce(_pickupSound);
                _engine->AddXP(1);
                Destroy(pickup->GetNode());
            });
}

// ---- Health ----

// Reports the health again, because the screen may not have been open for the first report.
Task<> SurvivorPlayerController::UpdateHealth(CancellationToken ct)
{
    co_await Delay(SecondHealthReportSeconds);
    _engine->UpdatePlayerHealth(_health, _maxHealth);
}

void SurvivorPlayerController::RaiseMaxHealth(float share)
{
    // Counts from the initial health, so shares don't add up: 0.2 and later 0.3 give 100 * 1.3 =
    // 130.
    _health = _maxHealth = _initialHealth * (1 + share);
    _engine->UpdatePlayerHealth(_health, _maxHealth);
}

void SurvivorPlayerController::TakeDamage(float damage)
{
    _health -= damage;
    _engine->UpdatePlayerHealth(_health, _maxHealth);
    // Later hits still lower the health and report it, even below 0, but `Die` and the sounds
    // don't run again.
    if (_dead)
    {
        return;
    }
    _hurtEffect->Play();
    _voice->PlayOnce(_health > 0 ? _hurtSound : _deathSound);
    if (_health <= 0)
    {
        Die();
    }
}

void SurvivorPlayerController::Die()
{
    _dead = true;
    _cts.Cancel();
    _characterVisuals->SetAiming(false);
    _characterVisuals->SetFlag("moving", false);
    // The cancelled climb can't clear this itself.
    _characterVisuals->SetFlag("Climbing", false);
    _characterVisuals->SetFlag("Incapacitated", true);
    _characterVisuals->Trigger("Take Damage");
    SetUpright(false);
    _engine->GameOver();
}

// Lets the character stand, or fall over. Also stops him, because he would slide on without friction.
void SurvivorPlayerController::SetUpright(bool isUpright)
{
    BodySettings settings = _rigidbody->Settings();
    // With all axes frozen nothing can tip him over. With all free, the dead body falls.
    settings.FrozenRotation.fill(isUpright);
    _rigidbody->SetSettings(settings);
    _rigidbody->SetVelocity(Vector3(0));
    _rigidbody->SetAngularVelocity(Vector3(0));
}
}
