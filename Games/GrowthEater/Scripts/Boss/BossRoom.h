#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta::GrowthEater
{
// The boss in the arena.
class BossVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector3 TargetPoint() const { return _targetPoint->Position(); }
    void TakeDamageAnimation();
    // True for the first call only. After that the boss does not react to hits.
    bool DieAnimation();

private:
    Ref<Node> _targetPoint;
    Ref<Animator> _animator;
    std::string _takeDamageTriggerName = "Take Damage";
    std::string _dieTriggerName = "Die";

    bool _dead = false;
};

// The arena of the boss fight, with its own ground and light. It also animates the boss's jump at the eater.
class BossRoom final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Template<Node> TrailPrefab;
    Template<Node> HitEffect;
    Ref<Node> BossParent;
    // Raised when the boss has landed on the eater.
    Event<> GroundSlam;

    void AttackPlayerAnimation() { _animator->SetTrigger("Attack"); }

private:
    Ref<Animator> _animator;
    Template<Node> _slamEffect;
};
}
