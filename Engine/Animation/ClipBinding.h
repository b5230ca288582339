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
    // `clip` and `pose` must outlive the binding.
    ClipBinding(const AnimationClip& clip, Node& root, AnimatedPose& pose, int layer);

    // Called before the first `Apply`, so that the nodes fade from where they are.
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

    // Returns false if the track changes no number of the pose.
    bool BindPose(const ClipTrack& track, Node& node);

    AnimatedPose& _pose;
    int _layer;
    std::vector<PoseTrack> _poseTracks;
    std::vector<OtherTrack> _otherTracks;
};
}
