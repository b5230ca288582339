/*
 * Moves a projectile towards its target and reports the hit to the handler. `Setup` has to be
 * called after the projectile is created; until then the fixed update does nothing. Each step aims
 * anew at the place where the target is drawn, turns the projectile, tests for a hit and moves
 * only if there was none.
 */
#include "Games/VerurAvivezer/Scripts/Lane/ProjectileBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Math/Vector.h"
#include "Engine/Time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr float HitDistance = 0.1f;
}

REGISTER(MeleeFighter)
FIELDS(ProjectileFighterType, ProjectilePrefab, ProjectileSpeed, ProjectileSound, ProjectileHitSound)
REGISTER(ProjectileFighterType)
COMPONENT(SplashBehaviour, Component, SplashRadius)
COMPONENT(ProjectileBehaviour, Component, _contactPoint, _curveIntensity, _targetYOffset, _impactEffect)

void ProjectileBehaviour::Setup(float speed, Shot shot, ITroop& target, ReadOnlyProperty<float> battleSpeed,
                                IProjectileCollisionHandler& handler)
{
    _speed = speed;
    _shot = std::move(shot);
    _target = target;
    _battleSpeed.emplace(std::move(battleSpeed));
    _handler = handler;
}

void ProjectileBehaviour::OnFixedUpdate()
{
    if (!_battleSpeed)
    {
        return;
    }
    Node& node = GetNode();
    // The target may die or vanish during the flight, so this is tested before its position is
    // read.
    if (!_target || _target->IsDead() || !_handler)
    {
        Destroy(node);
        return;
    }
    const Vector2 aim = _target->SeenAt() + Vector2(0, _targetYOffset);
    const Vector2 way = aim - Vector2(node.Position());
    const Vector2 direction = Normalized(way);
    // Turned before the test below, because turning the node also moves its tip.
    node.SetRotation(FromEuler(0, 0, glm::degrees(std::atan2(direction.y, direction.x))));
    if (glm::distance(Vector2(_contactPoint->Position()), aim) < HitDistance)
    {
        Hit();
        return;
    }
    // Never points downwards, so every flight is an arc.
    const Vector2 bend = Normalized(Vector2(-direction.y, std::abs(direction.x)));
    // The projectile slows down once the way that is left is shorter than 1.
    const float pace = std::min(glm::length(way), 1.0f) * _battleSpeed->Get();
    // With 0.25 left at battle speed 2, `pace` is 0.5, so half of both speeds applies. At battle
    // speed 0 the projectile hangs still.
    const Vector2 velocity = (direction * _speed + bend * _curveIntensity) * pace;
    node.SetPosition(node.Position() + Vector3(velocity * DeltaTime(), 0));
}

void ProjectileBehaviour::Hit()
{
    const auto* const splash = Get<SplashBehaviour>();
    _handler->OnProjectileHit(_shot, *_target, splash ? std::optional(splash->SplashRadius) : std::nullopt);
    if (_impactEffect)
    {
        // Placed under the parent, so that it is not destroyed together with the projectile.
        _impactEffect->Instantiate(GetNode().Parent(), {_contactPoint->Position()});
    }
    Destroy(GetNode());
}
}
