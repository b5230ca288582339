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
// A piece of a resource that lies on the ground. When the player comes into its trigger, which is wide, it flies to him
// and is collected. Only gems are added to his possessions.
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

// The looks of one kind of resource. Nothing in the game uses it.
class Resource final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ResourceType Kind = ResourceType::Wood;
    std::string Icon;
    Primitive ParticleMesh = Primitive::Box;
};

// A tree, rock or crystal. Each blow throws out a piece of a resource, even if there is no health left. The visible
// part must be a node "Model" with a child "Model Rotator".
class Harvestable final : public Entity
{
public:
    void Fields(FieldVisitor& visit) override;
    // Does not call `Player::ForgetTarget`, as other entities do. The player's next search for targets removes it.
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
