#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
class CameraDirector;
class VirtualCamera;

// Moves the virtual cameras and lets the directors choose among them, once all targets stand where the frame shows
// them.
class CameraSystem final : public EngineSystem
{
public:
    explicit CameraSystem(Engine& engine);

    static CameraSystem& Current() { return Engine::Current().Get<CameraSystem>(); }

    void Add(VirtualCamera& camera) { _cameras.push_back(&camera); }
    void Remove(VirtualCamera& camera) { std::erase(_cameras, &camera); }
    void Add(CameraDirector& director) { _directors.push_back(&director); }
    void Remove(CameraDirector& director) { std::erase(_directors, &director); }

private:
    void Update(float seconds) const;
    VirtualCamera* Choose() const;

    std::vector<VirtualCamera*> _cameras; // in the order of their activation
    std::vector<CameraDirector*> _directors;
};
}
