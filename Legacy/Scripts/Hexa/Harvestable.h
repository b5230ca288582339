#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/Primitive.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Units/Entity.h"

#include <string>

namespace Corvalenta
{
class Collider;
class ParticleEmitter;
}

namespace Corvalenta::Legacy::Hexa
{
// A piece that lies about until the player touches it; then it chases him. Only gems are counted.
class WorldResource final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;
    void OnUpdate() override;

    void Collect() const;

private:
    ResourceType _type = ResourceType::Wood;
    int _amount = 1;
    bool _isChasing = false;
};

// What a kind of resource looks like.
class Resource final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ResourceType Kind = ResourceType::Wood;
    std::string Icon;
    Primitive ParticleMesh = Primitive::Box;
};

// A tree, rock or crystal. Each blow, also one that comes too late, throws a resource out of it. What is seen of it is
// a node "Model" that holds a node "Model Rotator".
class Harvestable final : public Entity
{
public:
    void Fields(FieldVisitor& visit) override;
    // The player's next look around drops it.
    void OnDisabled() override {}

    void TakeDamage(float amount, Node* attacker) override;
    void Die() override;
    void SpawnResource();

private:
    Ref<ParticleEmitter> _damageParticles;
    Template<WorldResource> _resource;
    TweenSlot _wobble;
};
}
