#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"

#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
class SurvivorEngine;

// An explosion that throws bodies about.
struct Blast
{
    Vector3 Point{0};
    float Force = 0;
    float Radius = 1;
};

// A monster. It walks towards the character, climbs over what is in its way, and hurts him each time it begins to touch
// him.
class SurvivorEnemy final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnContactBegin(const Contact& contact) override;

    // Multiplies the monster's own values by these factors. A faster monster is also redder. Must not be called after
    // `Setup`.
    void Strengthen(float health, float speed, float damage);
    // Sends the monster on its way. Before this call it stands still.
    void Setup(SurvivorEngine& engine);
    // A monster that this kills drops a crystal, and its body shrinks away after a while.
    void TakeDamage(float damage, const Blast& blast);
    // Kills the monster at once. It drops nothing, and its body stays until there are many newer ones or the next
    // attempt begins. False if it was dead already.
    bool GetRunOver(const Blast& blast);

    float Health() const { return _health; }
    bool IsDead() const { return _dead; }

private:
    Task<> MainLoop();
    Task<> Climb(Vector3 targetPoint);
    Task<> Die(Blast blast);
    void FallOver(const Blast& blast);
    void DropPickup();
    void HoldWeapon(bool isHeld);
    void FlashWhite();
    void SetDeadColor();

    float _health = 10;
    float _damage = 1;
    float _speed = 1;
    float _moveAnimationSpeed = 1;
    float _climbAnimationSpeed = 0.5f;
    // The monster stops at this distance from the character. Must be less than their radii together, or they never
    // touch.
    float _attackDistance = 0.5f;
    float _recoilSpeed = 0; // speed with which it bounces off the character, so that it can hurt him again
    Ref<Animator> _animator;
    Ref<Body> _rigidbody;
    std::string _weaponAnimationName; // the animator's flag for a held weapon; empty if the monster has none
    Color _deadColor{0.5f, 0.5f, 0.5f};
    Ref<Node> _bleedEffect;
    Template<Node> _deathEffect;
    float _bodyClearDelay = 5; // seconds until the body shrinks away
    float _pickupValue = 1;

    Ref<SurvivorEngine> _engine;
    std::vector<std::pair<Ref<Renderer>, Color>> _originalColors; // of all its solid renderers
    bool _dead = false;
};

// A crystal, which gives experience. It can't be collected before it has landed.
class DivirazuDadevodPickup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void ReadyForPickup() { _triggerCollider->SetEnabled(true); }
    // Switches off the crystal's colliders and its physics, so that the collector can move it.
    void Pickup();

    // Not used yet: each crystal gives 1 experience.
    float Value = 1;

private:
    Ref<Collider> _triggerCollider;
    Ref<Collider> _collider;
    Ref<Body> _rigidbody;
};
}
