/*
 * Moves a creature by giving its `NavigationAgent` a destination, a speed and a stopping distance,
 * and shows what it does through flags or triggers, depending on `_animTriggers`. The clips answer
 * through events: `OnClipEvent` turns "Attack" into the blow and "Destroy" into the removal of the
 * node, so damage and the end of a dead unit are timed by the animation. Each order to move sets
 * `_moving`, which stays true until a derived class clears it.
 */
#include "Legacy/Scripts/Units/Unit.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Motions.h"

namespace Corvalenta::Legacy
{
// Only `_generalAnimator` may be absent, so it is checked before each use, while `_animator` is
// used unchecked.
DERIVED_FIELDS(Unit, Entity, _type, _animator, _defaultStoppingDistance, _attackDistance, _attackPower, _moveSpeed,
               _runSpeed, _animTriggers, _wanderRadius, Optional(_generalAnimator))

namespace
{
// In units per second.
constexpr float StandingSpeed = 0.316f; // a slower unit counts as standing
constexpr float WalkingSpeed = 1;       // a faster unit is still on its way
}

void Unit::OnCreated()
{
    Entity::OnCreated();
    _agent = Get<NavigationAgent>();
    _animator->ClipEventMet.Subscribe(this, &Unit::OnClipEvent);
    if (_generalAnimator)
    {
        _generalAnimator->ClipEventMet.Subscribe(this, &Unit::OnClipEvent);
    }
}

void Unit::OnClipEvent(const ClipEvent& event)
{
    if (event.Name == "Attack")
    {
        Attack();
    }
    else if (event.Name == "Destroy")
    {
        Destroy(GetNode());
    }
}

void Unit::TakeDamage(float amount, Node* attacker)
{
    // A dead unit takes no more damage, so later blows cannot start the damage animation during
    // the dying one.
    if (!IsDead())
    {
        Entity::TakeDamage(amount, attacker);
        AnimTakeDamage();
    }
}

void Unit::Die()
{
    // Without this, the agent would go on carrying the dying unit along its path.
    _agent->ClearPath();
    AnimDie();
}

// ---- Ways ----

Vector3 Unit::PlayerPosition() const
{
    const PlayerController* player = PlayerController::Instance();
    return player ? player->GetNode().Position() : GetNode().Position();
}

void Unit::MoveToTarget(Vector3 target, bool run, float stoppingDistance)
{
    _moving = true;
    // The constant is compared exactly, so a real stopping distance of 100 cannot be asked for.
    _agent->SetStoppingDistance(stoppingDistance == DefaultStoppingDistance ? _defaultStoppingDistance
                                                                            : stoppingDistance);
    _agent->SetSpeed(run ? _runSpeed : _moveSpeed);
    _agent->SetDestination(target);
    run ? AnimRun() : AnimMove();
}

bool Unit::HasArrived(bool isAtTarget) const
{
    if (!IsDead() && !_agent->IsEnabled())
    {
        return isAtTarget; // a unit on new land waits there until ways are built, but defends itself
    }
    if (IsDead() || _agent->IsPathPending() || _agent->RemainingDistance() > _agent->StoppingDistance())
    {
        return false;
    }
    // Within the stopping distance, a unit with a path that still moves at 4 has arrived only if
    // `isAtTarget`; at 0.8 it has arrived either way.
    return isAtTarget || !_agent->HasPath() || glm::length(_agent->Velocity()) <= WalkingSpeed;
}

bool Unit::HasJustStopped() const
{
    return _moving && glm::length(_agent->Velocity()) < StandingSpeed;
}

void Unit::FaceTarget(Vector3 target)
{
    Motions::TurnTowards(GetNode(), target - GetNode().Position());
}

// ---- Animations ----

void Unit::AnimIdle(bool stopAttacking)
{
    if (!_animTriggers)
    {
        // Flags last until they are cleared, so both ways of moving are ended here. A model with
        // triggers needs just the one for idling.
        _animator->SetFlag("moving", false);
        _animator->SetFlag("running", false);
        if (stopAttacking)
        {
            _animator->SetFlag("attacking", false);
        }
        return;
    }
    _animator->SetTrigger("Idle A");
    if (_generalAnimator)
    {
        _generalAnimator->SetTrigger("Idle");
    }
    if (stopAttacking)
    {
        EndBlow();
    }
}

void Unit::AnimMove()
{
    Show("moving", "Walk");
}

void Unit::AnimRun()
{
    Show("running", "Run");
}

void Unit::Show(std::string_view flag, std::string_view trigger)
{
    _animTriggers ? _animator->SetTrigger(trigger) : _animator->SetFlag(flag, true);
}

void Unit::AnimAttack()
{
    // While "Attacking" is set, a blow is under way and a new request is dropped. `EndBlow`, also
    // reached through `AnimIdle(true)`, opens the way for the next one.
    if (_generalAnimator && _generalAnimator->GetValue("Attacking") != 0)
    {
        return;
    }
    if (!_animTriggers)
    {
        _animator->SetFlag("attacking", true);
    }
    else if (_generalAnimator)
    {
        _generalAnimator->SetTrigger("Attack");
        _generalAnimator->SetFlag("Attacking", true);
    }
}

void Unit::EndBlow()
{
    if (_generalAnimator)
    {
        _generalAnimator->SetFlag("Attacking", false);
    }
}

void Unit::AnimTakeDamage()
{
    // A hit is a single event, so models animated by flags get a trigger here too.
    _animator->SetTrigger(_animTriggers ? "Bounce" : "Take Damage");
}

void Unit::AnimDie()
{
    if (!_animTriggers)
    {
        _animator->SetTrigger("Die");
    }
    else if (_generalAnimator)
    {
        _generalAnimator->SetTrigger("Die");
    }
}
}
