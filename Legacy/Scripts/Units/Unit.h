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
// Someone who walks over the navigation surface and strikes blows. Where to, and at what, is left to its class.
class Unit : public Entity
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

    Type GetType() const { return _type; }

    virtual void MoveToTarget(Vector3 target, bool run, float stoppingDistance);
    // The blow itself: the animation tells when it falls.
    virtual void Attack() = 0;
    // A little more in each frame.
    void FaceTarget(Vector3 target);

    void TakeDamage(float amount, Node* attacker) override;
    // Its animation tells when the body goes.
    void Die() override;

    void AnimIdle(bool stopAttacking);
    void AnimMove();
    void AnimRun();
    void AnimAttack();
    void AnimTakeDamage();
    void AnimDie();

protected:
    static constexpr float WanderStoppingDistance = 0.5f;

    // It is alive and at the end of its way. One that is at its target need not have slowed down.
    bool HasArrived(bool isAtTarget) const;
    // It stands, but is still shown moving.
    bool HasJustStopped() const;
    // Lets a model that is animated by triggers strike again.
    void EndBlow();
    // Without a player, where it is itself.
    Vector3 PlayerPosition() const;

    Type _type = Type::Companion;
    float _defaultStoppingDistance = 2;
    float _attackDistance = 2;
    float _attackPower = 2;
    float _wanderRadius = 4;
    Ref<NavigationAgent> _agent;
    bool _moving = false;

private:
    void OnClipEvent(const ClipEvent& event);
    void Show(std::string_view flag, std::string_view trigger);

    Ref<Animator> _animator;
    Ref<Animator> _generalAnimator; // of models that are animated by triggers
    float _moveSpeed = 5;
    float _runSpeed = 10;
    bool _animTriggers = false;
};
}
