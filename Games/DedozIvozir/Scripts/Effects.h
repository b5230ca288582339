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
// Destroys the node of a one-shot effect when the last particle has disappeared.
class ParticleSystemDestroyer final : public Component
{
public:
    void OnStart() override { DestroyWhenDone().Forget(); }

private:
    Task<> DestroyWhenDone();
};

// Creates a copy of the effect at this position in the world. The copy destroys itself at its end.
Node& SpawnEffect(const Template<Node>& effect, Vector3 position, Node* parent = nullptr);

// Shakes the camera of the scene that it is in.
class CameraImpulseSource final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void GenerateImpulse() const;

private:
    float _strength = 0.12f; // units
};

// Shakes the camera and raises dust when the body on its node hits something. Velocities are in units per second,
// cooldowns in seconds. A hit that is too weak for a large cloud of dust, or comes while those cool down, raises a
// small one.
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
