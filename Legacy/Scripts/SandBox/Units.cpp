/*
 * Controls the enemies, the turrets and the shots between them. An enemy heads for its goal block,
 * and when blocks come within reach and no complete path leads to the goal, it attacks the nearest
 * of them. Each blow ends with a new choice in `AttackNearestTarget`. A turret searches for
 * enemies in a task that repeats while it has no target, then aims in every update and takes its
 * shots from a pool. A shot deals the damage that the turret has given it and deactivates itself,
 * which frees it for another use.
 */
#include "Legacy/Scripts/SandBox/Units.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Pools/PrefabPool.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::SandBox
{
REGISTER(NPC)
COMPONENT(Projectile, Component, _damage, _moveSpeed, _duration, _hitEffect)
COMPONENT(Turret, Component, _projectile, _attackPower, _attackDistance, _shootingInterval, _turret, _shootPoint)

namespace
{
// When a turret finds a target, this share of its shooting interval counts as over already.
constexpr float HeadStart = 0.7f;
// The sizes of the pool that all turrets with the same projectile share.
constexpr int ProjectilesAtStart = 20;
constexpr int MostProjectiles = 200;

NPC* EnemyOn(const Node& node)
{
    NPC* unit = node.Get<NPC>();
    return unit && unit->GetType() == Unit::Type::Enemy ? unit : nullptr;
}
}

// ---- Units ----

void NPC::OnStart()
{
    const auto& blocks = GridManager::Instance()->Blocks();
    // Entries without a block are skipped. The goal is looked up only here, so a goal block that
    // is added later is not noticed.
    const auto goal = std::ranges::find_if(blocks, [](const Ref<Block>& block) { return block && block->EnemyGoal; });
    _goal = goal != blocks.end() ? *goal : nullptr;
    CheckNextTask();
}

// Also false if there is no block, so callers can dereference the block after a true result.
bool NPC::IsNearer(const Ref<Block>& block, float distance) const
{
    return block && glm::distance(block->GetNode().Position(), GetNode().Position()) < distance;
}

void NPC::OnUpdate()
{
    if (!HasArrived(IsNearer(_target, _defaultStoppingDistance)))
    {
        // The agent of a unit that has waited before a wall goes on by itself when the wall is gone.
        if (!_moving && _agent->HasPath())
        {
            CheckNextTask();
        }
        return;
    }
    if (IsNearer(_target, _attackDistance))
    {
        AnimAttack();
        FaceTarget(_target->GetNode().Position());
    }
    else if (!_busy && HasJustStopped())
    {
        AnimIdle(/*stopAttacking=*/false);
        _moving = false;
    }
    else if (!_goal && !std::exchange(_busy, true))
    {
        // The condition has set `_busy` already, which keeps further updates from starting a
        // second wait. `Wander` clears it at its end.
        Wander().Forget();
    }
}

void NPC::OnTriggerEnter(Collider& other)
{
    const Ref<Block> block = other.Get<Block>();
    // `IsNearer` has to come before the other checks of the block, because it rules out colliders
    // that belong to no block.
    if (IsDead() || !IsNearer(block, _attackDistance) || block->Indestructible || Utils::Contains(_blockTargets, block))
    {
        return;
    }
    _blockTargets.push_back(block);
    // A unit that is waiting to wander only remembers the block.
    if (!_busy)
    {
        AttackNearestTarget();
    }
}

void NPC::CheckNextTask()
{
    if (_goal)
    {
        SetAndMoveToTarget(*_goal);
    }
}

bool NPC::CanReachPosition(Vector3 position) const
{
    return HasCompletePath(GetNode().Position(), position);
}

void NPC::SetAndMoveToTarget(Block& newTarget)
{
    _target = newTarget;
    MoveToTarget(newTarget.GetNode().Position(), /*run=*/true, DefaultStoppingDistance);
}

void NPC::MoveToTarget(Vector3 target, bool run, float stoppingDistance)
{
    // Setting off ends the state of waiting. A `Wander` that is still in its delay then finds a
    // path or a target and chooses no other way.
    _busy = false;
    Unit::MoveToTarget(target, run, stoppingDistance);
}

void NPC::AttackNearestTarget()
{
    if (_goal && CanReachPosition(_goal->GetNode().Position()))
    {
        CheckNextTask();
        return;
    }
    // No complete path leads to the goal, so the old path is dropped before a block is chosen.
    _agent->ClearPath();
    // The margin of 0.1 keeps a block that `OnTriggerEnter` has accepted from being lost through a
    // small movement. With an attack distance of 1, a block at 1.05 stays and one at 1.15 goes.
    // This also removes destroyed blocks, which the sorting below could not dereference.
    std::erase_if(_blockTargets, [this](const Ref<Block>& block)
                  { return !IsNearer(block, _attackDistance + 0.1f) || block->IsDead(); });
    if (_blockTargets.empty())
    {
        LogInfo("No targets to attack");
        _busy = false;
        // Sets off for the goal although no complete path was found, as nothing within reach is
        // left to attack.
        CheckNextTask();
        return;
    }
    std::ranges::stable_sort(_blockTargets, {}, [this](const Ref<Block>& block)
                             { return glm::distance(block->GetNode().Position(), GetNode().Position()); });
    SetAndMoveToTarget(*_blockTargets.front());
    FaceTarget(_target->GetNode().Position());
    AnimAttack();
}

void NPC::Attack()
{
    if (IsNearer(_target, _attackDistance) && !_target->IsDead())
    {
        _target->TakeDamage(_attackPower, &GetNode(), /*collect=*/false);
        EndBlow();
    }
    else
    {
        _target = nullptr;
        AnimIdle(/*stopAttacking=*/true);
    }
    // The blow may have destroyed the block, so the reference is checked again before it is used.
    if (_target && _target->IsDead())
    {
        _target = nullptr;
    }
    // Chooses anew after every blow, because a destroyed block may have opened the way to the
    // goal.
    AttackNearestTarget();
}

Task<> NPC::Wander()
{
    co_await Delay(GetRandom().IntInclusive(1, 5));
    // Up to 5 seconds have passed, in which the unit may have found a path or a target, or died.
    if (!_agent->HasPath() && !_target && !IsDead())
    {
        MoveToTarget(PlayerPosition() + GetRandom().InSphere() * _wanderRadius, /*run=*/false, WanderStoppingDistance);
    }
    _busy = false;
}

// ---- Projectiles ----

void Projectile::SetDuration(float duration)
{
    // `OnEnabled` calls this, so a shot that is used again gets its full duration.
    _endOfLife = GetClock().Now() + duration;
}

void Projectile::OnUpdate()
{
    // Speed times duration limits the range: the default values 1 and 2 give 2 units, just the
    // default `_attackDistance` of a turret. A turret with a longer reach needs faster or
    // longer-lived shots.
    GetNode().SetPosition(GetNode().Position() + GetNode().Forward() * _moveSpeed * DeltaTime());
    if (GetClock().Now() > _endOfLife)
    {
        GetNode().SetActive(false);
    }
}

void Projectile::OnTriggerEnter(Collider& other)
{
    if (NPC* enemy = EnemyOn(other.GetNode()))
    {
        constexpr Node* attacker = nullptr; // no unit stands behind a shot
        enemy->TakeDamage(_damage, attacker);
        _hitEffect.Instantiate(nullptr, {GetNode().Position()});
        GetNode().SetActive(false);
    }
}

// ---- Turrets ----

void Turret::OnStart()
{
    // With an interval of 1 second, the first shot follows 0.3 seconds after the turret begins to
    // aim.
    _time = HeadStart * _shootingInterval;
    _pool = PrefabPool::GetPool(_projectile, ProjectilesAtStart, MostProjectiles);
}

float Turret::DistanceTo(const NPC& unit) const
{
    return glm::distance(unit.GetNode().Position(), GetNode().Position());
}

void Turret::OnUpdate()
{
    if (!_target)
    {
        if (!_checking)
        {
            CheckForTargets().Forget();
        }
    }
    else if (_target->IsDead() || DistanceTo(*_target) > _attackDistance)
    {
        _target = nullptr;
        _time = HeadStart * _shootingInterval;
        _turnBack = RotateTo(*_turret, Vector3(0), 1);
    }
    else
    {
        // A turn back to the resting position may still be running and would work against the
        // rotation set below.
        _turnBack.Kill();
        _turret->SetRotation(LookRotation(_target->GetNode().Position() - _turret->Position()));
        _time += DeltaTime();
        if (_time >= _shootingInterval)
        {
            // Drops any surplus, so a long frame is not followed by extra shots.
            _time = 0;
            Shoot();
        }
    }
}

Task<> Turret::CheckForTargets()
{
    // Stays set through both delays, so `OnUpdate` starts a search about twice a second at most,
    // and not in every update.
    _checking = true;
    co_await Delay(0.1);
    for (const QueryHit& hit :
         Physics::Current().OverlapSphere(GetNode().Position(), _attackDistance, {.IncludesTriggers = true}))
    {
        NPC* enemy = EnemyOn(hit.GetNode());
        if (!_target && enemy && !enemy->IsDead()) // hits are sorted by distance
        {
            _target = enemy;
        }
    }
    co_await Delay(0.4);
    _checking = false;
}

void Turret::Shoot()
{
    if (Node* shot = _pool->Get())
    {
        // A shot from the pool may still lie where its last flight ended, so it has to be placed
        // each time.
        shot->Get<Body>()->Teleport(_shootPoint->WorldPose());
        // Set for every shot, because turrets of different power can share a pool.
        shot->Get<Projectile>()->SetDamage(_attackPower);
    }
}
}
