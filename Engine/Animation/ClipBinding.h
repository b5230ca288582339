#pragma once

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Core/Ref.h"

#include <functional>

namespace Corvalenta
{
class Node;

// A clip's tracks, bound to the nodes and fields that they change.
class ClipBinding
{
public:
    ClipBinding() = default;
    // `clip` outlives this.
    ClipBinding(const AnimationClip& clip, Node& root);

    void Apply(float time) const;

private:
    struct Track
    {
        Ref<Node> Target;
        std::function<void(float time)> Write;
    };

    std::vector<Track> _tracks;
};
}
