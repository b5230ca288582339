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

    // Its own, so that a shower of sparks changes no draw that matters.
    Random& GetRandom() { return _random; }

private:
    void Update();

    std::vector<ParticleEmitter*> _emitters; // null: removed during an update
    bool _isUpdating = false;
    Random _random;
};
}
