#pragma once

#include "Legacy/Scripts/Units/Entity.h"

#include <string_view>

namespace Corvalenta
{
class Animator;
class NavigationAgent;
struct ClipEvent;
}

namespace Corvalenta::Legacy
{
// Someone who lives near the player: a companion, who stays close and fights enemies, or an enemy, who fights
// companions.
class NPC : public Entity
{
public:
    enum class Type
    {
        Companion,
        Enemy
    };

    using Companions = WithCompanions<NavigationAgent>;
    static constexpr float DefaultStoppingDistance = 100; // stands for the one of the unit

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;

    Type GetType() const { return _type; }

    void MoveToTarget(Vector3 target, bool run, float stoppingDistance);
    void Target(Entity& newTarget);
    // The blow itself: the animation tells when it falls.
    void Attack();
    void FaceTarget(Vector3 target);

    void TakeDamage(float amount, Node* attacker) override;
    // Its animation tells when the body goes.
    void Die() override;

    void AnimIdle();
    void AnimMove();
    void AnimRun();
    void AnimAttack();
    void AnimTakeDamage();
    void AnimDie();

protected:
    // Whether it attacks that one when it is near.
    virtual bool IsPrey(const Entity& entity) const;

private:
    Task<> LookForTargets(CancellationToken ct);
    Task<> Wander(CancellationToken ct);
    void CheckForTargets();
    void DecideWhatNext();
    void OnClipEvent(const ClipEvent& event);
    void Show(std::string_view flag, std::string_view trigger);
    // Where the player is; without one, where it is itself.
    Vector3 Home() const;
    Vector3 RandomPointNear(Vector3 middle, float radius) const;

    Type _type = Type::Companion;
    Ref<Animator> _animator;
    Ref<Animator> _generalAnimator; // of models that are animated by triggers
    float _defaultStoppingDistance = 2;
    float _maxDistanceFromPlayer = 6;
    float _harvestableDiscoverDistance = 8;
    float _attackDistance = 2;
    float _attackPower = 2;
    float _moveSpeed = 5;
    float _runSpeed = 10;
    bool _animTriggers = false;
    float _wanderRadius = 4;

    Ref<NavigationAgent> _agent;
    Ref<Entity> _target;
    Routine _wandering;
    bool _moving = false;
};
}
