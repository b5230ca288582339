#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Legacy::Home
{
// Emits a particle for each gained resource. A particle that reaches the attractor adds one supply to the player.
class ParticleController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void EmitParticle();
    // From now on each arriving particle also adds such a block to the inventory of the sandbox.
    void SetBlock(const Template<Node>& block) { _block = block; }
    ParticleEmitter& Particles() const { return *_particles; }

private:
    void OnArrived() const;

    Template<Node> _block;
    Ref<ParticleEmitter> _particles; // if missing, the emitter on this node is used
};
}
