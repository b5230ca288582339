#pragma once

#include "Engine/Animation/AnimatedPose.h"
#include "Engine/Animation/AnimationClip.h"

#include <functional>

namespace Corvalenta
{
// A clip's tracks, bound to the nodes and fields that they change.
class ClipBinding
{
public:
    // `clip` and `pose` outlive this.
    ClipBinding(const AnimationClip& clip, Node& root, AnimatedPose& pose, int layer);

    // Before the first `Apply`: what it moves comes from where it is.
    void FadeIn(double now, float seconds) const;

    void Apply(float time, double now) const;

private:
    struct PoseTrack
    {
        std::shared_ptr<PosedNode> Target;
        PosedNode::Part Part;
        int Axis;
        const Curve* Values;

        PoseChannel& Channel() const { return Target->Channel(Part, Axis); }
    };

    struct OtherTrack
    {
        Ref<Node> Target;
        std::function<void(float time)> Write;
    };

    // False if it is no track of the pose.
    bool BindPose(const ClipTrack& track, Node& node);

    AnimatedPose& _pose;
    int _layer;
    std::vector<PoseTrack> _poseTracks;
    std::vector<OtherTrack> _otherTracks;
};
}
