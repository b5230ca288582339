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

// What throws a body about.
struct Blast
{
    Vector3 Point{0};
    float Force = 0;
    float Radius = 1;
};

// A monster: it walks at the character, climbs what is in its way, and hurts him with every new contact.
class SurvivorEnemy final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnContactBegin(const Contact& contact) override;

    // Multiplies the monster's own values. The faster it is, the redder it gets. Only before `Setup`.
    void Strengthen(float health, float speed, float damage);
    // It stands still until then.
    void Setup(SurvivorEngine& engine);
    // If that kills it, it drops a crystal, and its body shrinks away after a while.
    void TakeDamage(float damage, const Blast& blast);
    // Dies at once and drops nothing; its body stays. False if it was dead already.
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
    float _attackDistance = 0.5f; // less than its radius and the character's together, or it never hurts
    float _recoilSpeed = 0;       // with which it bounces off him, and so can hurt him again
    Ref<Animator> _animator;
    Ref<Body> _rigidbody;
    std::string _weaponAnimationName;
    Color _deadColor{0.5f, 0.5f, 0.5f};
    Ref<Node> _bleedEffect;
    Template<Node> _deathEffect;
    float _bodyClearDelay = 5;
    float _pickupValue = 1;

    Ref<SurvivorEngine> _engine;
    std::vector<std::pair<Ref<Renderer>, Color>> _originalColors; // of all its solids
    bool _dead = false;
};

// A crystal of experience. It cannot be collected before it has landed.
class DivirazuDadevodPickup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void ReadyForPickup() { _triggerCollider->SetEnabled(true); }
    // From now on its collector moves it.
    void Pickup();

    float Value = 1;

private:
    Ref<Collider> _triggerCollider;
    Ref<Collider> _collider;
    Ref<Body> _rigidbody;
};
}
