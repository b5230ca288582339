#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RoziRuriz/Scripts/Match/RoziRurizerEngine.h"
#include "Games/RoziRuriz/Scripts/RoziRurizConstants.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float UnderPlatformHeight = -0.2f;
constexpr float DeepestStep = 1;          // below the ice; what a fighter falls onto further down has long been gone
constexpr float LongestFall = 3.5f;       // seconds
constexpr float SecondsPerCrunch = 0.22f; // the sound of snow under a ball that is pushed
constexpr float SizeWorthLaunching = 1.7f;
constexpr float SizeForLava = 1.7f; // of a ball that does not melt before the other side
constexpr float GiantEffectScale = 2;
}

COMPONENT(RoziRurizCharacter, Component, _baseMoveSpeed, _boostedMoveSpeed, _inflightSteeringInfluence,
          _npcBallMinLaunchSize, _ballImpactFlyForce, _maxBallImpactFlyForce, _ballImpactUpwardFlyForce,
          _npcReviveChance, _npcMaxBallSize, _characterLayer, _groundLayer, _ballParent, _isNPC,
          _npcWalkAffectedByGravity, _rigidbody, _impactEffect, _splashEffect, _cheerEffect, _waterLevel,
          _characterVisual, _speedBoostEffect, _flyEffect, _burnEffect, _crunchSound, _giantSound, _launchSound,
          _hitSound, _splashSound, _burnSound)

void RoziRurizCharacter::Setup(std::string name, RoziRurizerEngine& engine)
{
    _moveSpeed = _baseMoveSpeed;
    _startPose = GetNode().WorldPose();
    _engine = engine;
    _name = std::move(name);
    _characterVisual->ShowOutline(true);
    if (_isNPC)
    {
        StartNPCCharacter().Forget();
    }
}

void RoziRurizCharacter::ResetCharacter()
{
    const CancellationToken action = BeginAction();
    _dead = false;
    _underPlatformTime = 0;
    _boostTime = 0;
    _lastFall = Fall::WalkedOff;
    Kills = 0;
    if (_myBall)
    {
        Destroy(_myBall->GetNode());
    }
    SetMoving(false);
    _shrink.Kill();
    GetNode().SetLocalScale(1);
    Place(_startPose);
    _rigidbody->SetVelocity(Vector3(0));
    Get<Collider>()->SetEnabled(true);
    _characterVisual->ShowOutline(false); // only needed on the field; it looks bad in the menu's close-up
    _speedBoostEffect->SetActive(false);
    Recover(action).Forget();
}

const Node* RoziRurizCharacter::Hat() const
{
    const Application::IAvatarBehaviour* avatar = _characterVisual->Avatar();
    const Node* slot = avatar ? avatar->PropSlot() : nullptr;
    return slot && !slot->Children().empty() ? slot->Children().front() : nullptr;
}

int RoziRurizCharacter::Stars() const
{
    return Kills + (_lastFall == Fall::GaveUp ? 0 : RoziRurizerEngine::GetStarAmounBasedOnRanking(Ranking));
}

void RoziRurizCharacter::OnUpdate()
{
    if (!_engine || !_engine->CurrentLevel() || _dead || _isJumpingBack)
    {
        return;
    }
    CheckUnderPlatformTime();
    if (GetNode().Position().y <= _waterLevel)
    {
        Drown();
        return;
    }
    // A ride or a tween moves the fighter.
    if (_onRoad || _rigidbody->IsKinematic())
    {
        return;
    }
    if (!_isNPC)
    {
        _flying ? CheckFlightMoveInput() : Steer(_engine->JoystickDirection(), _moveSpeed);
    }
    if (!_flying && _moving && _myBall)
    {
        GrowBall();
    }
}

void RoziRurizCharacter::CheckUnderPlatformTime()
{
    // Who walks on while his floe sinks gets over its bank. That is still the floe's fault, until he stands on firm
    // ice. Who walks off firm ice may fall onto a floe that has long been gone, which is his own fault.
    if (GetNode().Position().y > -DeepestStep && IsOverGround())
    {
        _hasLostFloe = _engine->CurrentLevel()->IsSinkingBelow(GetNode().Position());
    }
    _underPlatformTime = GetNode().Position().y <= UnderPlatformHeight ? _underPlatformTime + DeltaTime() : 0;
    if (_underPlatformTime > 1)
    {
        _underPlatformTime = -1; // so that he has drowned before the time is up again
        Sink(BeginAction()).Forget();
    }
}

