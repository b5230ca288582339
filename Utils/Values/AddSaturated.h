#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvalenta::Utils
{
// For sums of money: a sum beyond the range of int stays at its nearest end.
constexpr int AddSaturated(int a, int b)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{a} + b, Limits::min(), Limits::max()));
}
}
