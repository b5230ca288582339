/*
 * Ties a scene node to a walker on the navigation mesh. For a step, `PrepareStep` takes over a
 * node that other code has moved and hands the settings to the walker; `MoveNode` then carries the
 * walker's new place back to the node. `_nodePosition` and `_walkerPosition` keep the places of
 * the last match, so that a move on either side can be noticed.
 */
#include "Engine/Navigation/NavigationAgent.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Navigation/NavigationSystem.h"

namespace Corvalenta
{
COMPONENT(NavigationAgent, Component, _speed, _stoppingDistance, _radius, _turnSpeed)

void NavigationAgent::OnEnabled()
{
    NavigationSystem::Current().Add(*this);
    FindFloor(GetNode().Position());
    PutNodeOnFloor();
}

void NavigationAgent::OnDisabled()
{
    NavigationSystem::Current().Remove(*this);
    ClearPath();
    _walker.Leave();
}

bool NavigationAgent::Warp(Vector3 position)
{
    ClearPath();
    FindFloor(position);
    PutNodeOnFloor();
    GetNode().ShowAtOnce();
    // Read before the walker may leave below: the result tells whether floor was found, also for a
    // disabled agent.
    const bool hasFloor = IsOnSurface();
    if (!IsActive())
    {
        _walker.Leave(); // surfaces tell only enabled agents when they end
    }
    return hasFloor;
}

void NavigationAgent::SetDestination(Vector3 destination)
{
    ++_orderNumber;
    if (IsActive())
    {
        // Otherwise the path would start where the node stood before other code moved it.
        FollowNode();
    }
    Configure();
    _walker.GoTo(destination);
}

void NavigationAgent::ClearPath()
{
    ++_orderNumber;
    _walker.Stop();
}

void NavigationAgent::FindFloor(Vector3 position)
{
    const NavigationMesh* nearest = nullptr;
    // Shrinks with each hit: after a floor 0.8 away, the next surface must have one within 0.8.
    float distance = NavigationMesh::Reach;
    for (const NavigationSurface* surface : NavigationSystem::Current().Surfaces())
    {
        if (const auto point = surface->Mesh().NearestPoint(position, distance))
        {
            nearest = &surface->Mesh();
            distance = glm::distance(position, *point);
        }
    }
    if (nearest)
    {
        _walker.Place(*nearest, position);
    }
    else
    {
        _walker.Leave();
    }
    _walkerPosition = _walker.Position();
}

void NavigationAgent::PutNodeOnFloor()
{
    if (IsOnSurface())
    {
        GetNode().SetPosition(_walker.Position());
    }
    // Without this, `FollowNode` would take the agent's own move for one by other code.
    _nodePosition = GetNode().Position();
    _walkerPosition = _walker.Position();
}

void NavigationAgent::FollowNode()
{
    if (GetNode().Position() != _nodePosition)
    {
        _nodePosition = GetNode().Position();
        FindFloor(_nodePosition);
    }
}

void NavigationAgent::Configure()
{
    _walker.Speed = _speed;
    _walker.Radius = _radius;
    _walker.StoppingDistance = _stoppingDistance;
}

void NavigationAgent::PrepareStep()
{
    FollowNode();
    Configure();
    // The flag is set only by a step without floor, so the warning comes once.
    if (!IsOnSurface() && !std::exchange(_hasWarned, true))
    {
        LogWarning("{} stands on no navigation surface", Describe());
    }
}

void NavigationAgent::MoveNode(float seconds)
{
    if (_walker.Position() == _walkerPosition)
    {
        return;
    }
    const Vector3 direction = _walker.Heading();
    PutNodeOnFloor();
    if (_turnSpeed > 0 && direction != Vector3(0))
    {
        // At 360 degrees per second, a step of 0.02 seconds turns by up to 7.2 degrees.
        GetNode().SetRotation(RotateTowards(GetNode().Rotation(), LookRotation(direction), _turnSpeed * seconds));
    }
}
}
