#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Legacy::Home
{
// Throws a particle for everything that is gained. One that arrives where it is drawn to is a supply of the player.
class ParticleController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void EmitParticle();
    // From now on each particle that arrives is also such a block for the sandbox's inventory.
    void SetBlock(const Template<Node>& block) { _block = block; }
    ParticleEmitter& Particles() const { return *_particles; }

private:
    void OnArrived() const;

    Template<Node> _block;
    Ref<ParticleEmitter> _particles; // left out: that of the own node
};
}
