#pragma once

#include "Engine/Content/Template.h"

namespace Corvalenta::DivirazuDadevod
{
// A shot: it flies straight on, through everything but monsters.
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

// Goes off a moment after the character has touched it, and hurts only monsters.
class SurvivorBomb final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Task<> ExplodeWithDelay();
    void Explode();
    float DamageByDistance(Vector3 targetPosition) const;

    float _explosionTime = 1.5f;
    float _damage = 10;
    float _impactForce = 100;
    float _radius = 5;
    Ref<Node> _countdown; // is shown, and ticks, until it goes off
    Template<Node> _explosionEffect;
};
}
