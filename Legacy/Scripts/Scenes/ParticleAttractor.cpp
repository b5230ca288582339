/*
 * On each update, hands the destination to the node's emitter as attractor while it is within
 * _distanceNeeded, and null otherwise. OnUpdate relies on OnCreated having disabled the component
 * if there is no emitter.
 */
#include "Legacy/Scripts/Scenes/ParticleAttractor.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"

namespace Corvalenta::Legacy
{
COMPONENT(ParticleAttractor, Component, Optional(_destination), _distanceNeeded)

void ParticleAttractor::OnCreated()
{
    if (!Get<ParticleEmitter>())
    {
        LogError("No particle system attached to particle attractor script");
        SetEnabled(false);
    }
}

void ParticleAttractor::OnUpdate()
{
    const bool isNear =
        _destination && glm::distance(_destination->Position(), GetNode().Position()) <= _distanceNeeded;
    Get<ParticleEmitter>()->SetAttractor(isNear ? _destination.Get() : nullptr);
}

void ParticleAttractor::OnDisabled()
{
    // May be missing, since OnCreated disables the component in that case.
    if (auto* emitter = Get<ParticleEmitter>())
    {
        emitter->SetAttractor(nullptr);
    }
}
}
