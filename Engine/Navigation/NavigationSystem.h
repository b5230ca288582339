#pragma once

#include "Engine/Engine.h"

namespace Corvalenta
{
class NavigationAgent;
class NavigationSurface;

// Keeps the enabled surfaces and agents, in the order in which they were enabled, and moves the agents.
class NavigationSystem final : public EngineSystem
{
public:
    explicit NavigationSystem(Engine& engine);

    static NavigationSystem& Current() { return Engine::Current().Get<NavigationSystem>(); }

    void Add(NavigationSurface& surface) { _surfaces.push_back(&surface); }
    void Remove(NavigationSurface& surface);
    void Add(NavigationAgent& agent) { _agents.push_back(&agent); }
    void Remove(NavigationAgent& agent) { std::erase(_agents, &agent); }

    // All enabled surfaces that were not destroyed.
    std::vector<const NavigationSurface*> Surfaces() const;

    // Called after a surface was built: the agents on it plan again, and those without a floor look for one.
    void OnBuilt() const;

private:
    void MoveAgents(float seconds) const;
    void RebuildRequested() const;

    std::vector<NavigationSurface*> _surfaces;
    std::vector<NavigationAgent*> _agents;
};
}
