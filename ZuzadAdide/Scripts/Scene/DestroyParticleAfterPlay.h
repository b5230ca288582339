#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Destroys its node after the duration of the node's particle emitter.
class DestroyParticleAfterPlay final : public Component
{
public:
    void OnStart() override;

private:
    Task<> DestroyAfter(double seconds);
};
}
