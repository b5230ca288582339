#include "Engine/Animation/ClipRun.h"

#include "Engine/Animation/ClipBinding.h"

namespace Corvalenta
{
ClipRun::ClipRun(const AnimationClip& clip, Node& root, AnimatedPose& pose, int layer, double time)
    : _clip(&clip), _pose(&pose), _layer(layer), _binding(std::make_shared<const ClipBinding>(clip, root, pose, layer))
{
    _cursor.Restart(time);
}

void ClipRun::Begin(const PoseChange& change) const
{
    _pose->LetGo(_layer, change);
    _binding->FadeIn(change.Time, change.FadeSeconds);
    Show(change.Time);
}

std::vector<const ClipEvent*> ClipRun::Advance(double seconds, double now, bool endsPass)
{
    auto events = _cursor.Advance(*_clip, seconds, endsPass);
    Show(now);
    return events;
}

void ClipRun::Rebind(Node& root)
{
    // The nodes of the old model keep their pose.
    _pose->LetGo(_layer, {});
    _binding = std::make_shared<const ClipBinding>(*_clip, root, *_pose, _layer);
}

void ClipRun::Show(double now) const
{
    // Showing a node may wake components that begin another clip here, and that replaces the binding.
    const auto binding = _binding;
    binding->Apply(_cursor.TimeIn(*_clip), now);
}
}
