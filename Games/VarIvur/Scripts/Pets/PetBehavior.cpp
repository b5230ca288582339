/*
 * Runs an animal as one coroutine that keeps choosing between fighting, digging, and resting
 * followed by wandering, while the per-frame update only turns the body and moves the head's look
 * target. Both sides share `AttackTarget`, `_active` and `_idling`: a trigger contact sets the
 * target, and the coroutines notice it by polling. The loop itself deals no damage; it sets the
 * "Attacking" flag, and events of that animation call `Attack`. The loop starts only if a
 * `PetEngine` was found, and it stops choosing once `_active` is false.
 */
#include "Games/VarIvur/Scripts/Pets/PetBehavior.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Games/VarIvur/Scripts/Entities/Entity.h"
#include "Games/VarIvur/Scripts/Pets/PetEngine.h"

#include <functional>

namespace Corvalenta::VarIvur
{
namespace
{
constexpr float AttackRange = 2;
constexpr float CloseDistance = 0.5f; // distance at which the pet stops before a target or a place
constexpr double ApproachSeconds = 1; // seconds after which a pet looks again where its target is
constexpr double AttackSeconds = 2;   // seconds after which the distance to the target is checked again
constexpr int ShortestIdleSeconds = 1;
constexpr int LongestIdleSeconds = 5;
constexpr double LongestWanderSeconds = 4;
constexpr float CatchUpRadius = 1; // how far from the player a pet that catches up may choose its place
constexpr double SecondsBeforeHole = 0.7;
constexpr double SecondsAfterHole = 4;
constexpr float HoleDistance = 0.5f;
constexpr float TurnRate = 5;  // per second, as a share of the remaining angle
constexpr float FlashRate = 2; // a flash takes half a second
constexpr Color FlashColor{1, 0, 0, 1};
}

COMPONENT(PetBehavior, Component, MyTeam, _agent, _moveSpeed, _attackDamage, _defaultStoppingDistance, _followPlayer,
          _maxDistanceFromPlayer, _lookDistance, Optional(_lookTarget), Optional(AttackTarget), _holeDigChance,
          _wanderRadius, _animator, Optional(Mesh))

void PetBehavior::OnStart()
{
    _active = true;
    _engine = FindInScenes<PetEngine>(Search::Active);
    _originaPostion = GetNode().Position();
    if (Mesh)
    {
        for (Renderer* const part : Mesh->GetNode().GetAllBelow<Renderer>(Search::All))
        {
            // The color has to be stored before the first flash, because `ShowFlash` overwrites
            // the tint and needs the original to return to.
            _tintedParts.push_back({part, part->GetTint()});
        }
    }
    if (_engine)
    {
        _playerTransform = _engine->PlayerTransform;
        // Comes after `_originaPostion` and `_playerTransform` are set, because the loop reads
        // both when it chooses where to wander.
        BehaviorLoop(DestructionToken()).Forget();
    }
}

void PetBehavior::OnUpdate()
{
    if (_active && AttackTarget)
    {
        FaceTarget(AttackTarget->GetNode().Position());
    }
    LookAtLookTarget();
}

void PetBehavior::OnTriggerEnter(Collider& other)
{
    // A pet that already has a target ignores further contacts, so its first opponent stays until
    // `AttackTarget` is empty again.
    Entity* const entity = AttackTarget ? nullptr : other.Get<Entity>();
    if (entity && entity->Pet && entity->Pet->MyTeam != MyTeam)
    {
        AttackTarget = entity;
    }
}

void PetBehavior::Attack()
{
    // A blow that arrives after the target has gone does nothing.
    if (AttackTarget)
    {
        SnapFaceTarget(AttackTarget->GetNode().Position());
        AttackTarget->TakeDamage(_attackDamage, GetNode());
    }
}

// Only shows the hit: health does not change here, and the attacker does not become the target.
// The flash runs beside the behavior loop and does not hold it up.
void PetBehavior::TakeDamage(const Node& attacker)
{
    _animator->SetTrigger("Take Damage");
    SnapFaceTarget(attacker.Position());
    AnimateDamage(DestructionToken()).Forget();
}

void PetBehavior::Die()
{
    // The loops see this only at their next check, so a delay they are waiting in is not cut short
    // by it.
    _active = false;
    _animator->SetTrigger("Die");
    // The agent would pull the pet back to the ground during its last jump.
    _agent->SetEnabled(false);
}

void PetBehavior::MoveToTarget(Vector3 target, float stoppingDistance)
{
    _agent->SetStoppingDistance(stoppingDistance == DefaultDistance ? _defaultStoppingDistance : stoppingDistance);
    _agent->SetSpeed(_moveSpeed);
    _moveTarget = target;
    _agent->SetDestination(_moveTarget);
}

// Each pass awaits one whole activity and then chooses again, with a target coming first. Only
// `Idle` ends early when a target appears. A pet that has just begun to dig notices it after 0.7 +
// 4 = 4.7 seconds, and a wandering one after at most about 4.
Task<> PetBehavior::BehaviorLoop(CancellationToken ct)
{
    while (_active)
    {
        if (AttackTarget)
        {
            co_await AttackLoop(ct);
        }
        else if (GetRandom().Chance(_holeDigChance))
        {
            co_await DigHole(ct);
        }
        else
        {
            co_await Idle(ct);
            co_await Wander(ct);
        }
    }
}

Task<> PetBehavior::AttackLoop(CancellationToken ct)
{
    while (AttackTarget && _active)
    {
        // At a distance of 3 the pet walks and looks again a second later. At exactly 2 it already
        // stops and fights.
        if (DistanceTo(AttackTarget->GetNode()) > AttackRange)
        {
            // This is the target's position at this moment only, so a moving target is followed by
            // setting a new destination after each delay.
            MoveToTarget(AttackTarget->GetNode().Position(), CloseDistance);
            co_await Delay(ApproachSeconds);
            continue;
        }
        // Without this, the agent would keep walking to its last destination during the blows.
        _agent->ClearPath();
        LogInfo("Attacking! {}", AttackTarget->Describe());
        // Events of this animation call `Attack`.
        _animator->SetFlag("Attacking", true);
        // Ends early if the target disappears. Otherwise the loop measures the distance again
        // after two seconds, in case the target has moved away.
        co_await Race(Delay(AttackSeconds), std::bind_front(&PetBehavior::NoTarget, this));
    }
    // Reached both when the target has gone and when this pet has died, so the flag does not stay
    // set in either case.
    _animator->SetFlag("Attacking", false);
}

Task<> PetBehavior::Idle(CancellationToken ct)
{
    // `LookAtLookTarget` reads this every frame, so that the head follows the player only during a
    // rest.
    _idling = true;
    _animator->SetTrigger("Idle");
    // The first condition to complete ends the rest: a random whole number of seconds from 1 to 5
    // has passed, the player is too far away, or a target has appeared.
    co_await Race(std::bind_front(&PetBehavior::WaitForWhile, this), std::bind_front(&PetBehavior::PlayerTooFar, this),
                  std::bind_front(&PetBehavior::HasTarget, this));
    _idling = false;
}

Task<> PetBehavior::Wander(CancellationToken ct)
{
    _animator->SetTrigger("Move");
    MoveToTarget(ChooseDestination(), CloseDistance);
    // The time limit keeps the pet from waiting forever for a place that it cannot reach.
    co_await Race(std::bind_front(&PetBehavior::HasReachedDestination, this), Delay(LongestWanderSeconds));
}

// Pets of other teams stay around their starting place, whatever `_followPlayer` says. A following
// pet that is too far away uses a radius of 1 instead of the default 4. That lies within the
// default limit of 2, whereas a place 4 units away could leave the pet too far from the player
// again.
Vector3 PetBehavior::ChooseDestination() const
{
    const Vector3 way = GetRandom().InSphere();
    if (MyTeam == Team::Player && _followPlayer && _playerTransform)
    {
        return _playerTransform->Position() + way * (IsPlayerTooFar() ? CatchUpRadius : _wanderRadius);
    }
    return _originaPostion + way * _wanderRadius;
}

Task<> PetBehavior::DigHole(CancellationToken ct)
{
    _animator->SetTrigger("Dig");
    co_await Delay(SecondsBeforeHole);
    // If the pet has died meanwhile, it is jumping.
    if (_active && _engine)
    {
        _engine->AddHole({GetNode().Position() + GetNode().Forward() * HoleDistance, GetNode().Rotation()});
    }
    // Holds the behavior loop here, so that the pet does not walk off directly after digging.
    co_await Delay(SecondsAfterHole);
}

Task<> PetBehavior::AnimateDamage(CancellationToken ct)
{
    ShowFlash(0);
    // The timer advances before the color is set, so the last step draws a share of at least 1 and
    // the flash does not stop short of the original color.
    for (float timer = 0; timer < 1;)
    {
        co_await NextFrame();
        timer += FlashRate * DeltaTime();
        ShowFlash(timer);
    }
}

void PetBehavior::ShowFlash(float share)
{
    for (const auto& [part, originalColor] : _tintedParts)
    {
        part->SetTint(Lerp(FlashColor, originalColor, share));
    }
}

Task<> PetBehavior::HasReachedDestination(CancellationToken ct)
{
    co_await NextFrame();
    co_await WaitUntil([this] { return _agent->RemainingDistance() <= _agent->StoppingDistance(); });
}

Task<> PetBehavior::PlayerTooFar(CancellationToken ct)
{
    co_await NextFrame();
    co_await WaitUntil([this] { return IsPlayerTooFar(); });
}

Task<> PetBehavior::HasTarget(CancellationToken ct)
{
    co_await NextFrame();
    co_await WaitUntil([this] { return static_cast<bool>(AttackTarget); });
    LogInfo("Has target {}", AttackTarget->Describe());
}

Task<> PetBehavior::NoTarget(CancellationToken ct)
{
    co_await NextFrame();
    co_await WaitUntil([this] { return !AttackTarget; });
}

Task<> PetBehavior::WaitForWhile(CancellationToken ct)
{
    co_await Delay(GetRandom().IntInclusive(ShortestIdleSeconds, LongestIdleSeconds));
}

float PetBehavior::DistanceTo(const Node& other) const
{
    return glm::distance(GetNode().Position(), other.Position());
}

bool PetBehavior::IsPlayerTooFar() const
{
    // False without a player node or for a pet that does not follow. `PlayerTooFar` then keeps
    // waiting, and the other conditions have to end the rest.
    return _followPlayer && _playerTransform && DistanceTo(*_playerTransform) > _maxDistanceFromPlayer;
}

Quaternion PetBehavior::RotationTowards(Vector3 point) const
{
    // With the height set to 0, the direction lies flat, so a target above or below turns the pet
    // sideways but does not tilt it.
    return LookRotation(WithY(Normalized(point - GetNode().Position()), 0));
}

void PetBehavior::FaceTarget(Vector3 point)
{
    // Covers a share of the remaining angle in each frame. A frame of 0.02 seconds gives 0.02 * 5
    // = 0.1, a tenth, so the turn starts fast and slows down near its end.
    GetNode().SetLocalRotation(Slerp(GetNode().LocalRotation(), RotationTowards(point), DeltaTime() * TurnRate));
}

void PetBehavior::SnapFaceTarget(Vector3 point)
{
    GetNode().SetLocalRotation(RotationTowards(point));
}

void PetBehavior::LookAtLookTarget()
{
    if (!_lookTarget)
    {
        return;
    }
    if (_idling && _playerTransform && DistanceTo(*_playerTransform) < _lookDistance)
    {
        _lookTarget->SetPosition(_playerTransform->Position());
    }
    else
    {
        // The origin of the parent node is the neutral place, so the head stops following the
        // player.
        _lookTarget->SetLocalPosition(Vector3(0));
    }
}
}
