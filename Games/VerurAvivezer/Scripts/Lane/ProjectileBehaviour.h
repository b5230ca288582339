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
// All that a shot needs of its thrower, whom it may outlive.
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
    virtual void OnProjectileHit(const Shot& shot, ITroop& target, std::optional<float> splashRadius) = 0;
};

// Homes in on its target in an arc, and vanishes if that dies first.
class ProjectileBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    void Setup(float speed, Shot shot, ITroop& target, ReadOnlyProperty<float> battleSpeed,
               IProjectileCollisionHandler& handler);

private:
    void Hit();

    Ref<Node> _contactPoint;
    float _curveIntensity = 0;
    float _targetYOffset = 0.5f;
    std::optional<Template<Node>> _impactEffect;

    float _speed = 0;
    Shot _shot;
    Ref<ITroop> _target;
    Ref<IProjectileCollisionHandler> _handler;
    // Empty until it is set up.
    std::optional<ReadOnlyProperty<float>> _battleSpeed;
};

// Beside a projectile: it hurts everybody near its target.
class SplashBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float SplashRadius = 0;
};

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
