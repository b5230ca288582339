/*
 * Lists the fields of both components and fires a fixed burst of sparks per `Play()`, which the
 * icon source calls when a token appears.
 */
#include "Application/Scripts/BoostTokens/BoostTokensEffects.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"

namespace Corvalenta::Application
{
namespace
{
constexpr int SparkCount = 13;
}

COMPONENT(BoostTokensAppearEffect, Component, _particles)
COMPONENT(BoostTokensTweenedIconsUISource, Component, _appearEffect)

void BoostTokensAppearEffect::Play()
{
    _particles->Emit(SparkCount);
    _particles->Play();
}
}
