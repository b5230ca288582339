#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"

#include <vector>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Legacy::Motions
{
// Movements that the prototypes have in common.

inline constexpr double TumbleSeconds = 0.69;

// Changes each axis at random, by at most its amount in either direction. Random numbers are drawn for x first, then y,
// then z.
Vector3 RandomizedVector3(Vector3 orgVector, Vector3 randVector);
Vector3 RandomizedVector3(Vector3 orgVector, float xRandomAmount, float yRandomAmount, float zRandomAmount);

// Moves the node along a straight line in 1 / `tweenSpeed` seconds.
Tween TweenPosition(Node& node, Vector3 start, Vector3 end, float tweenSpeed);
// Must be called in every frame. Turns the node a little further towards `direction`, about the vertical axis.
void TurnTowards(Node& node, Vector3 direction);

// Squashes an object that has landed. Afterwards it has the scale `scale`.
Tween PunchLanding(Node& node, float scale = 1);
// Like `PunchLanding`, with an effect on the ground that is as large as `footprint`.
void Land(Node& node, const Template<Node>& effect, Vector2 footprint);
// Lets the items appear one after the other, each with a small hop.
Task<> AnimateItems(std::vector<Ref<Node>> items, Template<Node> effect, CancellationToken ct);

// Turns `node` away from an attacker, so that a following `Wobble` leans in that direction. `rotator`, a node below it,
// keeps its pose, so the visible model does not turn.
void TurnAway(Node& node, Node& rotator, Vector3 position, Vector3 attacker);
Tween Wobble(Node& model);
// Turns the node to a random rotation.
void Tumble(Node& node);
// Lets the node jump in a high arc to a random place nearby.
Tween HopAway(Node& node);
}
