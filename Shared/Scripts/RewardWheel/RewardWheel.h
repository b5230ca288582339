#pragma once

#include <cmath>

namespace Corvalenta::Shared
{
// By how much the reward is multiplied when the needle of the template "Shared/RewardWheel" stops at `degrees`.
// Straight up is 0.
inline int RewardWheelFactor(float degrees)
{
    const float away = std::abs(std::remainder(degrees, 360.0f));
    // The template draws its fields with the same edges.
    return away <= 20 ? 4 : away <= 72 ? 2 : 3;
}
}
