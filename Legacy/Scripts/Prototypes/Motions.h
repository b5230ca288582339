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

// Each axis changed by up to its amount, either way; x is drawn first.
Vector3 RandomizedVector3(Vector3 orgVector, Vector3 randVector);
Vector3 RandomizedVector3(Vector3 orgVector, float xRandomAmount, float yRandomAmount, float zRandomAmount);

// Along a straight line, by `tweenSpeed` times its length per second.
Tween TweenPosition(Node& node, Vector3 start, Vector3 end, float tweenSpeed);
// This frame's part of a turn about the upright axis.
void TurnTowards(Node& node, Vector3 direction);

// Squashes what has landed, and leaves it with that scale.
Tween PunchLanding(Node& node, float scale = 1);
// The same with an effect below it, as large as its footprint.
void Land(Node& node, const Template<Node>& effect, Vector2 footprint);
// One after the other they appear, hop and land.
Task<> AnimateItems(std::vector<Ref<Node>> items, Template<Node> effect, CancellationToken ct);

// Turns `node` to look away from an attacker, so that a wobble leans that way, while `rotator` below it stays as it is.
void TurnAway(Node& node, Node& rotator, Vector3 position, Vector3 attacker);
Tween Wobble(Node& model);
// To any rotation.
void Tumble(Node& node);
// In a high arc to a place nearby.
Tween HopAway(Node& node);
}
