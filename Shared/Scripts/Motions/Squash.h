#pragma once

#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::Shared
{
inline constexpr double SquashSeconds = 0.3;

// Flattens the node for a moment, as if it had just landed.
inline Tween Squash(TweenedNode node)
{
    return PunchScale(node, {0.2f, -0.2f, 0.2f}, SquashSeconds, /*vibration=*/1, /*elasticity=*/0.2f);
}
}