void RoziRurizCharacter::Steer(Vector2 stick, float speed)
{
    const float strength = glm::length(stick);
    if (strength > 0)
    {
        TurnTo(stick);
    }
    _rigidbody->SetVelocity(WithY(GetNode().Forward() * strength * speed, _rigidbody->Velocity().y));
    SetMoving(strength > 0);
}

void RoziRurizCharacter::CheckFlightMoveInput()
{
    const Vector2 stick = _engine->JoystickDirection();
    if (stick == Vector2(0))
    {
        return;
    }
    TurnTo(stick);
    // The influence is meant for 1/60 s. Converted so that steering has the same effect at every frame rate.
    const float share = 1 - std::pow(1 - std::clamp(_inflightSteeringInfluence, 0.0f, 1.0f), DeltaTime() * 60);
    const Vector3 velocity = _rigidbody->Velocity();
    _rigidbody->SetVelocity(WithY(Lerp(velocity, GetNode().Forward() * _moveSpeed, share), velocity.y));
}

void RoziRurizCharacter::TurnTo(Vector2 stick)
{
    const Camera* camera = Camera::Main();
    const float cameraYaw = camera ? Yaw(camera->GetNode().Forward()) : 0;
    GetNode().SetRotation(FromEuler(0, Yaw({stick.x, 0, stick.y}) + cameraYaw, 0));
}

void RoziRurizCharacter::SetMoving(bool moving)
{
    if (moving && !_moving && !_myBall && _engine && _engine->CurrentLevel())
    {
        _myBall = _engine->BallTemplate().Instantiate(*_ballParent);
        _myBall->Setup(*this, _engine->CurrentLevel()->GetNode());
    }
    else if (!moving && _moving && _myBall)
    {
        if (_myBall->Launch())
        {
            _engine->PlaySound(_launchSound, 1, _isNPC ? 0.3f : 1); // at its own pitch, and quieter for rivals
        }
        _myBall = nullptr;
    }
    _moving = moving;
    _characterVisual->SetMovingAnimation(moving);
    _characterVisual->SetPushingAnimation(moving);
}

void RoziRurizCharacter::GrowBall()
{
    const float before = _myBall->Size();
    const bool wasGiant = _myBall->IsGiant();
    _myBall->Grow(DeltaTime(), _boostTime > 0);
    if (!_isNPC && before < SizeForLava && _myBall->Size() >= SizeForLava && _engine->CurrentLevel()->HasLava())
    {
        ShowEffect(_impactEffect, _myBall->Middle());
        _engine->News().PraiseCarryingBall();
    }
    if (!_isNPC && !wasGiant && _myBall->IsGiant())
    {
        ShowEffect(_impactEffect, _myBall->Middle(), GiantEffectScale);
        _engine->PlaySound(_giantSound);
        _engine->News().PraiseGiantBall();
    }
    _secondsToCrunch -= DeltaTime();
    if (!_isNPC && _secondsToCrunch <= 0)
    {
        _secondsToCrunch = SecondsPerCrunch;
        // Quiet, and deeper for a bigger ball.
        _engine->PlaySound(_crunchSound, 0.6f + 0.7f / _myBall->Size(), 0.4f);
        if (_myBall->Size() > SizeWorthLaunching)
        {
            _engine->News().ExplainLaunch();
        }
    }
}

void RoziRurizCharacter::LostBall()
{
    _myBall = nullptr;
    _moving = false;
}

void RoziRurizCharacter::StopCharacter()
{
    _dead = true;
    SetMoving(false);
}

