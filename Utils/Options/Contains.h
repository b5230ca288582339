#pragma once

#include <algorithm>
#include <ranges>

namespace Corvalenta::Utils
{
// Our standard library does not have `std::ranges::contains` yet.
template <std::ranges::input_range Range, class T>
bool Contains(const Range& range, const T& value)
{
    return std::ranges::find(range, value) != std::ranges::end(range);
}
}
