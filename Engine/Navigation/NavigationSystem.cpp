/*
 * Ties surfaces and agents to the phases of the engine. In the agents phase, the active agents
 * prepare, their walkers step together, and only then do the nodes move. Requested rebuilds run in
 * the late updates phase, and agents look for a new floor when theirs is removed.
 */
#include "Engine/Navigation/NavigationSystem.h"

#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"

#include <algorithm>

namespace Corvalenta
{
NavigationSystem::NavigationSystem(Engine& engine)
{
    engine.OnPhase(Phase::Agents,
                   [this, &engine] { MoveAgents(static_cast<float>(engine.GetClock().Delta(TimeBase::Fixed))); });
    engine.OnPhase(Phase::LateUpdates, [this] { RebuildRequested(); });
}

void NavigationSystem::Remove(NavigationSurface& surface)
{
    // Erased first, so that Surfaces no longer offers this one while its agents look for another
    // floor.
    std::erase(_surfaces, &surface);
    for (NavigationAgent* agent : _agents)
    {
        if (agent->_walker.Surface() == &surface.Mesh())
        {
            agent->FindFloor(agent->GetNode().Position());
        }
    }
}

std::vector<const NavigationSurface*> NavigationSystem::Surfaces() const
{
    std::vector<const NavigationSurface*> surfaces;
    std::ranges::copy_if(_surfaces, std::back_inserter(surfaces), &NavigationSurface::IsActive);
    return surfaces;
}

void NavigationSystem::OnBuilt() const
{
    for (NavigationAgent* agent : _agents)
    {
        // Does nothing where the mesh version is unchanged, so agents on other surfaces keep their
        // paths.
        agent->_walker.PlanAnew();
        if (!agent->IsOnSurface())
        {
            agent->FindFloor(agent->GetNode().Position());
        }
    }
}

void NavigationSystem::MoveAgents(float seconds) const
{
    std::vector<NavigationAgent*> agents;
    std::vector<PathWalker*> walkers;
    for (NavigationAgent* agent : _agents)
    {
        if (agent->IsActive())
        {
            agent->PrepareStep();
            agents.push_back(agent);
            walkers.push_back(&agent->_walker);
        }
    }
    PathWalker::Step(walkers, seconds);
    for (NavigationAgent* agent : agents)
    {
        agent->MoveNode(seconds);
    }
}

void NavigationSystem::RebuildRequested() const
{
    for (NavigationSurface* surface : _surfaces)
    {
        // An inactive surface keeps its request, but enabling it rebuilds it anyway and clears the
        // flag.
        if (surface->IsActive() && surface->_isRebuildRequested)
        {
            surface->Rebuild();
        }
    }
}
}
