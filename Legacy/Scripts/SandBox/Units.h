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

// A unit that heads for the block that is the enemies' goal, and gnaws through what is in its way. Without a goal it
// wanders around the player.
class NPC final : public Unit
{
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    void CheckNextTask();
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
    std::vector<Ref<Block>> _blockTargets; // that have come into reach
    bool _busy = false;                    // attacking, or about to wander
};

// Flies straight ahead for a while, and hurts the first enemy that it touches. Then it goes back to its pool.
class Projectile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { SetDuration(_duration); }
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    void SetDamage(float damage) { _damage = damage; }
    // From now on.
    void SetDuration(float duration);

private:
    float _damage = 1;
    float _moveSpeed = 1;
    float _duration = 2;
    Template<Node> _hitEffect;
    double _endOfLife = 0;
};

// Shoots at the nearest enemy in range.
class Turret final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // Nothing while all its projectiles are in flight.
    void Shoot();

private:
    Task<> CheckForTargets();
    float DistanceTo(const NPC& unit) const;

    Template<Node> _projectile;
    float _attackPower = 1;
    float _attackDistance = 2;
    float _shootingInterval = 1;
    Ref<Node> _turret; // the head
    Ref<Node> _shootPoint;

    Ref<PrefabPool> _pool;
    Ref<NPC> _target;
    bool _checking = false;
    float _time = 0; // since the last shot
    TweenSlot _turnBack;
};
}
