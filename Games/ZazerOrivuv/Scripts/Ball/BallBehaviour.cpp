/*
 * Lets the ball bounce on its ring, and moves it down through the stack after a press. `Setup`
 * starts the idle jump and listens for presses. During a fall `OnUpdate` moves the ball, and the
 * collider reports segments to `Touch`, which breaks the ring, wins, or starts the time until
 * death. A release normally leads to `StopFalling`, which lands the ball on the ring below.
 * `_active` gates input and updates: `Win` and `Die` clear it, and `ContinueGame` sets it again.
 */
#include "Games/ZazerOrivuv/Scripts/Ball/BallBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/Trail.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/ZazerOrivuv/Scripts/Ball/PlayerCharacterVisuals.h"
#include "Games/ZazerOrivuv/Scripts/Ball/PuddleBehaviour.h"
#include "Games/ZazerOrivuv/Scripts/Scene/ZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Stack.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZazerOrivuv
{
using Shared::PressStatus;

namespace
{
// The charge is counted in seconds of falling. The gauge shows it only above 0, and so not during short taps.
constexpr float EmptyCharge = -0.5f;
// Counted from the start of the ray, which lies above the ball. `SegmentBelow` starts 3 above it
// and so reaches 7 below it.
constexpr float RayLength = 10;
// After a deeper fall, the avatar is put this far above the ball, and drops from there.
constexpr float LongestCharacterDrop = 8;
// The longest time in seconds that the ball falls in one frame. In a very long frame the player can't see when to let
// go.
constexpr float LongestFallOfFrame = 0.1f;
// Older splashes are removed. Otherwise a ball that bounces on and on would add more and more of them.
constexpr std::size_t MostSplashes = 10;

Vector3 AtHeight(Vector3 place, float height)
{
    return {place.x, height, place.z};
}
}

// The stack and the callbacks are not among these fields, because `Setup` passes them in.
COMPONENT(BallBehaviour, Component, _ball, _ballCollider, _fallspeed, _boostRequirement, _boostTime,
          _boostSpeedIncrease, _extraResponseTime, _boostDecreaseRate, _bounceEffect, _splash, _deathEffect,
          _victoryEffect, _basicTrail, _boostStartEffect, _boostEffect, _boostActiveEffect, _engine, _character,
          _segmentLayer, _cameraParent)

void BallBehaviour::Setup(Stack& stack, const ReadOnlyProperty<PressStatus>& pressStatus,
                          IBallBounceCallbacks& callbacks)
{
    _callbacks = callbacks;
    _stack = stack;
    _boostStartEffect->SetActive(false);
    _boostEffect->SetActive(false);
    _boostActiveEffect->SetActive(false);
    _ballCollider->SetEnabled(false);
    _ballCollider->Contacts().Enter.Subscribe(this, &BallBehaviour::Touch);
    _currentFallSpeed = _fallspeed;
    _active = true;
    // Needs the callbacks from above, since the first jump may already report a bounce.
    IdleJump();
    pressStatus.Subscribe(this, &BallBehaviour::RegisterRelease);
}

void BallBehaviour::OnUpdate()
{
    if (!_active)
    {
        return;
    }
    const float seconds = DeltaTime();
    if (_falling)
    {
        // Only the fall is capped. The boost below runs out in real time, even in a long frame.
        Fall(std::min(seconds, LongestFallOfFrame));
    }
    else if (_boostActivationTimer > EmptyCharge)
    {
        // At the default rate of 0.4, a charge of 2 is down to 0 after 5 seconds without falling.
        _boostActivationTimer -= seconds * _boostDecreaseRate;
    }
    if (_boostTimer > 0)
    {
        _boostTimer -= seconds;
        if (_boostTimer <= 0)
        {
            DeActivateBoost();
        }
    }
    UpdateUI();
    FollowWithCamera();
}

void BallBehaviour::RegisterRelease(PressStatus status)
{
    if (_active && status == PressStatus::Down)
    {
        HandleBallFalling();
    }
    else if (_active && _falling && status == PressStatus::Up)
    {
        HandleBallFallingStop();
    }
}

void BallBehaviour::HandleBallFalling()
{
    // A running jump would go on moving the ball against the fall, and the rising camera would
    // work against `FollowWithCamera`.
    _jump.Kill();
    _cameraRise.Kill();
    _squash = ScaleTo(*_ball, {0.9f, 1.15f, 0.9f}, 0.1);
    _ballCollider->SetEnabled(true);
    _falling = true;
    _passedFirstRing = false;
    if (_boosting)
    {
        ShowBoostEffect();
    }
    _character->Jump();
}

void BallBehaviour::HandleBallFallingStop()
{
    // A hard segment stops the ball at once, which also saves it while it is stuck. Above the goal
    // the release changes nothing: the ball falls on until `Touch` wins the level.
    const Segment* const below = SegmentBelow();
    if (below && below->Breakable && !_passedFirstRing)
    {
        // Go on falling until the first ring: even the shortest tap must break one.
        WaitToStopFalling().Forget();
    }
    else if (below && !below->Goal)
    {
        StopFalling();
    }
}

Task<> BallBehaviour::WaitToStopFalling()
{
    // The second condition ends the wait if something else has stopped the fall before a ring was
    // touched.
    co_await WaitUntil([this] { return _passedFirstRing || !_falling; });
    co_await NextFrame();
    // Check again, as the ball may have won or died during the wait.
    if (_active && _falling)
    {
        StopFalling();
    }
}

void BallBehaviour::StopFalling()
{
    _falling = false;
    _ballCollider->SetEnabled(false);
    _deathSegment = nullptr;

    // Without a segment in reach, the ball lands at the height where it is.
    float height = _ball->Position().y;
    if (Segment* const below = SegmentBelow())
    {
        Ring& ring = *below->Ring;
        height = ring.Height();
        if (below->Goal)
        {
            Win(*below);
            return;
        }
        // A short tap doesn't shake a soft ring: from the empty charge of -0.5, it takes more than
        // 0.6 seconds of falling to exceed 0.1.
        const bool shakesRing = !below->Breakable || _boostActivationTimer > 0.1f || _boosting;
        if (shakesRing)
        {
            ring.Punch({0.2f, -0.2f, 0.2f}, 0.3, 1, 0.2f);
        }
        _stack->ClearRingsAboveCurrent(ring);
    }
    LandAt(height);
    MoveCharacter(height);
    if (_boosting)
    {
        HideBoostEffect();
    }
    _squash = ScaleTo(*_ball, {1.2f, 0.6f, 1.2f}, 0.05);
    // The pause is kept in `_jump` too, so that a press within this 0.1 seconds cancels it.
    // Otherwise the idle jump would start in the middle of the fall.
    _jump = Sequence(*this).AppendInterval(0.1).AppendCall([this] { IdleJump(); });
}

void BallBehaviour::Fall(float seconds)
{
    // While the ball is stuck it neither moves nor collects charge. As a frame counts for 0.1
    // seconds at most, the default of 0.5 leaves the player at least five frames to let go.
    if (_deathSegment)
    {
        _deathTimer += seconds;
        if (_deathTimer > _extraResponseTime)
        {
            Die(*_deathSegment);
        }
        return;
    }
    _ball->SetPosition(_ball->Position() - _ball->Up() * (seconds * _currentFallSpeed));
    if (!_boosting)
    {
        _boostActivationTimer += seconds;
        // With the default of 10, a boost takes 10.5 seconds of falling from the empty charge. No
        // charge is collected during a boost.
        if (_boostActivationTimer >= _boostRequirement)
        {
            ActivateBoost();
        }
    }
}

void BallBehaviour::Touch(Collider* other)
{
    Segment* const segment = SegmentCollider::SegmentOf(*other);
    // Ignore the second touch if the ball hits the joint between two segments of one ring in the same step.
    if (!_falling || _deathSegment || !segment || segment->Ring->Dead())
    {
        return;
    }
    _passedFirstRing = true;
    // The goal comes first, so that even a boost can't break it.
    if (segment->Goal)
    {
        Win(*segment);
    }
    else if (segment->Breakable || _boosting)
    {
        segment->Ring->Die();
        _engine->UpdateLevelProgress();
    }
    else
    {
        // `_falling` stays true, because `Fall` counts the time until death.
        _deathSegment = segment;
        _deathTimer = 0;
        // The last frame's fall has taken the ball into the segment. Put it back on top, where it is pressed flat until
        // it bursts.
        LandAt(segment->Ring->Height());
        Spawn(_bounceEffect);
        _squash = ScaleTo(*_ball, {1.5f, 0.45f, 1.5f}, _extraResponseTime);
        _callbacks->OnBounce();
    }
}

void BallBehaviour::IdleJump()
{
    Spawn(_bounceEffect);
    if (Segment* const below = FindSegment(1); below && !below->Goal)
    {
        // Without a puddle on the splash, the bounce is not reported either. The same holds above
        // the goal.
        if (auto* puddle = Splash(*below).Get<PuddleBehaviour>())
        {
            _callbacks->OnBounce();
            puddle->PlayScaleTween();
        }
    }
    // The jump ends where it began and then starts the next one. Its 0.6 seconds are the sum of
    // the steps below: 0.3 + 0.18 + 0.1 + 0.02.
    _jump = JumpTo(*_ball, _ball->Position(), 2, 0.6).Eased(Ease::Linear).OnDone([this] { IdleJump(); });
    // These tweens last as long as the jump.
    _squash = Sequence(*this)
                  .Append(ScaleTo(*_ball, {0.9f, 1.2f, 0.9f}, 0.3))
                  .Append(ScaleTo(*_ball, 1, 0.18))
                  .AppendInterval(0.1)
                  .Append(ScaleTo(*_ball, {1.2f, 0.6f, 1.2f}, 0.02));
}

void BallBehaviour::MoveCharacter(float newY)
{
    Node& character = _character->GetNode();
    // If the avatar is at 20 and the ball lands at 5, he is put at 13 and drops the last 8 units.
    if (std::abs(character.Position().y - newY) > LongestCharacterDrop)
    {
        character.SetPosition(AtHeight(character.Position(), newY + LongestCharacterDrop));
        _character->Jump();
    }
    _characterMove = MoveTo(character, AtHeight(character.Position(), newY), 0.3).Eased(Ease::Linear);
}

void BallBehaviour::UpdateUI()
{
    // The gauges get a share from 0 to 1: a charge of 5 out of 10 gives 0.5, and a negative one
    // gives 0.
    const bool isCharged = _boostActivationTimer > 0;
    _engine->UpdateBoostActivationTime(isCharged, isCharged ? _boostActivationTimer / _boostRequirement : 0);
    const bool hasBoostLeft = _boostTimer > 0;
    _engine->UpdateBoostTimer(hasBoostLeft, hasBoostLeft ? _boostTimer / _boostTime : 0);
}

void BallBehaviour::FollowWithCamera()
{
    // The camera only follows downwards, so it stays still while the ball bounces.
    if (const float height = _ball->Position().y; _cameraParent->Position().y > height)
    {
        _cameraParent->SetPosition({0, height, 0});
    }
}

void BallBehaviour::ActivateBoost()
{
    // Start over at the empty charge, or the next boost would come right after this one.
    _boostActivationTimer = EmptyCharge;
    _boosting = true;
    _boostTimer = _boostTime;
    _currentFallSpeed = _fallspeed * _boostSpeedIncrease;
    _boostStartEffect->SetActive(true);
    _boostActiveEffect->SetActive(true);
    // `ContinueGame` starts a boost while the ball rests. The effect then waits for the next
    // press.
    if (_falling)
    {
        ShowBoostEffect();
    }
    _engine->BoostStarted();
}

void BallBehaviour::DeActivateBoost()
{
    _boosting = false;
    _currentFallSpeed = _fallspeed;
    _stack->SetRotateSpeed(1);
    _boostStartEffect->SetActive(false);
    _boostActiveEffect->SetActive(false);
    HideBoostEffect();
}

void BallBehaviour::ShowBoostEffect()
{
    _boostEffect->SetActive(true);
    _basicTrail->SetGrowing(false);
}

void BallBehaviour::HideBoostEffect()
{
    _boostEffect->SetActive(false);
    _basicTrail->SetGrowing(true);
}

void BallBehaviour::Die(Segment& segment)
{
    // Stops `OnUpdate`, which would otherwise let the ball die again in the next frame.
    _active = false;
    Spawn(_deathEffect);
    // Kept for `ContinueGame`, which removes this splash.
    _contactEffect = Splash(segment);
    _ball->SetActive(false);
    MoveCharacter(segment.Ring->Height());
    _character->SetMoving(false);
    _character->SetBounce(false);
    _character->SetDead(true);
    _character->GetNode().SetParent(&segment.GetNode());
    _stack->SetRotateSpeed(0);
    _engine->FinishGame(/*won=*/false);
}

void BallBehaviour::ContinueGame()
{
    _active = true;
    _ball->SetActive(true);
    PutAt(_ball->Position().y + 1);
    _character->SetDead(false);
    // Take the avatar off the segment, which is about to fly away. Reset his scale too: the ring may have been in the
    // middle of a punch when he was attached.
    _character->GetNode().SetParent(nullptr);
    _character->GetNode().SetLocalScale(1);
    _character->SetMoving(true);
    _character->SetBounce(true);
    _stack->SetRotateSpeed(1);
    if (_contactEffect)
    {
        MoveCharacter(_contactEffect->Position().y + 1);
        Destroy(*_contactEffect);
    }
    // `Die` has left `_falling` and `_deathSegment` set. This clears both and lands the ball, and
    // must come before the boost, which looks at `_falling`.
    StopFalling();
    ActivateBoost();
}

void BallBehaviour::Win(Segment& segment)
{
    // Both `Touch` and `StopFalling` can get here. Only the first call may finish the game.
    if (!std::exchange(_active, false))
    {
        return;
    }
    Ring& goal = *segment.Ring;
    // Must come before the stack is stopped, because it sets the rotation back to 1. It also does
    // no harm if no boost is running.
    DeActivateBoost();
    _stack->StopSpinning();
    PutAt(goal.Height());
    Spawn(_victoryEffect);
    Splash(segment);
    MoveCharacter(goal.Height());
    goal.Punch({0.3f, -0.3f, 0.3f}, 0.4, 3, 0.8f);
    _character->SetMoving(false);
    _character->SetBounce(false);
    _character->SetWin();
    _engine->FinishGame(/*won=*/true);
    // This can rise above the ball, since `FollowWithCamera` no longer runs.
    MoveYTo(*_cameraParent, goal.Height() + 3.5f, 1);
    // A squash that is still running would overwrite the scale set below.
    _squash.Kill();
    _ball->SetLocalScale(1);
}

Segment* BallBehaviour::FindSegment(float fromAbove) const
{
    // The ray starts above the ball, so that it also meets a segment into which the ball has sunk.
    const Ray ray{_ball->Position() + Axis::Up * fromAbove, -Axis::Up};
    const auto hit = Physics::Current().Raycast(ray, RayLength, {.Layers = _segmentLayer});
    return hit ? SegmentCollider::SegmentOf(hit->GetCollider()) : nullptr;
}

void BallBehaviour::PutAt(float height)
{
    _ball->Get<Body>()->Teleport(AtHeight(_ball->Position(), height));
}

void BallBehaviour::LandAt(float height)
{
    PutAt(height);
    // In the last frame the ball fell below the ring, and the camera followed it. Move the camera back up.
    if (_cameraParent->Position().y < height)
    {
        _cameraRise = MoveYTo(*_cameraParent, height, 0.15);
    }
}

void BallBehaviour::Spawn(const Template<Node>& effect) const
{
    effect.Instantiate(GetNode(), {_ball->Position()});
}

Node& BallBehaviour::Splash(Segment& segment)
{
    // Make room first, so that there are never more than ten.
    if (_splashes.size() == MostSplashes)
    {
        // The splash may be gone already, like the one that `ContinueGame` destroys.
        if (const Ref<Node>& oldest = _splashes.front())
        {
            Destroy(*oldest);
        }
        _splashes.pop_front();
    }
    // As a child of the segment, the splash moves with it. It takes the ring's height, as the ball
    // may be above or below that.
    Node& splash = _splash.Instantiate(segment.GetNode(), {AtHeight(_ball->Position(), segment.Ring->Height())});
    _splashes.emplace_back(splash);
    return splash;
}
}
