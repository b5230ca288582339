#pragma once

#include <cmath>

namespace Corvalenta::Shared
{
// The factor below the needle of the template "Shared/RewardWheel". The angle is in degrees from straight up.
inline int RewardWheelFactor(float degrees)
{
    const float away = std::abs(std::remainder(degrees, 360.0f));
    return away <= 20 ? 4 : away <= 72 ? 2 : 3;
}
}
