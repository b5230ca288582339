/*
 * Moves nodes to the pose that clips want, number by number, and back to rest afterwards. Clips
 * set goals with `Want` and give them up with `LetGo`; nothing reaches a node until `Show`, which
 * reads its current values, lets each channel fade them and writes back the parts that changed.
 * The rest value is taken from the node when a channel is first used, so it is whatever stood
 * there before the clip.
 */
#include "Engine/Animation/AnimatedPose.h"

#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta
{
namespace
{
// Every rotation has two sets of angles: an arm raised overhead also reads as one that is turned round twice.
Vector3 PlainAngles(Quaternion rotation)
{
    const Vector3 angles = ToEuler(rotation);
    const auto isTurnedRound = [](float angle) { return std::abs(DeltaAngle(0, angle)) > 90; };
    // Turns (80, 180, 180) into (100, 0, 0), the same rotation, so that one axis can fade without
    // the other two swinging round.
    return isTurnedRound(angles.y) && isTurnedRound(angles.z) ? Vector3(180 - angles.x, angles.y - 180, angles.z - 180)
                                                              : angles;
}
}

void PoseChannel::Want(float value, int layer)
{
    // A lower layer can't displace a higher one: if layer 1 wants 5 and layer 0 then wants 3, the
    // goal stays 5 until layer 1 lets go.
    if (_goal != Goal::Wanted || layer >= _layer)
    {
        _goal = Goal::Wanted;
        _layer = layer;
        _wanted = value;
    }
}

void PoseChannel::LetGo(int layer, const PoseChange& change)
{
    if (_goal != Goal::Rest && layer == _layer)
    {
        _goal = change.KeepsPose ? Goal::Kept : Goal::Rest;
        BeginFade(change.Time, change.FadeSeconds);
    }
}

void PoseChannel::BeginFade(double now, float seconds)
{
    _fadeBegun = now;
    _fadeSeconds = seconds;
    _isFadeNew = true;
}

bool PoseChannel::Update(float& value, double now, bool isAngle)
{
    const bool isWanted = _goal == Goal::Wanted;
    // A kept number is left to the node, but stays taken, so a later clip does not mistake the
    // kept pose for rest.
    if (!isWanted && (!_isTaken || _goal == Goal::Kept))
    {
        return false;
    }
    if (!std::exchange(_isTaken, true))
    {
        _rest = value;
    }
    const float goal = isWanted ? _wanted : _rest;
    if (std::exchange(_isFadeNew, false))
    {
        // With a goal of 350 and a value of 10, the fade starts at 370 and turns 20 degrees, not
        // 340.
        _from = isAngle ? goal + DeltaAngle(goal, value) : value;
    }
    const auto passed = static_cast<float>(now - _fadeBegun);
    // A time before the fade's beginning means that the component has been given another clock. The fade ends then:
    // otherwise it would begin again as soon as that clock gets there.
    if (passed < 0 || passed >= _fadeSeconds)
    {
        _fadeSeconds = 0;
    }
    const bool isFading = _fadeSeconds > 0;
    value = isFading ? glm::mix(_from, goal, glm::smoothstep(0.0f, _fadeSeconds, passed)) : goal;
    // Once the way back to rest is over, the exact rest value is written one last time and the
    // channel is released.
    _isTaken = isWanted || isFading;
    return true;
}

bool PosedNode::IsTaken(Part part) const
{
    return std::ranges::any_of(_channels[part], &PoseChannel::IsTaken);
}

bool PosedNode::Update(Part part, Vector3& values, double now)
{
    bool isChanged = false;
    for (int axis = 0; axis < 3; ++axis)
    {
        // `|=` has no short circuit, so all three axes move on even if the first has already
        // changed.
        isChanged |= Channel(part, axis).Update(values[axis], now, part == Rotation);
    }
    return isChanged;
}

void PosedNode::LetGo(int layer, const PoseChange& change)
{
    for (auto& part : _channels)
    {
        std::ranges::for_each(part, [&](PoseChannel& channel) { channel.LetGo(layer, change); });
    }
}

void PosedNode::Show(double now)
{
    Node* const node = _node.Get();
    if (!node)
    {
        return;
    }
    if (Vector3 position = node->LocalPosition(); Update(Position, position, now))
    {
        node->SetLocalPosition(position);
    }
    ShowRotation(*node, now);
    if (Vector3 scale = node->LocalScale(); Update(Scale, scale, now))
    {
        node->SetLocalScale(scale);
    }
}

void PosedNode::ShowRotation(Node& node, double now)
{
    // A difference from what was last written means that something else has turned the node, so
    // the kept angles no longer hold.
    if (std::exchange(_rotation, node.LocalRotation()) != node.LocalRotation())
    {
        _angles = PlainAngles(_rotation);
    }
    if (Update(Rotation, _angles, now))
    {
        _rotation = FromEuler(_angles);
        node.SetLocalRotation(_rotation);
    }
}

const std::shared_ptr<PosedNode>& AnimatedPose::Find(Node& node)
{
    // Drops nodes that are gone. This and the insertion below can move the elements, so the
    // returned reference holds only until the next call.
    std::erase_if(_nodes, [](const auto& posed) { return !posed->GetNode(); });
    const auto found = std::ranges::find(_nodes, &node, &PosedNode::GetNode);
    return found != _nodes.end() ? *found : _nodes.emplace_back(std::make_shared<PosedNode>(node));
}

void AnimatedPose::LetGo(int layer, const PoseChange& change)
{
    for (const auto& node : _nodes)
    {
        node->LetGo(layer, change);
    }
}

void AnimatedPose::Show(double now)
{
    for (const auto& node : _nodes)
    {
        node->Show(now);
    }
}
}
