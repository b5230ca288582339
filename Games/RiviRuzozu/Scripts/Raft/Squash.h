#pragma once

#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::RiviRuzozu
{
inline constexpr double SquashSeconds = 0.3;

// What a log, a piece of metal or a cannon does as it lands on a raft.
inline Tween Squash(TweenedNode node)
{
    return PunchScale(node, {0.2f, -0.2f, 0.2f}, SquashSeconds, 1, 0.2f);
}
}
