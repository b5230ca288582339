#pragma once

#include "Engine/Animation/ClipBinding.h"
#include "Engine/Animation/ClipCursor.h"

#include <memory>

namespace Corvalenta
{
// A clip being played on the nodes below one of them.
class ClipRun
{
public:
    ClipRun() = default;
    // `clip` outlives this.
    ClipRun(const AnimationClip& clip, Node& root, double time);

    const AnimationClip& Clip() const { return *_clip; }
    const ClipCursor& Cursor() const { return _cursor; }

    // Shows the new moment and returns the events on the way to it.
    std::vector<const ClipEvent*> Advance(double seconds, bool endsPass = false);
    void Show() const;
    // Looks for the animated nodes again.
    void Rebind(Node& root) { _binding = std::make_shared<const ClipBinding>(*_clip, root); }

private:
    const AnimationClip* _clip = nullptr;
    std::shared_ptr<const ClipBinding> _binding;
    ClipCursor _cursor;
};
}
