#include "Games/RiviRuzozu/Scripts/Cannon/Projectile.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr float ArcHeight = 1.2f;
}

COMPONENT(Projectile, Component, _explosionEffect, _splashEffect)

void Projectile::FlyToTarget(Vector3 target, Vector3 direction, Ref<IRaft> sourceRaft, float unitsPerSecond)
{
    _sourceRaft = std::move(sourceRaft);
    _direction = direction;

    // Fly in fixed steps, so that the ball hits the same pieces at every frame rate. At its target it stays for one
    // more step, in which it still hits: the arc to a piece right beside the cannon comes down only there.
    Sequence flight(*this);
    flight
        .Append(JumpTo(*this, target, ArcHeight, glm::distance(GetNode().Position(), target) / unitsPerSecond)
                    .Eased(Ease::Linear))
        .AppendInterval(GetClock().FixedStepLength())
        .On(TimeBase::Fixed)
        .OnDone([this] { Splash(); });
}

void Projectile::Explode()
{
    if (!std::exchange(_isExploding, true))
    {
        _explosionEffect.Instantiate(GetNode().Parent(), {GetNode().Position()});
        Destroy(GetNode());
    }
}

void Projectile::Splash()
{
    _splashEffect.Instantiate(nullptr, {WithY(GetNode().Position(), 0)});
    Destroy(GetNode());
}
}