void RoziRurizCharacter::OnContactBegin(const Contact& contact)
{
    if (!_engine || _dead || _onRoad || _isJumpingBack)
    {
        return;
    }
    if (const auto* collider = contact.Other.Get<RoziRurizerBallCollider>())
    {
        if (!_flying && collider->MyBall->Owner() != this)
        {
            TakeHit(*collider->MyBall,
                    contact.Points.empty() ? contact.Other.WorldBounds().Center : contact.Points.front());
        }
    }
    else if (const auto* lava = contact.Other.Get<LavaWalkway>())
    {
        StartRide(*lava);
    }
}

void RoziRurizCharacter::TakeHit(RoziRurizerBall& ball, Vector3 point)
{
    const float strength = ball.Size() * ball.SizeImpactMultiplier();
    _hittingCharacter = ball.Owner();
    _hitBy = _hittingCharacter ? _hittingCharacter->Name() : "Somebody";
    ball.Break();
    ShowEffect(_impactEffect, point, std::clamp(strength * 0.6f, 1.0f, 3.5f));

    const bool isPlayersHit = _hittingCharacter && !_hittingCharacter->IsNPC();
    const bool concernsPlayer = isPlayersHit || !_isNPC;
    // The bigger the ball, the deeper the sound. It must start before the flight: that launches the fighter's own ball,
    // whose sound would swallow this one.
    _engine->PlaySound(_hitSound, std::clamp(1.5f - strength * 0.2f, 0.5f, 1.2f), concernsPlayer ? 1 : 0.4f);
    Fly(point, strength);
    if (auto* director = Camera::Main() ? Camera::Main()->Get<CameraDirector>() : nullptr; director && concernsPlayer)
    {
        director->Shake(std::clamp(strength * 0.08f, 0.12f, 0.4f));
    }
    if (isPlayersHit)
    {
        _engine->ShowHitMessage(*this);
    }
}

CancellationToken RoziRurizCharacter::BeginAction()
{
    _walk.Cancel();
    _action.Cancel();
    _action = CancellationSource{};
    _flying = false;
    _onRoad = false;
    _isJumpingBack = false;
    _turn.Kill();
    _dismount.Kill();
    _characterVisual->CharacterContainer().SetLocalPosition(Vector3(0));
    _flyEffect->Stop();
    _burnEffect->Stop();
    if (_rigidbody->IsKinematic())
    {
        _rigidbody->SetKinematic(false);
    }
    return _action.Token();
}

void RoziRurizCharacter::Fly(Vector3 forcePoint, float forceMultiplier)
{
    Flight(forcePoint, forceMultiplier, BeginAction()).Forget();
}

Task<> RoziRurizCharacter::Flight(Vector3 forcePoint, float forceMultiplier, CancellationToken ct)
{
    const Vector3 away = Normalized(GetNode().Position() - WithY(forcePoint, 0));
    _flying = true;
    SetMoving(false);
    SetGravity(true);
    _characterVisual->TakeDamageAnimation();
    // The flight must depend only on the size of the ball. The push of a ball that is swung around could have any
    // speed.
    _rigidbody->SetVelocity(Vector3(0));
    co_await NextFrame();

    const float force = std::clamp(forceMultiplier * _ballImpactFlyForce, 0.0f, _maxBallImpactFlyForce);
    _rigidbody->AddForce(WithY(away, _ballImpactUpwardFlyForce) * force);
    _flyEffect->Play();
    co_await Delay(0.5); // at first he is still close above the ground that he leaves
    for (float time = 0; time < LongestFall && !_dead && !IsOverGround(); time += DeltaTime())
    {
        co_await NextFrame();
    }
    _flyEffect->Stop();
    _flying = false;
    if (!_dead)
    {
        co_await Recover(ct);
    }
}

bool RoziRurizCharacter::IsOverGround() const
{
    // The ray starts slightly higher, because a ray does not hit the collider in which it starts.
    constexpr float Lift = 0.1f;
    return Physics::Current()
        .Raycast({GetNode().Position() + Axis::Up * Lift, -Axis::Up}, Lift + 0.2f, {.Layers = _groundLayer})
        .has_value();
}

Task<> RoziRurizCharacter::Recover(CancellationToken ct)
{
    co_await Delay(0.1);
    _rigidbody->SetVelocity(Vector3(0));
    _rigidbody->SetAngularVelocity(Vector3(0));
    ResetAnimation();
    _flying = false;
    if (_isNPC)
    {
        co_await NextFrame();
        StartCharacter();
    }
}

