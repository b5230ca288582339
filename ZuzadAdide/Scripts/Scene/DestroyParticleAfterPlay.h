#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Removes its node once the particle emitter on it has run.
class DestroyParticleAfterPlay final : public Component
{
public:
    void OnStart() override;

private:
    Task<> DestroyAfter(double seconds);
};
}
