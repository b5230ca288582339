/*
 * Moves the shots and sets off the bombs, and passes their damage to the monsters they reach. A
 * shot advances each frame until it touches a monster or its time runs out. A bomb waits for the
 * character's touch, runs its countdown, and then hurts the monsters around it. Both destroy their
 * own node when they are done.
 */
#include "Games/DivirazuDadevod/Scripts/Weapons/Weapons.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Games/DivirazuDadevod/Scripts/Character/SurvivorPlayerController.h"
#include "Games/DivirazuDadevod/Scripts/Enemies/SurvivorEnemy.h"
#include "Games/DivirazuDadevod/Scripts/Run/Layers.h"

#include <algorithm>

namespace Corvalenta::DivirazuDadevod
{
COMPONENT(SurvivorProjectile, Component, _speed, _damage, _impactForce, _secondsToLive, Optional(_hitEffect))

void SurvivorProjectile::Setup(float speed, float damage)
{
    _speed = speed;
    _damage = damage;
}

void SurvivorProjectile::OnUpdate()
{
    // The reach is the speed times the lifetime: with the defaults, 10 per second for 1 second.
    GetNode().SetPosition(GetNode().Position() + GetNode().Forward() * _speed * DeltaTime());
    _secondsToLive -= DeltaTime();
    if (_secondsToLive <= 0)
    {
        Destroy(GetNode());
    }
}

void SurvivorProjectile::OnTriggerEnter(Collider& other)
{
    if (auto* enemy = other.Get<SurvivorEnemy>())
    {
        const Vector3 place = GetNode().Position();
        enemy->TakeDamage(_damage, {.Point = place, .Force = _impactForce, .Radius = 1});
        if (_hitEffect)
        {
            // Created without a parent, so that the effect outlives the shot, which is destroyed
            // next.
            _hitEffect.Instantiate(nullptr, {place});
        }
        Destroy(GetNode());
    }
}

COMPONENT(SurvivorBomb, Component, _explosionTime, _damage, _impactForce, _radius, _countdown,
          Optional(_explosionEffect))

void SurvivorBomb::OnTriggerEnter(Collider& other)
{
    // The active countdown also marks a bomb that is already ticking. Touching it again must not
    // start a second explosion.
    if (other.Get<SurvivorPlayerController>() && !_countdown->IsSelfActive())
    {
        ExplodeWithDelay().Forget();
    }
}

Task<> SurvivorBomb::ExplodeWithDelay()
{
    _countdown->SetActive(true);
    co_await Delay(_explosionTime);
    Explode();
}

void SurvivorBomb::Explode()
{
    const Vector3 place = GetNode().Position();
    for (const QueryHit& hit : Physics::Current().OverlapSphere(place, _radius, {.Layers = 1u << Layer::Enemy}))
    {
        if (auto* enemy = hit.GetNode().Get<SurvivorEnemy>())
        {
            enemy->TakeDamage(DamageByDistance(hit.GetNode().Position()), {place, _impactForce, _radius});
        }
    }
    if (_explosionEffect)
    {
        _explosionEffect.Instantiate(nullptr, {place});
    }
    if (auto* director = FindInSceneRoots<CameraDirector>(Search::Active))
    {
        director->Shake(0.5f);
    }
    // Destroy the bomb last, because `DamageByDistance` reads its position.
    Destroy(GetNode());
}

// The damage falls off evenly with the distance. With the defaults, a monster 2 away takes 10 * (1
// - 2 / 5) = 6.
float SurvivorBomb::DamageByDistance(Vector3 targetPosition) const
{
    // At least 0: a monster may touch the blast only with its edge, and negative damage would heal it.
    return _damage * std::max(0.0f, 1 - glm::distance(GetNode().Position(), targetPosition) / _radius);
}
}
