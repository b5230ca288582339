#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Corvalenta::Utils
{
// Adds sums of money and other counts. A result that does not fit into an int becomes the largest or smallest int.
constexpr int AddSaturated(int a, int b)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{a} + b, Limits::min(), Limits::max()));
}
}
