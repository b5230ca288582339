#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"

#include <string>

namespace Corvalenta::DedozIvozir
{
// Removes a one-shot effect once its particles are done.
class ParticleSystemDestroyer final : public Component
{
public:
    void OnStart() override { DestroyWhenDone().Forget(); }

private:
    Task<> DestroyWhenDone();
};

// A copy at that place of the world, which removes itself.
Node& SpawnEffect(const Template<Node>& effect, Vector3 position, Node* parent = nullptr);

// Shakes the camera of its scene.
class CameraImpulseSource final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void GenerateImpulse() const;

private:
    float _strength = 0.12f;
};

// Shakes the camera and raises dust where its body strikes something.
class CollisionImpulseManager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnContactBegin(const Contact& contact) override;

private:
    Task<> CoolImpulseDown();
    Task<> CoolEffectsDown();

    Ref<CameraImpulseSource> _impulseSource;
    float _impulseMinCollisionVelocity = 5;
    float _impulseCooldown = 0.5f;
    Template<Node> _impactEffect;
    float _effectMinCollisionVelocity = 5;
    int _maxEffectsBeforeCooldown = 1;
    float _effectCooldown = 0.5f;
    Template<Node> _impactEffectSmall;
    float _smallEffectMinCollisionVelocity = 0.1f;
    std::string _ignoreTag;

    int _effectCount = 0;
    bool _canImpulse = true;
};
}
