#pragma once

#include "Engine/Navigation/PathWalker.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Walks its node over the navigation surface, in fixed steps and before the bodies move. Agents face the way they go.
// They step aside for each other and may overlap in narrow places, but never stop each other. So every agent reaches
// its destination; if another one stands there already, it drifts aside afterwards.
//
// Enabling the agent puts its node onto the floor within 1 unit. Other code may move the node later: the agent then
// goes on from there.
class NavigationAgent final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Clears the path and puts the node onto the floor nearest to the position. Returns false if there is no floor
    // within 1 unit.
    bool Warp(Vector3 position);

    // Plans a path at once, so its length can be asked for right after this call. If the destination cannot be reached,
    // the agent goes to the nearest point that can be, and waits there until the way is free.
    void SetDestination(Vector3 destination);
    void ClearPath();

    void SetSpeed(float unitsPerSecond) { _speed = unitsPerSecond; }
    // The agent has arrived once the rest of its path is no longer than this.
    float StoppingDistance() const { return _stoppingDistance; }
    void SetStoppingDistance(float distance) { _stoppingDistance = distance; }

    Vector3 Velocity() const { return _walker.Velocity(); }
    bool IsOnSurface() const { return _walker.IsOnSurface(); }
    // False once the destination is reached.
    bool HasDestination() const { return _walker.HasDestination(); }
    bool HasPath() const { return _walker.HasPath(); }
    bool IsPathPartial() const { return _walker.IsPathPartial(); }
    // Whether the agent has a destination, but cannot plan a path because it is disabled or has no floor below it.
    bool IsPathPending() const { return _walker.HasDestination() && !_walker.IsOnSurface(); }
    // The length of the rest of the path; 0 without a path.
    float RemainingDistance() const { return _walker.RemainingDistance(); }
    // For tests: a number that changes with every order, which is a destination, a warp or a stop.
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
    float _radius = 0.3f;   // how much room the agent keeps to others
    float _turnSpeed = 360; // degrees per second; 0 leaves turning to other code

    PathWalker _walker;
    // The positions of node and walker at the end of the last step. If the node is elsewhere now, other code has moved
    // it. The node may stand beside the floor, the walker never does.
    Vector3 _nodePosition{0};
    Vector3 _walkerPosition{0};
    int _orderNumber = 0;
    bool _hasWarned = false; // that there is no floor
};
}
