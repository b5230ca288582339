/*
 * Reads the emitter's duration once at the start, waits that long, and then destroys the whole
 * node, not just the emitter.
 */
#include "ZuzadAdide/Scripts/Scene/DestroyParticleAfterPlay.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"

namespace Corvalenta::ZuzadAdide
{
REGISTER(DestroyParticleAfterPlay)

void DestroyParticleAfterPlay::OnStart()
{
    DestroyAfter(Get<ParticleEmitter>()->Duration()).Forget();
}

Task<> DestroyParticleAfterPlay::DestroyAfter(double seconds)
{
    co_await Delay(seconds);
    Destroy(GetNode());
}
}
