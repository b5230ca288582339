#pragma once

#include "Engine/Tweens/Tween.h"

#include <vector>

namespace Corvalenta
{
class Component;
class Node;

// Lets functions take a node or one of its components. The tween ends with the object that was passed.
class TweenedNode
{
public:
    TweenedNode(Node& node);
    TweenedNode(Component& component);

    const Object& Target() const { return *_target; }
    Node& GetNode() const { return *_node; }

private:
    const Object* _target;
    Node* _node;
};

// `MoveTo` and the like lead to a place in the world, `LocalMoveTo` and the like to one in the space of the parent.
ValueTween<Vector3> MoveTo(TweenedNode node, Vector3 position, double seconds);
ValueTween<float> MoveXTo(TweenedNode node, float x, double seconds);
ValueTween<float> MoveYTo(TweenedNode node, float y, double seconds);
ValueTween<float> MoveZTo(TweenedNode node, float z, double seconds);
ValueTween<Vector3> LocalMoveTo(TweenedNode node, Vector3 position, double seconds);
ValueTween<float> LocalMoveYTo(TweenedNode node, float y, double seconds);
ValueTween<float> LocalMoveZTo(TweenedNode node, float z, double seconds);

// Moves a node in `count` arcs, which rise to `height` above the straight way.
ValueTween<Vector3> JumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count = 1);
ValueTween<Vector3> LocalJumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count = 1);

// Moves a node along a smooth curve through all the points, which are places in the world. How far apart they are does
// not change the pace.
ValueTween<Vector3> MoveAlong(TweenedNode node, const std::vector<Vector3>& points, double seconds);

// Changes the local scale.
ValueTween<Vector3> ScaleTo(TweenedNode node, Vector3 scale, double seconds);
ValueTween<Vector3> ScaleTo(TweenedNode node, float scale, double seconds);

// Every Euler angle goes the short way round; half a turn goes through 0.
ValueTween<Vector3> RotateTo(TweenedNode node, Vector3 degrees, double seconds);
ValueTween<Vector3> LocalRotateTo(TweenedNode node, Vector3 degrees, double seconds);
// Turns a node on from its current rotation, about its own axes and by any number of turns.
ValueTween<Quaternion> RotateBy(TweenedNode node, Vector3 degrees, double seconds);
// Turns a node's forward axis towards a point of the world, also while the node moves.
ValueTween<Quaternion> LookAt(TweenedNode node, Vector3 point, double seconds);

// Pushes a node out by `strength`, then lets it swing back: `vibration` times, with `elasticity` from 0 (never beyond
// the rest) to 1.
ValueTween<Vector3> PunchPosition(TweenedNode node, Vector3 strength, double seconds, int vibration = 10,
                                  float elasticity = 1);
ValueTween<Vector3> PunchScale(TweenedNode node, Vector3 strength, double seconds, int vibration = 10,
                               float elasticity = 1);
ValueTween<Quaternion> PunchRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration = 10,
                                     float elasticity = 1);

// Lets a node tremble within `degrees`, less and less, until it rests as it was.
ValueTween<Quaternion> ShakeRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration = 10);
}
