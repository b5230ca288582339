/*
 * Builds the tweens that move, scale and turn a scene node. A function here pairs an accessor,
 * whose lambdas read and write one property of the node, with an optional path that turns start,
 * end and progress into the value in between. Both go to `StartTween`, which starts the motion and
 * returns its handle. The tween belongs to the object that was passed, but the lambdas hold a
 * plain reference to the node and do not keep it alive.
 */
#include "Engine/Tweens/NodeTweens.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Component.h"
#include "Engine/Splines/SplineCurve.h"
#include "Engine/Tweens/Oscillation.h"

#include <cmath>

namespace Corvalenta
{
namespace
{
using Detail::StartTween;
using Detail::ValueAccess;
using VectorPath = Detail::ValueMotion<Vector3>::Path;
using RotationPath = Detail::ValueMotion<Quaternion>::Path;

ValueAccess<Vector3> WorldPosition(Node& node)
{
    return {[&node] { return node.Position(); }, [&node](const Vector3& position) { node.SetPosition(position); }};
}

ValueAccess<Vector3> LocalPosition(Node& node)
{
    return {[&node] { return node.LocalPosition(); },
            [&node](const Vector3& position) { node.SetLocalPosition(position); }};
}

ValueAccess<Vector3> Scale(Node& node)
{
    return {[&node] { return node.LocalScale(); }, [&node](const Vector3& scale) { node.SetLocalScale(scale); }};
}

ValueAccess<Quaternion> WorldRotation(Node& node)
{
    return {[&node] { return node.Rotation(); }, [&node](const Quaternion& rotation) { node.SetRotation(rotation); }};
}

ValueAccess<Quaternion> LocalRotation(Node& node)
{
    return {[&node] { return node.LocalRotation(); },
            [&node](const Quaternion& rotation) { node.SetLocalRotation(rotation); }};
}

// Wraps a rotation accessor so that a tween can work in degrees. The inner functions are copied
// into the new lambdas, so the accessor passed in may go away.
ValueAccess<Vector3> EulerAngles(ValueAccess<Quaternion> rotation)
{
    return {[get = rotation.Get] { return ToEuler(get()); },
            [set = rotation.Set](const Vector3& degrees) { set(FromEuler(degrees)); }};
}

// Tweens one coordinate as a plain number, with `axis` 0, 1 or 2 for x, y or z.
ValueTween<float> MoveAxisTo(const TweenedNode& node, ValueAccess<Vector3> position, int axis, float to, double seconds)
{
    auto set = [position, axis](const float& value)
    {
        // The position is read anew for each write, so the other two coordinates keep what other
        // code gave them. A tween of x and one of y can thus run on the same node together.
        Vector3 changed = position.Get();
        changed[axis] = value;
        position.Set(changed);
    };
    return StartTween<float>(&node.Target(), {[position, axis] { return position.Get()[axis]; }, std::move(set)}, to,
                             seconds);
}

VectorPath Arcs(float height, int count)
{
    return [height, count](const Vector3& from, const Vector3& to, float way)
    {
        // The clamp matters for easings that overshoot: at a `way` of 1.1 the share is 0, so no
        // further jump begins, while the mix below still gets 1.1. With a height of 2 and two
        // jumps, a `way` of 0.25 gives a share of 0.5 and a lift of 2 * 4 * 0.5 * 0.5 = 2, the top
        // of the first arc.
        const float jumps = Clamp01(way) * static_cast<float>(count);
        const float share = jumps - std::floor(jumps);
        // A parabola: 0 at both ends of a jump, and `height` in the middle.
        return Detail::Mix(from, to, way) + Axis::Up * (height * 4 * share * (1 - share));
    };
}

// Because of rounding, half a turn may read as a little more than 180 degrees.
constexpr float HalfTurn = 180.01f;

float ShortTurn(float from, float to)
{
    // Both angles are measured from 0 and then subtracted, which fixes the direction of a half
    // turn: from 90 to -90 gives -180, through 0. From 170 to -170 gives -340, which is more than
    // half a turn and becomes 20.
    const float turn = DeltaAngle(0, to) - DeltaAngle(0, from);
    return std::abs(turn) > HalfTurn ? turn - std::copysign(360.0f, turn) : turn;
}

// The result may leave the usual range of angles: from 350 to 10 it ends at 370, which is the same
// rotation.
Vector3 TurnEachAxis(const Vector3& from, const Vector3& to, float way)
{
    return from + Vector3{ShortTurn(from.x, to.x), ShortTurn(from.y, to.y), ShortTurn(from.z, to.z)} * way;
}

// The curve begins where the node is when the tween begins.
struct AlongPoints
{
    std::vector<SplinePoint> Points; // the first one is set when the tween begins
    SplineCurve Curve;

