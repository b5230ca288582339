#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Units/Unit.h"

#include <vector>

namespace Corvalenta
{
class Collider;
}

namespace Corvalenta::Legacy
{
class PrefabPool;
}

namespace Corvalenta::Legacy::SandBox
{
class Block;

// An enemy that walks to the block marked as `EnemyGoal`, and destroys the blocks in its way. Without such a block it
// wanders around the player.
class NPC final : public Unit
{
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    // Sets off for the goal, if there is one.
    void CheckNextTask();
    // If a way leads to the goal, sets off for that instead.
    void AttackNearestTarget();
    bool CanReachPosition(Vector3 position) const;
    void SetAndMoveToTarget(Block& newTarget);
    void MoveToTarget(Vector3 target, bool run, float stoppingDistance) override;
    void Attack() override;

private:
    Task<> Wander();
    bool IsNearer(const Ref<Block>& block, float distance) const;

    Ref<Block> _goal;
    Ref<Block> _target;
    std::vector<Ref<Block>> _blockTargets; // blocks that have come within reach
    bool _busy = false;                    // true while the unit waits before it wanders
};

// A shot that flies straight ahead for `_duration` seconds, damages the first enemy that it touches, and then returns
// to its `PrefabPool`.
class Projectile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { SetDuration(_duration); }
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    void SetDamage(float damage) { _damage = damage; }
    // Counts from now on.
    void SetDuration(float duration);

private:
    float _damage = 1;
    float _moveSpeed = 1;
    float _duration = 2;
    Template<Node> _hitEffect;
    double _endOfLife = 0;
};

// Chooses the nearest enemy in range, and shoots at it until it is dead or out of range.
class Turret final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Does nothing if no projectile of the pool is free.
    void Shoot();

private:
    Task<> CheckForTargets();
    float DistanceTo(const NPC& unit) const;

    Template<Node> _projectile;
    float _attackPower = 1;
    float _attackDistance = 2;
    float _shootingInterval = 1; // seconds
    Ref<Node> _turret;           // the part that turns towards the target
    Ref<Node> _shootPoint;

    Ref<PrefabPool> _pool;
    Ref<NPC> _target;
    bool _checking = false;
    float _time = 0; // counts up to `_shootingInterval` while there is a target
    TweenSlot _turnBack;
};
}
