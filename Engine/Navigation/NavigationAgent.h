#pragma once

#include "Engine/Navigation/PathWalker.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Walks its node over the navigation surface, in the fixed steps, before the bodies move. Agents face their way, keep
// softly apart and may overlap in narrow places, but never stop each other. Each reaches its destination; where another
// one stands there already, it then drifts aside.
//
// Enabling puts the node onto the floor next to it, up to 1 unit away. Whoever else moves the node later is obeyed: the
// agent goes on from there.
class NavigationAgent final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Puts the node onto the floor next to the position and clears the path; false if there is none within 1 unit.
    bool Warp(Vector3 position);

    // The path and its length are valid when the call returns. A destination that cannot be reached gives a partial
    // path to the reachable point next to it, where the agent waits for a way on.
    void SetDestination(Vector3 destination);
    void ClearPath();

    float Speed() const { return _speed; }
    void SetSpeed(float unitsPerSecond) { _speed = unitsPerSecond; }
    float StoppingDistance() const { return _stoppingDistance; }
    void SetStoppingDistance(float distance) { _stoppingDistance = distance; }

    Vector3 Velocity() const { return _walker.Velocity(); }
    bool IsOnSurface() const { return _walker.IsOnSurface(); }
    // Until it is reached.
    bool HasDestination() const { return _walker.HasDestination(); }
    bool HasPath() const { return _walker.HasPath(); }
    bool IsPathPartial() const { return _walker.IsPathPartial(); }
    // It has a destination, but no floor under its feet from which to plan.
    bool IsPathPending() const { return _walker.HasDestination() && !_walker.IsOnSurface(); }
    // Along the path; 0 without one.
    float RemainingDistance() const { return _walker.RemainingDistance(); }
    // Changes with every order the agent gets: a destination, a warp, a stop.
    int OrderNumber() const { return _orderNumber; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class NavigationSystem;

    void FindFloor(Vector3 position);
    void PutNodeOnFloor();
    void FollowNode();
    void Configure();
    void PrepareStep();
    void MoveNode(float seconds);

    float _speed = 3.5f;
    float _stoppingDistance = 0;
    float _radius = 0.3f;   // for giving way to others
    float _turnSpeed = 360; // degrees per second; 0: others turn the node

    PathWalker _walker;
    // Where both stood when they last agreed. The node may stand beside the floor, the walker never does.
    Vector3 _nodePosition{0};
    Vector3 _walkerPosition{0};
    int _orderNumber = 0;
    bool _hasWarned = false;
};

enum class MoveResult
{
    Reached,
    TimedOut,
    Interrupted, // by another order, or because the agent was disabled
};

// Sends the agent to within `distance` of the target, measured along the path. After a time-out it keeps its path.
Task<MoveResult> MoveTo(NavigationAgent& agent, Vector3 target, float distance, double timeout,
                        CancellationToken ct = {});
}
