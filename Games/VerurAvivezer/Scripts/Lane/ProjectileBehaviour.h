#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Polymorphic.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
// Everything that a projectile needs to know about its thrower, who may be dead when it hits.
struct Shot
{
    Damager Thrower;
    Side ThrowerSide = Side::Nobody;
    float Damage = 0;
    Asset<AudioClip> HitSound{};
};

class IProjectileCollisionHandler
{
public:
    virtual ~IProjectileCollisionHandler() = default;
    // Without a `splashRadius` only the target is hit.
    virtual void OnProjectileHit(const Shot& shot, ITroop& target, std::optional<float> splashRadius) = 0;
};

// Flies to its target in an arc, and disappears if the target dies before.
class ProjectileBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    void Setup(float speed, Shot shot, ITroop& target, ReadOnlyProperty<float> battleSpeed,
               IProjectileCollisionHandler& handler);

private:
    void Hit();

    Ref<Node> _contactPoint;     // the tip, which has to reach the target
    float _curveIntensity = 0;   // additional speed, mostly upwards, which makes the flight an arc
    float _targetYOffset = 0.5f; // how far above the target's feet the projectile aims
    std::optional<Template<Node>> _impactEffect;

    float _speed = 0;
    Shot _shot;
    Ref<ITroop> _target;
    Ref<IProjectileCollisionHandler> _handler;
    // Empty until `Setup`.
    std::optional<ReadOnlyProperty<float>> _battleSpeed;
};

// Belongs on the node of a projectile, whose hit then damages all enemies near the target too.
class SplashBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float SplashRadius = 0;
};

// How a unit attacks: with its weapon or with projectiles.
class BaseFighterType : public Polymorphic
{
public:
    void Fields(FieldVisitor& visit) override {}
    virtual FighterType GetFighterType() const = 0;
};

class MeleeFighter final : public BaseFighterType
{
public:
    FighterType GetFighterType() const override { return FighterType::Weapon; }
};

class ProjectileFighterType final : public BaseFighterType
{
public:
    void Fields(FieldVisitor& visit) override;
    FighterType GetFighterType() const override { return FighterType::Projectile; }

    Template<ProjectileBehaviour> ProjectilePrefab;
    float ProjectileSpeed = 0;
    Asset<AudioClip> ProjectileSound;
    Asset<AudioClip> ProjectileHitSound;
};
}
