#pragma once

#include "Engine/Animation/ClipCursor.h"

#include <memory>

namespace Corvalenta
{
class AnimatedPose;
class ClipBinding;
class Node;
struct PoseChange;

// A clip being played on a node and those below it. `now` is the time on the player's clock, by which poses fade.
class ClipRun
{
public:
    ClipRun() = default;
    // `clip` and `pose` must outlive the run.
    ClipRun(const AnimationClip& clip, Node& root, AnimatedPose& pose, int layer, double time);

    const AnimationClip& Clip() const { return *_clip; }
    const ClipCursor& Cursor() const { return _cursor; }

    // Takes the pose over from the clip before it in its layer, and shows its first moment.
    void Begin(const PoseChange& change) const;
    // Shows the new moment and returns the events on the way to it. `endsPass` says that the step comes to the end of a
    // pass, and that no other pass follows.
    std::vector<const ClipEvent*> Advance(double seconds, double now, bool endsPass = false);
    // Looks for the animated nodes again.
    void Rebind(Node& root);

private:
    void Show(double now) const;

    const AnimationClip* _clip = nullptr;
    AnimatedPose* _pose = nullptr;
    int _layer = 0;
    std::shared_ptr<const ClipBinding> _binding;
    ClipCursor _cursor;
};
}
