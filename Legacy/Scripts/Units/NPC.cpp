#include "Legacy/Scripts/Units/NPC.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Legacy/Scripts/Player/PlayerController.h"

namespace Corvalenta::Legacy
{
COMPONENT(NPC, Entity, _type, _animator, _defaultStoppingDistance, _maxDistanceFromPlayer, _harvestableDiscoverDistance,
          _attackDistance, _attackPower, _moveSpeed, _runSpeed, _animTriggers, _wanderRadius,
          Optional(_generalAnimator))

namespace
{
constexpr double SecondsBetweenLooks = 1;
constexpr float NearTarget = 2;
constexpr float NearPlayer = 2;
constexpr float StandingSpeed = 0.3f;
constexpr float WalkingSpeed = 1;
constexpr float WanderStoppingDistance = 0.5f;
constexpr float TurnsPerSecond = 5;
}

void NPC::OnCreated()
{
    Entity::OnCreated();
    _agent = Get<NavigationAgent>();
    _animator->ClipEventMet.Subscribe(this, &NPC::OnClipEvent);
    if (_generalAnimator)
    {
        _generalAnimator->ClipEventMet.Subscribe(this, &NPC::OnClipEvent);
    }
}

void NPC::OnEnabled()
{
    StartRoutine([this](CancellationToken ct) { return LookForTargets(std::move(ct)); });
}

void NPC::OnClipEvent(const ClipEvent& event)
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

Vector3 NPC::Home() const
{
    const PlayerController* player = PlayerController::Instance();
    return player ? player->GetNode().Position() : GetNode().Position();
}

Vector3 NPC::RandomPointNear(Vector3 middle, float radius) const
{
    const Vector2 way = GetRandom().InCircle() * radius;
    return middle + Vector3(way.x, 0, way.y);
}

// ---- Targets ----

Task<> NPC::LookForTargets(CancellationToken ct)
{
    while (true)
    {
        co_await Delay(SecondsBetweenLooks);
        CheckForTargets();
    }
}

void NPC::CheckForTargets()
{
    if (_target || IsDead())
    {
        return;
    }
    const Vector3 eye = _type == Type::Companion ? Home() : GetNode().Position();
    for (const QueryHit& hit :
         Physics::Current().OverlapSphere(eye, _harvestableDiscoverDistance, {.IncludesTriggers = true}))
    {
        Entity* entity = hit.GetCollider().IsTrigger() ? hit.GetNode().Get<Entity>() : nullptr;
        if (entity && !entity->IsDead() && IsPrey(*entity))
        {
            Target(*entity);
            return;
        }
    }
}

bool NPC::IsPrey(const Entity& entity) const
{
    const auto* other = dynamic_cast<const NPC*>(&entity);
    return other && other->_type != _type;
}

void NPC::Target(Entity& newTarget)
{
    _target = newTarget;
    MoveToTarget(newTarget.GetNode().Position(), true, DefaultStoppingDistance);
}

void NPC::Attack()
{
    const auto isInReach = [this]
    { return glm::distance(_target->GetNode().Position(), GetNode().Position()) < _attackDistance; };
    if (_target && !_target->IsDead() && isInReach())
    {
        _target->TakeDamage(_attackPower, &GetNode());
        if (_generalAnimator)
        {
            _generalAnimator->SetFlag("Attacking", false);
        }
    }
    else
    {
        _target = nullptr;
        AnimIdle();
    }
    if (_target && _target->IsDead())
    {
        _target = nullptr;
    }
}

void NPC::TakeDamage(float amount, Node* attacker)
{
    if (!IsDead())
    {
        Entity::TakeDamage(amount, attacker);
        AnimTakeDamage();
    }
}

void NPC::Die()
{
    _agent->ClearPath();
    AnimDie();
}

// ---- Ways ----

void NPC::MoveToTarget(Vector3 target, bool run, float stoppingDistance)
{
    _wandering.Stop();
    _moving = true;
    _agent->SetStoppingDistance(stoppingDistance == DefaultStoppingDistance ? _defaultStoppingDistance
                                                                            : stoppingDistance);
    _agent->SetSpeed(run ? _runSpeed : _moveSpeed);
    _agent->SetDestination(target);
    if (run)
    {
        AnimRun();
    }
    else
    {
        AnimMove();
    }
}

void NPC::OnUpdate()
{
    if (IsDead() || _agent->IsPathPending() || _agent->RemainingDistance() > _agent->StoppingDistance())
    {
        return;
    }
    const bool isAtTarget = _target && glm::distance(_target->GetNode().Position(), GetNode().Position()) < NearTarget;
    if (!isAtTarget && _agent->HasPath() && glm::length(_agent->Velocity()) > WalkingSpeed)
    {
        return;
    }
    _agent->ClearPath();
    DecideWhatNext();
    if (!_wandering.IsRunning())
    {
        _wandering = StartRoutine([this](CancellationToken ct) { return Wander(std::move(ct)); });
    }
}

void NPC::DecideWhatNext()
{
    const Vector3 home = Home();
    if (_type == Type::Companion && glm::distance(home, GetNode().Position()) > _maxDistanceFromPlayer)
    {
        _target = nullptr;
        MoveToTarget(RandomPointNear(home, NearPlayer), false, DefaultStoppingDistance);
    }
    else if (_target)
    {
        AnimAttack();
        FaceTarget(_target->GetNode().Position());
    }
    else if (_moving && glm::length(_agent->Velocity()) < StandingSpeed)
    {
        _moving = false;
        AnimIdle();
    }
}

Task<> NPC::Wander(CancellationToken ct)
{
    co_await Delay(GetRandom().IntInclusive(1, 5));
    if (!_agent->HasPath() && !_target && !IsDead())
    {
        MoveToTarget(RandomPointNear(Home(), _wanderRadius), false, WanderStoppingDistance);
    }
}

void NPC::FaceTarget(Vector3 target)
{
    const Vector3 direction = WithY(target - GetNode().Position(), 0);
    if (direction != Vector3(0))
    {
        const float share = TurnsPerSecond * static_cast<float>(GetClock().Delta());
        GetNode().SetLocalRotation(Slerp(GetNode().LocalRotation(), LookRotation(direction), share));
    }
}

// ---- Animations ----

void NPC::AnimIdle()
{
    if (!_animTriggers)
    {
        _animator->SetFlag("moving", false);
        _animator->SetFlag("running", false);
        _animator->SetFlag("attacking", false);
        return;
    }
    _animator->SetTrigger("Idle A");
    if (_generalAnimator)
    {
        _generalAnimator->SetTrigger("Idle");
        _generalAnimator->SetFlag("Attacking", false);
    }
}

void NPC::AnimMove()
{
    Show("moving", "Walk");
}

void NPC::AnimRun()
{
    Show("running", "Run");
}

void NPC::Show(std::string_view flag, std::string_view trigger)
{
    if (_animTriggers)
    {
        _animator->SetTrigger(trigger);
    }
    else
    {
        _animator->SetFlag(flag, true);
    }
}

void NPC::AnimAttack()
{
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

void NPC::AnimTakeDamage()
{
    _animator->SetTrigger(_animTriggers ? "Bounce" : "Take Damage");
}

void NPC::AnimDie()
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
