#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
class WorldShape;
}

namespace Corvalenta::DodorEvovuv
{
class PrefabPool;
class PrefabPoolProvider;
struct FallenBlock;

class IProjectileHitCallbacks
{
public:
    virtual void OnKilledBlock(const FallenBlock& block) = 0;

protected:
    ~IProjectileHitCallbacks() = default;
};

class IProjectileShotCallbacks
{
public:
    virtual void OnShot() = 0;

protected:
    ~IProjectileShotCallbacks() = default;
};

// A pellet. It flies straight ahead until it hits a block or its time is up, then returns to its pool.
class Projectile final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(Ref<IProjectileHitCallbacks> callbacks) { _callbacks = std::move(callbacks); }
    void SetColor(Color tint);
    float Duration() const { return _duration; }
    // The pellet returns to its pool this many seconds after the call, at the latest.
    void SetDuration(float seconds);
    // Like `SetDuration`, but only for the present flight.
    void UpdateEndOfLife(float duration);

    void OnEnabled() override { UpdateEndOfLife(_duration); }
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

    int damage = 1;
    float moveSpeed = 1; // units per second
    Template<ParticleEmitter> hitEffect;
    Ref<WorldShape> spriteRend;
    Color color = Color::White;

private:
    void Release();

    float _duration = 1;
    double _endOfLife = 0;
    Ref<IProjectileHitCallbacks> _callbacks;
};

// Fires pellets along the track, even while its runner is turned. Fires at most once in a frame.
class Shooter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Both callbacks may be empty.
    void Setup(PrefabPoolProvider& prefabPoolProvider, const Stream<int>& projectileDamage,
               const Stream<float>& shootingInterval, Ref<IProjectileShotCallbacks> projectileShotCallbacks,
               Ref<IProjectileHitCallbacks> projectileHitCallbacks);
    void SetColor(Color color) { _color = color; }
    void SetActive(bool isActive) { _active = isActive; }

    void OnUpdate() override;

private:
    void Shoot();

    Template<Node> _projectilePrefab;
    float _shootingInterval = 1;   // seconds between two shots
    float _projectileLifetime = 2; // seconds

    float _time = 0; // time since the last shot
    bool _active = false;
    Color _color = Color::White;
    Ref<PrefabPool> _projectilePool;
    int _projectileDamage = 1;
    Ref<IProjectileHitCallbacks> _projectileHitCallbacks;
    Ref<IProjectileShotCallbacks> _projectileShotCallbacks;
};

// Makes pellets touch only blocks while this component is in the scene. Otherwise hundreds of pellets would be tested
// against each other.
class ProjectileLayers final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { SetTouchingAll(false); }
    void OnDisabled() override { SetTouchingAll(true); }

private:
    void SetTouchingAll(bool doTouch) const;

    int _projectileLayer = 0;
    int _blockLayer = 0;
};
}
