/*
 * Spawns effect nodes that remove themselves, and turns physics contacts into camera shake and
 * impact effects. `SpawnEffect` gives the copy a `ParticleSystemDestroyer`, which waits as long as
 * the longest emitter needs and then destroys the node. `CollisionImpulseManager` decides for a
 * contact whether to shake through its `CameraImpulseSource` and which effect to spawn. Shake and
 * large effect cool down independently, in detached tasks that reset `_canImpulse` and
 * `_effectCount`.
 */
#include "Games/DedozIvozir/Scripts/Effects.h"

#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta::DedozIvozir
{
REGISTER(ParticleSystemDestroyer)

Task<> ParticleSystemDestroyer::DestroyWhenDone()
{
    constexpr float lifetimeWithoutParticles = 5;
    const auto emitters = GetNode().GetAllBelow<ParticleEmitter>(Search::Active);
    // A node without active emitters stays for 5 seconds. Otherwise the longest emitter decides: a
    // duration of 2 and a lifetime of 1.5 give 3.6 seconds.
    float lifetime = emitters.empty() ? lifetimeWithoutParticles : 0;
    for (const ParticleEmitter* emitter : emitters)
    {
        lifetime = std::max(lifetime, emitter->Duration() + emitter->Lifetime() + 0.1f);
    }
    co_await Delay(lifetime);
    Destroy(GetNode());
}

Node& SpawnEffect(const Template<Node>& effect, Vector3 position, Node* parent)
{
    Node& node = effect.Instantiate(parent, {position, FromEuler(0, 0, 0)});
    node.Add<ParticleSystemDestroyer>();
    return node;
}

COMPONENT(CameraImpulseSource, Component, _strength)

void CameraImpulseSource::GenerateImpulse() const
{
    for (const Node* root : GetNode().GetScene().Roots())
    {
        if (auto* director = root->Get<CameraDirector>())
        {
            director->Shake(_strength, /*seconds=*/0.25f);
        }
    }
}

COMPONENT(CollisionImpulseManager, Component, Optional(_impulseSource), _impulseMinCollisionVelocity, _impulseCooldown,
          Optional(_impactEffect), _effectMinCollisionVelocity, _maxEffectsBeforeCooldown, _effectCooldown,
          Optional(_impactEffectSmall), _smallEffectMinCollisionVelocity, _ignoreTag)

void CollisionImpulseManager::OnContactBegin(const Contact& contact)
{
    if (!_ignoreTag.empty() && contact.Other.GetNode().Tag() == _ignoreTag)
    {
        return;
    }
    const float speed = contact.Speed();
    if (_impulseSource && _canImpulse && speed >= _impulseMinCollisionVelocity)
    {
        _impulseSource->GenerateImpulse();
        CoolImpulseDown().Forget();
    }
    const Vector3 point = contact.Points.empty() ? GetNode().Position() : contact.Points.front();
    if (_impactEffect && _effectCount < _maxEffectsBeforeCooldown && speed >= _effectMinCollisionVelocity)
    {
        // Half its size at the lowest speed, and its full size from twice that speed on.
        SpawnEffect(_impactEffect, point).SetLocalScale(Clamp01(speed / (2 * _effectMinCollisionVelocity)));
        // The effect that reaches the limit starts the cooldown. With a limit of 3, the first two
        // start no timer, and the third blocks large effects until the count is back at 0.
        if (++_effectCount >= _maxEffectsBeforeCooldown)
        {
            CoolEffectsDown().Forget();
        }
    }
    else if (_impactEffectSmall && speed >= _smallEffectMinCollisionVelocity)
    {
        SpawnEffect(_impactEffectSmall, point);
    }
}

// Contacts during the wait don't prolong it, because `OnContactBegin` starts this task only while
// `_canImpulse` is true.
Task<> CollisionImpulseManager::CoolImpulseDown()
{
    _canImpulse = false;
    co_await Delay(_impulseCooldown);
    _canImpulse = true;
}

Task<> CollisionImpulseManager::CoolEffectsDown()
{
    co_await Delay(_effectCooldown);
    _effectCount = 0;
}
}