    Vector3 operator()(const Vector3& from, const Vector3& to, float way)
    {
        // The start is known only once the tween plays, so the curve is built in the first call,
        // and again if a later call brings another start.
        if (Curve.Length() == 0 || Points.front().Position != from)
        {
            Points.front().Position = from;
            Curve = SplineCurve(Points);
        }
        // Returning `to` itself lands the node exactly on the last point and holds it there when
        // an easing goes beyond 1.
        return way >= 1 ? to : Curve.Evaluate(way).Position;
    }
};

// The end value plays no part in this path. `PunchAt` is 0 at both ends, so the path starts and
// finishes at `from`.
VectorPath Punch(Vector3 strength, int vibration, float elasticity)
{
    return [=](const Vector3& from, const Vector3&, float way)
    { return from + strength * Detail::PunchAt(way, vibration, elasticity); };
}
}

TweenedNode::TweenedNode(Node& node) : _target(&node), _node(&node) {}

// `KillTweens` finds such a tween by the component, although it is the node that changes.
TweenedNode::TweenedNode(Component& component) : _target(&component), _node(&component.GetNode()) {}

ValueTween<Vector3> MoveTo(TweenedNode node, Vector3 position, double seconds)
{
    return StartTween(&node.Target(), WorldPosition(node.GetNode()), position, seconds);
}
ValueTween<float> MoveXTo(TweenedNode node, float x, double seconds)
{
    return MoveAxisTo(node, WorldPosition(node.GetNode()), 0, x, seconds);
}
ValueTween<float> MoveYTo(TweenedNode node, float y, double seconds)
{
    return MoveAxisTo(node, WorldPosition(node.GetNode()), 1, y, seconds);
}
ValueTween<float> MoveZTo(TweenedNode node, float z, double seconds)
{
    return MoveAxisTo(node, WorldPosition(node.GetNode()), 2, z, seconds);
}
ValueTween<Vector3> LocalMoveTo(TweenedNode node, Vector3 position, double seconds)
{
    return StartTween(&node.Target(), LocalPosition(node.GetNode()), position, seconds);
}
ValueTween<float> LocalMoveYTo(TweenedNode node, float y, double seconds)
{
    return MoveAxisTo(node, LocalPosition(node.GetNode()), 1, y, seconds);
}
ValueTween<float> LocalMoveZTo(TweenedNode node, float z, double seconds)
{
    return MoveAxisTo(node, LocalPosition(node.GetNode()), 2, z, seconds);
}

ValueTween<Vector3> JumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count)
{
    return StartTween(&node.Target(), WorldPosition(node.GetNode()), position, seconds, Arcs(height, count));
}
// The arcs are added to the local position, so they rise along the up axis of the parent's space,
// not of the world.
ValueTween<Vector3> LocalJumpTo(TweenedNode node, Vector3 position, float height, double seconds, int count)
{
    return StartTween(&node.Target(), LocalPosition(node.GetNode()), position, seconds, Arcs(height, count));
}

ValueTween<Vector3> MoveAlong(TweenedNode node, const std::vector<Vector3>& points, double seconds)
{
    // The current position only holds the first place, as `AlongPoints` replaces it if the node
    // has moved by the time the tween begins. It also keeps the list from being empty: without any
    // points, the end is where the node is now.
    AlongPoints path{{SplinePoint{node.GetNode().Position()}}, {}};
    for (const Vector3& point : points)
    {
        path.Points.push_back({point});
    }
    // Read before the path is moved from, because the order in which arguments are evaluated is
    // not fixed.
    const Vector3 end = path.Points.back().Position;
    return StartTween<Vector3>(&node.Target(), WorldPosition(node.GetNode()), end, seconds, std::move(path));
}

