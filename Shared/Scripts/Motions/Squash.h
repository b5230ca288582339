#pragma once

#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Shared
{
inline constexpr double SquashSeconds = 0.3;

// What things do as they land.
inline Tween Squash(TweenedNode node)
{
    return PunchScale(node, {0.2f, -0.2f, 0.2f}, SquashSeconds, 1, 0.2f);
}
}