Task<> RoziRurizCharacter::Sink(CancellationToken ct)
{
    _rigidbody->SetKinematic(true);
    co_await MoveYTo(*this, _waterLevel - 0.1f, 0.5).Eased(Ease::Linear);
}

void RoziRurizCharacter::Drown()
{
    Drown(_flying ? Fall::ThrownByBall : _hasLostFloe ? Fall::SankWithFloe : Fall::WalkedOff);
}

void RoziRurizCharacter::Drown(Fall fall)
{
    if (_dead)
    {
        return;
    }
    ShowEffect(_splashEffect, GetNode().Position());
    _engine->PlaySound(_splashSound);
    SetMoving(false);
    _lastFall = fall;
    const CancellationToken action = BeginAction();
    if (ComesBack())
    {
        JumpBack(action).Forget();
        return;
    }

    _engine->RemoveCharacter(*this, _hittingCharacter.Get());
    _dead = true;
    _rigidbody->SetKinematic(true);
    Get<Collider>()->SetEnabled(false);
    _characterVisual->ShowOutline(false);
    _shrink = ScaleTo(*this, 0, 0.5)
                  .OnDone(
                      [this]
                      {
                          if (_isNPC)
                          {
                              Destroy(GetNode());
                          }
                      });
}

bool RoziRurizCharacter::ComesBack() const
{
    const bool isPlayersKill = _hittingCharacter && !_hittingCharacter->IsNPC();
    return _isNPC && !_engine->MatchOver() && !isPlayersKill &&
           _engine->CurrentLevel()->GetNearestCollider(GetNode().Position()) && GetRandom().Chance(_npcReviveChance);
}

Task<> RoziRurizCharacter::JumpBack(CancellationToken ct)
{
    _isJumpingBack = true;
    _underPlatformTime = 0;
    // From the water, the nearest point is on the side of a floe, so the height is set to that of its top.
    co_await Jump(WithY(_engine->CurrentLevel()->GetNearestGroundPoint(GetNode().Position()), 0), 2, 0.7, ct);
    _isJumpingBack = false;
    co_await Recover(ct);
}

Task<> RoziRurizCharacter::Jump(Vector3 target, float power, double seconds, CancellationToken ct)
{
    // Kinematic during the jump, because gravity would otherwise accelerate the body all the time.
    _rigidbody->SetKinematic(true);
    co_await JumpTo(*this, target, power, seconds).Eased(Ease::Linear);
    _rigidbody->SetKinematic(false);
    _rigidbody->Teleport(target);
    _rigidbody->SetVelocity(Vector3(0));
}

void RoziRurizCharacter::Cheer()
{
    ShowEffect(_cheerEffect, GetNode().Position());
    if (_flying || _onRoad)
    {
        return;
    }
    SetMoving(false);
    _turn = RotateTo(*this, {0, 180, 0}, 0.2); // to the viewer
    _characterVisual->CheerAnimation();
}

void RoziRurizCharacter::AddBoostTime()
{
    _boostTime += RoziRurizConstants::BoostSeconds;
    if (_moveSpeed != _boostedMoveSpeed)
    {
        BoostSpeed().Forget();
    }
}

Task<> RoziRurizCharacter::BoostSpeed()
{
    _moveSpeed = _boostedMoveSpeed;
    _speedBoostEffect->SetActive(true);
    while (_boostTime > 0)
    {
        _boostTime = std::max(0.0f, _boostTime - DeltaTime());
        co_await NextFrame();
    }
    _moveSpeed = _baseMoveSpeed;
    _speedBoostEffect->SetActive(false);
}

void RoziRurizCharacter::SetGravity(bool hasGravity)
{
    BodySettings settings = _rigidbody->Settings();
    settings.Gravity = hasGravity ? 1 : 0;
    _rigidbody->SetSettings(settings);
}

void RoziRurizCharacter::ShowEffect(const Template<Node>& effect, Vector3 place, float scale) const
{
    effect.Instantiate(_engine->CurrentLevel()->GetNode(), {place, FromEuler(0, 0, 0)}).SetLocalScale(scale);
}
}
