#pragma once

#include "Engine/Tweens/Tween.h"

#include <vector>

namespace Corvalenta
{
class Component;
class Node;

// A node, named by itself or by one of its components. The tween ends with whichever was named.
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

ValueTween<Vector3> MoveTo(TweenedNode node, Vector3 position, double seconds);
ValueTween<float> MoveXTo(TweenedNode node, float x, double seconds);
ValueTween<float> MoveYTo(TweenedNode node, float y, double seconds);
ValueTween<float> MoveZTo(TweenedNode node, float z, double seconds);
ValueTween<Vector3> LocalMoveTo(TweenedNode node, Vector3 position, double seconds);
ValueTween<float> LocalMoveXTo(TweenedNode node, float x, double seconds);
ValueTween<float> LocalMoveYTo(TweenedNode node, float y, double seconds);
ValueTween<float> LocalMoveZTo(TweenedNode node, float z, double seconds);

// In arcs that rise to `height` above the straight way.
ValueTween<Vector3> JumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count = 1);
ValueTween<Vector3> LocalJumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count = 1);

// A smooth way through all the points, at an even pace.
ValueTween<Vector3> MoveAlong(TweenedNode node, const std::vector<Vector3>& points, double seconds);

ValueTween<Vector3> ScaleTo(TweenedNode node, Vector3 scale, double seconds);
ValueTween<Vector3> ScaleTo(TweenedNode node, float scale, double seconds);

// Every Euler angle goes the short way round; half a turn goes through 0.
ValueTween<Vector3> RotateTo(TweenedNode node, Vector3 degrees, double seconds);
ValueTween<Vector3> LocalRotateTo(TweenedNode node, Vector3 degrees, double seconds);
// On top of the present rotation, about the node's own axes, any number of turns.
ValueTween<Quaternion> RotateBy(TweenedNode node, Vector3 degrees, double seconds);
// Turns forward towards a point of the world, also while the node moves.
ValueTween<Quaternion> LookAt(TweenedNode node, Vector3 point, double seconds);

// Out by `strength`, then swinging back: `vibration` times, with `elasticity` from 0 (never beyond the rest) to 1.
ValueTween<Vector3> PunchPosition(TweenedNode node, Vector3 strength, double seconds, int vibration = 10,
                                  float elasticity = 1);
ValueTween<Vector3> PunchScale(TweenedNode node, Vector3 strength, double seconds, int vibration = 10,
                               float elasticity = 1);
ValueTween<Quaternion> PunchRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration = 10,
                                     float elasticity = 1);

// Trembles within `strength`, less and less, and comes to rest where it was.
ValueTween<Vector3> ShakePosition(TweenedNode node, Vector3 strength, double seconds, int vibration = 10);
ValueTween<Quaternion> ShakeRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration = 10);
}
