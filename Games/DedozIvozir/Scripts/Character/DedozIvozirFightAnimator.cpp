/*
 * Lets the clips set the pace of a fight: a blow only sets a trigger, and its effect, the
 * opponent's reaction and the event for waiting tasks follow when the clip reports the impact. The
 * launch event of the giant's final kick starts `FlyBack` on the opponent, which first moves him
 * with tweens and then hands him over to physics. `Initialize` has to link the opponents before
 * blows can reach anyone. `DeathAnimation` and `SetAlive` form a pair: what the first starts, the
 * second stops and resets.
 */
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/DedozIvozir/Scripts/Effects.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <utility>

namespace Corvalenta::DedozIvozir
{
using namespace FightParameters;

COMPONENT(DedozIvozirFightAnimator, Component, _player, _mainRigidBody, _mainCollider, Optional(_animator),
          Required(_table), _rbMaxXMovement, _flyHeight, _flySpeedPerUnit, _flyEndForce, _flyEndTorque,
          Optional(_bossLevelText), _impulseSource, Optional(_figureHead), _punchEffect, _kickEffect)

void DedozIvozirFightAnimator::OnCreated()
{
    // A fighter may start without an animator. `SetupNewAvatar` then subscribes to the one that
    // comes with the model.
    if (_animator)
    {
        _animator->ClipEventMet.Subscribe(this, &DedozIvozirFightAnimator::OnClipEvent);
    }
}

void DedozIvozirFightAnimator::OnFixedUpdate()
{
    const Vector3 position = _mainRigidBody->GetNode().Position();
    if (_flying && std::abs(position.x) > _rbMaxXMovement)
    {
        // Only x changes: at a limit of 1.2, a body at x = 1.5 is put back to 1.2 and keeps its
        // height and its place along the road.
        _mainRigidBody->Teleport(WithX(position, std::clamp(position.x, -_rbMaxXMovement, _rbMaxXMovement)));
    }
}

void DedozIvozirFightAnimator::Initialize(DedozIvozirFightAnimator& opponent, int configDefaultKickDistanceSteps)
{
    _defaultFlyDistance = static_cast<float>(configDefaultKickDistanceSteps);
    EnableRagdoll(false);
    _opponent = opponent;
}

void DedozIvozirFightAnimator::SetupNewAvatar(const Application::IAvatarBehaviour& avatar)
{
    // A model without a prop slot keeps the head that was set before.
    if (avatar.PropSlot())
    {
        _figureHead = avatar.PropSlot();
    }
    _animator = avatar.GameObject()->GetBelow<Animator>(Search::All);
    _animator->SetTable(*_table);
    _animator->ClipEventMet.Subscribe(this, &DedozIvozirFightAnimator::OnClipEvent);
}

// Both values are read only when the clip reports the launch, so they have to be set before that
// moment of the final kick.
void DedozIvozirFightAnimator::SetKickLevel(int kickLevel, float fightTempoScore)
{
    _kickLevel = kickLevel;
    _fightTempoScore = fightTempoScore;
}

void DedozIvozirFightAnimator::SetMoving(bool isMoving)
{
    if (_animator)
    {
        _animator->SetFlag(MOVING, isMoving);
    }
}

void DedozIvozirFightAnimator::SetCombatStance()
{
    SetMoving(false);
    if (_animator)
    {
        _animator->SetFlag(COMBAT_STANCE, true);
    }
}

void DedozIvozirFightAnimator::DisableCombatStanceAnimation()
{
    if (_animator)
    {
        _animator->SetFlag(COMBAT_STANCE, false);
    }
}

void DedozIvozirFightAnimator::AnimatePunch()
{
    StartBlow(_rightPunch ? RIGHT_PUNCH : LEFT_PUNCH);
    _rightPunch = !_rightPunch;
}

void DedozIvozirFightAnimator::FinalKick()
{
    StartBlow(FINAL_KICK);
}

void DedozIvozirFightAnimator::Trigger(std::string_view trigger)
{
    if (_animator)
    {
        _animator->SetTrigger(trigger);
    }
}

void DedozIvozirFightAnimator::StartBlow(std::string_view trigger)
{
    // Drop reactions that are still waiting: they can't interrupt a blow, and after it they would come too late.
    ForgetReactions();
    Trigger(trigger);
}

// Only the punch reactions are dropped. A waiting `RECEIVE_KICK` stays.
void DedozIvozirFightAnimator::ForgetReactions()
{
    if (_animator)
    {
        _animator->ResetTrigger(RECEIVE_LEFT_PUNCH);
        _animator->ResetTrigger(RECEIVE_RIGHT_PUNCH);
    }
}

void DedozIvozirFightAnimator::OnClipEvent(const ClipEvent& event)
{
    if (event.Name == "OnStep")
    {
        Stepped.Raise();
    }
    else if (event.Name == "RightPunchImpact")
    {
        PunchImpact(RECEIVE_RIGHT_PUNCH);
    }
    else if (event.Name == "LeftPunchImpact")
    {
        PunchImpact(RECEIVE_LEFT_PUNCH);
    }
    else if (event.Name == "KickImpact")
    {
        KickImpact();
    }
    else if (event.Name == "KickImpactLaunch" && _player && _opponent)
    {
        // With full tempo the boss flies three times as far as without any.
        const float distance =
            (_defaultFlyDistance + _kickLevelDistance * static_cast<float>(_kickLevel)) * (_fightTempoScore + 0.5f);
        // The flight values are the kicker's, not those of the fighter who flies. With a default
        // of 10, 2 per upgrade, 5 upgrades and full tempo, the distance is (10 + 10) * 1.5 = 30
        // units, which takes 1 second at 30 units per second. Nobody awaits the flight, because it
        // goes on for many frames after this event.
        _opponent->FlyBack(distance, distance / _flySpeedPerUnit, _flyHeight, _flyEndForce, _flyEndTorque).Forget();
    }
    else if (event.Name == "SetKickCamera")
    {
        _kickCameraIsDue.Raise();
    }
    else if (event.Name == "SetFlyCamera")
    {
        _flyCameraIsDue.Raise();
    }
}

void DedozIvozirFightAnimator::PunchImpact(std::string_view reaction)
{
    _punchEffect->Play();
    if (_opponent)
    {
        _opponent->Receive(reaction);
    }
    // Raised last, so that whoever waits for the impact finds the reaction already triggered.
    _punchLanded.Raise();
}

void DedozIvozirFightAnimator::KickImpact()
{
    _kickEffect->Play();
    // A boss's kick also plays its effect and raises its event, but the giant shows no reaction to
    // it.
    if (_player && _opponent)
    {
        _opponent->Receive(RECEIVE_KICK);
    }
    _kickLanded.Raise();
}

void DedozIvozirFightAnimator::Receive(std::string_view reaction)
{
    Trigger(reaction);
    _impulseSource->GenerateImpulse();
}

// The multiplier is taken before the loop counts `seconds` down: a flight of 2 seconds gives 1.2,
// one of 0.1 seconds gives 0.2.
Task<> DedozIvozirFightAnimator::FlyBack(float distance, float seconds, float height, Vector3 endForce,
                                         Vector3 endTorque)
{
    // After a longer flight the fighter also tumbles on faster.
    const float endForceMultiplier = std::clamp(seconds, 0.2f, 1.2f);
    const Vector3 start = GetNode().Position();
    // The slot keeps the forward tween, so that `StopForwardFlight` can end it even after the loop
    // below has stopped early. The rise isn't kept and takes half a second, however long the
    // flight is.
    _forwardFlight = MoveZTo(*this, start.z + distance, seconds).Eased(Ease::Linear);
    MoveYTo(*this, start.y + height, 0.5);
    Trigger(FLY_BACK);
    // The clip is one second long. Let it last exactly as long as the flight.
    _animator->SetSpeed(seconds > 0 ? 1 / seconds : 1);
    while (seconds > 0 && !_stopPredeterminedFlight)
    {
        seconds -= DeltaTime();
        co_await NextFrame();
    }
    // Clear the request, or the next flight would end at once.
    _stopPredeterminedFlight = false;
    // The ragdoll comes first, so that the velocities below go to a body that is no longer
    // kinematic.
    EnableRagdoll(true);
    _flying = true;
    _mainRigidBody->AddVelocity(endForce * endForceMultiplier);
    _mainRigidBody->SetAngularVelocity(endTorque);
}

void DedozIvozirFightAnimator::Rest()
{
    StopForwardFlight();
    // `EnableRagdoll(false)` would also switch the animator on again and pull him out of the pose
    // in which he landed.
    _mainRigidBody->SetKinematic(true);
}

void DedozIvozirFightAnimator::EnableRagdoll(bool isActive)
{
    if (_animator)
    {
        _animator->SetEnabled(!isActive);
    }
    _mainRigidBody->SetKinematic(!isActive);
}

void DedozIvozirFightAnimator::DeathAnimation()
{
    // Further calls do nothing until `SetAlive`, so the fall can't start twice.
    if (std::exchange(_dead, true))
    {
        return;
    }
    Trigger(INCAPACITATE);
    SetMoving(false);
    _mainRigidBody->SetKinematic(false);
    _topple = LocalRotateTo(*this, {-90, 0, 0}, 0.4);
}

void DedozIvozirFightAnimator::SetAlive()
{
    _dead = false;
    // Stop the fall first: a topple that is still running would tip him over again after the
    // teleport has set him upright.
    _topple.Kill();
    if (_animator)
    {
        // Clear what the animator hasn't used yet, so that an old blow or death can't start once
        // he stands again.
        for (const std::string_view trigger : {RIGHT_PUNCH, LEFT_PUNCH, FINAL_KICK, INCAPACITATE})
        {
            _animator->ResetTrigger(trigger);
        }
        _animator->SetFlag(DEAD, false);
    }
    ForgetReactions();
    Trigger(RESET);
    _mainRigidBody->SetKinematic(true);
    // Teleport him. If he were moved back to the start, he would touch everything on the road between.
    _mainRigidBody->Teleport({GetNode().Parent()->Position(), FromEuler(0, 0, 0)});
}
}
