/*
 * Provides small movements for nodes, mostly as tweens that run on by themselves after the call.
 * `TurnTowards` differs, as it does the work of a single frame. Some build on each other:
 * `AnimateItems` lets an item hop, then `Land` adds an effect and calls `PunchLanding`. Chance
 * comes from the random generator of the engine.
 */
#include "Legacy/Scripts/Prototypes/Motions.h"

#include "Engine/Engine.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Legacy::Motions
{
namespace
{
constexpr float TurnsPerSecond = 5;
constexpr float HopDistance = 3;

Random& Dice()
{
    return Engine::Current().GetRandom();
}
}

Vector3 RandomizedVector3(Vector3 orgVector, Vector3 randVector)
{
    for (int axis = 0; axis < 3; ++axis)
    {
        // An axis of 5 with an amount of 2 ends between 3 and 7.
        orgVector[axis] += Dice().Float(-randVector[axis], randVector[axis]);
    }
    return orgVector;
}

Vector3 RandomizedVector3(Vector3 orgVector, float xRandomAmount, float yRandomAmount, float zRandomAmount)
{
    return RandomizedVector3(orgVector, {xRandomAmount, yRandomAmount, zRandomAmount});
}

Tween TweenPosition(Node& node, Vector3 start, Vector3 end, float tweenSpeed)
{
    // The distance plays no part: a `tweenSpeed` of 4 takes 0.25 seconds for any way. It must not
    // be 0.
    return MoveTo(node, end, 1 / tweenSpeed).From(start).Eased(Ease::Linear);
}

void TurnTowards(Node& node, Vector3 direction)
{
    const Vector3 level = WithY(Normalized(direction), 0);
    // A direction straight up or down has no level part left to look along, so the node keeps its
    // rotation.
    if (level != Vector3(0))
    {
        // Covers a share of the remaining angle. In a frame of 0.02 seconds that is 5 * 0.02 =
        // 0.1, so the turn slows down towards its end.
        node.SetLocalRotation(Slerp(node.LocalRotation(), LookRotation(level), TurnsPerSecond * DeltaTime()));
    }
}

Tween PunchLanding(Node& node, float scale)
{
    // Set before the punch too, so that it does not start from the squashed scale of an earlier
    // one.
    node.SetLocalScale(scale);
    return PunchScale(node, {0.2f, -0.2f, 0.2f}, 0.3, 1, 0.2f).OnDone([&node, scale] { node.SetLocalScale(scale); });
}

void Land(Node& node, const Template<Node>& effect, Vector2 footprint)
{
    // Without a parent, the effect stays in place when the node moves on. The footprint's y
    // becomes z: (2, 3) gives the scale (2, 1, 3).
    effect.Instantiate(nullptr, {node.Position()}).SetLocalScale({footprint.x, 1, footprint.y});
    PunchLanding(node);
}

// The parameters are copies, because the task goes on after the caller has returned. An item may
// disappear during the wait, so each one is checked after it.
Task<> AnimateItems(std::vector<Ref<Node>> items, Template<Node> effect, CancellationToken ct)
{
    for (const Ref<Node>& item : items)
    {
        co_await Delay(0.2);
        if (item)
        {
            item->SetActive(true);
            JumpTo(*item, item->Position(), 0.8f, 0.2).OnDone([item, effect] { Land(*item, effect, {1, 1}); });
        }
    }
}

void TurnAway(Node& node, Node& rotator, Vector3 position, Vector3 attacker)
{
    const Pose kept = rotator.WorldPose();
    node.SetRotation(LookRotation(WithY(position - attacker, position.y)));
    rotator.SetWorldPose(kept);
}

Tween Wobble(Node& model)
{
    return PunchRotation(model, {40, 0, 0}, 0.7, 4, 0.4f);
}

void Tumble(Node& node)
{
    const Vector3 ahead = Dice().OnSphere();
    // The random direction gives two of the angles. The roll around it is drawn separately.
    RotateTo(node, WithZ(ToEuler(LookRotation(ahead)), Dice().Float(0, 360)), TumbleSeconds);
}

Tween HopAway(Node& node)
{
    // The random offset loses its height, so the jump ends level with its start.
    return JumpTo(node, node.Position() + WithY(Dice().InSphere(), 0) * HopDistance, 4, 0.7);
}
}