ValueTween<Vector3> ScaleTo(TweenedNode node, Vector3 scale, double seconds)
{
    return StartTween(&node.Target(), Scale(node.GetNode()), scale, seconds);
}
ValueTween<Vector3> ScaleTo(TweenedNode node, float scale, double seconds)
{
    return ScaleTo(node, Vector3{scale}, seconds);
}

// The start is whatever angles `ToEuler` gives for the current rotation, which need not be the
// ones it was once set with.
ValueTween<Vector3> RotateTo(TweenedNode node, Vector3 degrees, double seconds)
{
    return StartTween<Vector3>(&node.Target(), EulerAngles(WorldRotation(node.GetNode())), degrees, seconds,
                               TurnEachAxis);
}
ValueTween<Vector3> LocalRotateTo(TweenedNode node, Vector3 degrees, double seconds)
{
    return StartTween<Vector3>(&node.Target(), EulerAngles(LocalRotation(node.GetNode())), degrees, seconds,
                               TurnEachAxis);
}

ValueTween<Quaternion> RotateBy(TweenedNode node, Vector3 degrees, double seconds)
{
    // The degrees are scaled before they become a quaternion, so whole turns survive: 720 degrees
    // at a `way` of 0.25 is a turn by 180. A blend towards a final quaternion would see no
    // difference between 720 and 0. The path ignores the end value, so an empty one is passed
    // below.
    RotationPath path = [degrees](const Quaternion& from, const Quaternion&, float way)
    { return from * FromEuler(degrees * way); };
    return StartTween(&node.Target(), LocalRotation(node.GetNode()), Quaternion(), seconds, std::move(path));
}

ValueTween<Quaternion> LookAt(TweenedNode node, Vector3 point, double seconds)
{
    // The direction is worked out anew in each call from where the node is then, while `from`
    // remains the start of the blend.
    RotationPath path = [&tweened = node.GetNode(), point](const Quaternion& from, const Quaternion&, float way)
    { return Detail::Mix(from, LookRotation(point - tweened.Position()), way); };
    return StartTween(&node.Target(), WorldRotation(node.GetNode()), Quaternion(), seconds, std::move(path));
}

ValueTween<Vector3> PunchPosition(TweenedNode node, Vector3 strength, double seconds, int vibration, float elasticity)
{
    return StartTween(&node.Target(), LocalPosition(node.GetNode()), Vector3(), seconds,
                      Punch(strength, vibration, elasticity));
}
// The strength is added to the scale, not multiplied with it. A scale of 1 with a strength of 0.2,
// 10 vibrations and an elasticity of 0.5 first peaks at 1.2, then dips to about 0.91.
ValueTween<Vector3> PunchScale(TweenedNode node, Vector3 strength, double seconds, int vibration, float elasticity)
{
    return StartTween(&node.Target(), Scale(node.GetNode()), Vector3(), seconds,
                      Punch(strength, vibration, elasticity));
}
ValueTween<Quaternion> PunchRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration, float elasticity)
{
    // The offset is applied to the start rotation, not to the current one, so the swings do not
    // add up from frame to frame.
    RotationPath path = [=](const Quaternion& from, const Quaternion&, float way)
    { return from * FromEuler(degrees * Detail::PunchAt(way, vibration, elasticity)); };
    return StartTween(&node.Target(), LocalRotation(node.GetNode()), Quaternion(), seconds, std::move(path));
}

ValueTween<Quaternion> ShakeRotation(TweenedNode node, Vector3 degrees, double seconds, int vibration)
{
    // Each axis trembles by its own noise, so an axis with 0 degrees stays still.
    RotationPath path = [=](const Quaternion& from, const Quaternion&, float way)
    { return from * FromEuler(degrees * Detail::ShakeAt(way, vibration)); };
    return StartTween(&node.Target(), LocalRotation(node.GetNode()), Quaternion(), seconds, std::move(path));
}
}
