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
// A creature that walks on the navigation surface and attacks. Derived classes decide where it goes and what it
// attacks.
class Unit : public Entity
{
public:
    enum class Type
    {
        Companion,
        Enemy
    };

    using Companions = WithCompanions<NavigationAgent>;
    static constexpr float DefaultStoppingDistance = 100; // means "use `_defaultStoppingDistance`"

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Type GetType() const { return _type; }

    virtual void MoveToTarget(Vector3 target, bool run, float stoppingDistance);
    // Deals the damage. Called when the attack animation reaches the blow.
    virtual void Attack() = 0;
    // Must be called in every frame: each call turns the unit a little further.
    void FaceTarget(Vector3 target);

    void TakeDamage(float amount, Node* attacker) override;
    // Starts the dying animation, which has an event that destroys the node.
    void Die() override;

    void AnimIdle(bool stopAttacking);
    void AnimMove();
    void AnimRun();
    void AnimAttack();
    void AnimTakeDamage();
    void AnimDie();

protected:
    static constexpr float WanderStoppingDistance = 0.5f;

    // True if the unit is alive and has reached the end of its path. With `isAtTarget` it may still be moving fast.
    // A living unit whose agent is disabled, because there are no ways yet, has arrived if `isAtTarget`.
    bool HasArrived(bool isAtTarget) const;
    // True if the unit has stopped but still plays its moving animation.
    bool HasJustStopped() const;
    // Allows the next attack animation, for models that are animated by triggers.
    void EndBlow();
    // The unit's own position if the scene has no player.
    Vector3 PlayerPosition() const;

    Type _type = Type::Companion;
    float _defaultStoppingDistance = 2;
    float _attackDistance = 2;
    float _attackPower = 2;
    float _wanderRadius = 4; // around the player
    Ref<NavigationAgent> _agent;
    bool _moving = false;

private:
    void OnClipEvent(const ClipEvent& event);
    void Show(std::string_view flag, std::string_view trigger);

    Ref<Animator> _animator;
    Ref<Animator> _generalAnimator; // for models that are animated by triggers
    float _moveSpeed = 5;
    float _runSpeed = 10;
    bool _animTriggers = false; // whether the model is animated by triggers instead of flags
};
}
