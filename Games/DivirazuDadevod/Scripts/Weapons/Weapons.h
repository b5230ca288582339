#pragma once

#include "Engine/Content/Template.h"

namespace Corvalenta::DivirazuDadevod
{
// A shot of the blaster. It flies straight ahead, through everything but monsters.
class SurvivorProjectile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    void Setup(float speed, float damage);

private:
    float _speed = 10;
    float _damage = 1;
    float _impactForce = 100;
    float _secondsToLive = 1;
    Template<Node> _hitEffect;
};

// A bomb that explodes a moment after the character has touched it. It hurts only monsters.
class SurvivorBomb final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Task<> ExplodeWithDelay();
    void Explode();
    float DamageByDistance(Vector3 targetPosition) const;

    float _explosionTime = 1.5f; // seconds
    float _damage = 10;          // in the middle; nothing is left of it at `_radius`
    float _impactForce = 100;
    float _radius = 5;
    // Inactive until the character touches the bomb; then seen and heard ticking until it explodes.
    Ref<Node> _countdown;
    Template<Node> _explosionEffect;
};
}
