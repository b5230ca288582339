#pragma once

#include <cstddef>
#include <string_view>

namespace Corvalenta::Utils
{
// The beginning of a text, as much of it as `maximum` allows. Lengths are those that outside services count, in UTF-16;
// characters stay whole.
std::string_view LimitText(std::string_view text, std::size_t maximum);
}
