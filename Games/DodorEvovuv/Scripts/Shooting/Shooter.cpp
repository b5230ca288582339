/*
 * Moves pellets and fires them. While active, a shooter adds up frame time, and once its interval
 * is reached it takes a pellet from the pool, places it at its own position and gives it the
 * present damage, color, lifetime and callbacks. From then on the pellet flies by itself until it
 * meets a block or its time is up, and goes back to the pool. `Setup` must come first, as `Shoot`
 * does nothing without a pool.
 */
#include "Games/DodorEvovuv/Scripts/Shooting/Shooter.h"

#include "Engine/Drawing/WorldShape.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/IsolatedLayer.h"
#include "Engine/Time/Clock.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr int PoolStartSize = 200;
}

COMPONENT(Projectile, Component, damage, moveSpeed, hitEffect, spriteRend, color, _duration)

void Projectile::SetColor(Color tint)
{
    spriteRend->SetTint(tint);
    color = tint;
}

void Projectile::SetDuration(float seconds)
{
    // Kept because `OnEnabled` starts from `_duration`. The pellet is already active when the
    // shooter calls this, so its running end must be moved as well.
    _duration = seconds;
    UpdateEndOfLife(seconds);
}

void Projectile::UpdateEndOfLife(float duration)
{
    // A moment on the clock, not a countdown: set at 10 with a duration of 2, the pellet is
    // released in the first update after 12.
    _endOfLife = GetClock().Now() + duration;
}

void Projectile::OnUpdate()
{
    Node& node = GetNode();
    node.SetPosition(node.Position() + node.Forward() * (moveSpeed * DeltaTime()));
    if (GetClock().Now() > _endOfLife)
    {
        Release();
    }
}

void Projectile::OnTriggerEnter(Collider& other)
{
    auto* const block = other.Get<Block>();
    if (!block)
    {
        return;
    }
    // An immune block takes no damage, but it still stops the pellet: sparks and release follow
    // either way.
    if (!block->immuneToProjectiles)
    {
        if (const auto fallen = block->TakeDamage(damage); fallen && _callbacks)
        {
            _callbacks->OnKilledBlock(*fallen);
        }
    }
    // Created without a parent, so that the sparks do not vanish with the pellet when the pool
    // hides it.
    ParticleEmitter& sparks = hitEffect.Instantiate(nullptr, {GetNode().Position()});
    sparks.SetColor(color);
    sparks.Play();
    Release();
}

void Projectile::Release()
{
    if (auto* const pooled = Get<PrefabPoolReference>())
    {
        pooled->ReleaseToPool();
    }
}

COMPONENT(Shooter, Component, _projectilePrefab, _shootingInterval, _projectileLifetime)

void Shooter::Setup(PrefabPoolProvider& prefabPoolProvider, const Stream<int>& projectileDamage,
                    const Stream<float>& shootingInterval, Ref<IProjectileShotCallbacks> projectileShotCallbacks,
                    Ref<IProjectileHitCallbacks> projectileHitCallbacks)
{
    _projectilePool = prefabPoolProvider.GetPool(_projectilePrefab, PoolStartSize);
    projectileDamage.Subscribe(this, [this](int damage) { _projectileDamage = damage; });
    shootingInterval.Subscribe(this, [this](float seconds) { _shootingInterval = seconds; });
    _projectileShotCallbacks = std::move(projectileShotCallbacks);
    _projectileHitCallbacks = std::move(projectileHitCallbacks);
}

void Shooter::OnUpdate()
{
    if (!_active)
    {
        return;
    }
    GetNode().SetRotation(Pose{}.Rotation);
    _time += DeltaTime();
    // A high fire rate leaves no interval at all. While time stands still, pellets would then pile up in one place.
    if (_time >= _shootingInterval && DeltaTime() > 0)
    {
        // Time beyond the interval is dropped. With an interval of 0.1 and frames of 0.03, shots
        // come every 0.12 seconds.
        _time = 0;
        Shoot();
    }
}

void Shooter::Shoot()
{
    if (!_projectilePool)
    {
        return;
    }
    Projectile& projectile = *_projectilePool->Get().Get<Projectile>();
    // The pellet becomes active at the pool's origin. Teleporting keeps it from touching anything on the way from
    // there.
    projectile.Get<Body>()->Teleport(Pose{GetNode().Position()});
    // The copy still carries its template's values, so they are set for each shot. Later changes
    // to the shooter do not reach pellets in flight.
    projectile.damage = _projectileDamage;
    projectile.SetColor(_color);
    projectile.SetDuration(_projectileLifetime);
    projectile.Setup(_projectileHitCallbacks);
    if (_projectileShotCallbacks)
    {
        _projectileShotCallbacks->OnShot();
    }
}

COMPONENT(ProjectileLayers, Component, _projectileLayer, _blockLayer)

void ProjectileLayers::SetTouchingAll(bool doTouch) const
{
    // Isolating is the reverse of touching, hence the negation: `OnEnabled` passes false, which
    // isolates the two layers.
    SetLayerIsolated(_projectileLayer, _blockLayer, !doTouch);
}
}
