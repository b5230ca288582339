#pragma once

#include "Engine/Engine.h"

#include <vector>

namespace Corvalenta
{
class ParticleEmitter;

// Moves the particles of all active emitters, in the order of their activation.
class ParticleSystem final : public EngineSystem
{
public:
    explicit ParticleSystem(Engine& engine);

    static ParticleSystem& Current() { return Engine::Current().Get<ParticleSystem>(); }

    void Add(ParticleEmitter& emitter) { _emitters.push_back(&emitter); }
    void Remove(ParticleEmitter& emitter);

    // Particles have their own random numbers, so that effects do not change what the game's generator gives.
    Random& GetRandom() { return _random; }

private:
    void Update();

    std::vector<ParticleEmitter*> _emitters; // null for an emitter that was removed during an update
    bool _isUpdating = false;
    Random _random;
};
}
