#include "Engine/Animation/ClipRun.h"

namespace Corvalenta
{
ClipRun::ClipRun(const AnimationClip& clip, Node& root, double time) : _clip(&clip)
{
    Rebind(root);
    _cursor.Restart(time);
}

std::vector<const ClipEvent*> ClipRun::Advance(double seconds, bool endsPass)
{
    auto events = _cursor.Advance(*_clip, seconds, endsPass);
    Show();
    return events;
}

void ClipRun::Show() const
{
    // Showing a node may wake components that begin another clip here.
    const auto binding = _binding;
    binding->Apply(_cursor.TimeIn(*_clip));
}
}
