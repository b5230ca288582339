/*
 * Updates the registered emitters once in each particle phase. Emitters may come and go meanwhile,
 * so a removal then just empties the entry: erasing it would shift the others and skip one.
 */
#include "Engine/Particles/ParticleSystem.h"

#include "Engine/Particles/ParticleEmitter.h"

#include <algorithm>

namespace Corvalenta
{
ParticleSystem::ParticleSystem(Engine& engine) : _random(engine.Options().Seed)
{
    engine.OnPhase(Phase::Particles, [this] { Update(); });
}

void ParticleSystem::Remove(ParticleEmitter& emitter)
{
    std::ranges::replace(_emitters, &emitter, nullptr);
    if (!_isUpdating)
    {
        std::erase(_emitters, nullptr);
    }
}

void ParticleSystem::Update()
{
    _isUpdating = true;
    // What begins during the update is moved from the next frame on.
    const std::size_t count = _emitters.size();
    // An index stays valid when `Add` makes the list grow during this loop.
    for (std::size_t i = 0; i < count; ++i)
    {
        if (_emitters[i] && _emitters[i]->IsActive())
        {
            _emitters[i]->Update();
        }
    }
    _isUpdating = false;
    std::erase(_emitters, nullptr);
}
}
