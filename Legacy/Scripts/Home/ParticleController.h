#pragma once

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

private:
    Ref<ParticleEmitter> _particles; // left out: that of the own node
};
}
