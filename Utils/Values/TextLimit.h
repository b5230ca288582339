#pragma once

#include <cstddef>
#include <string_view>

namespace Corvalenta::Utils
{
// The longest beginning of `text` that is at most `maximum` UTF-16 units long, which is how outside services count.
// Characters are never split.
std::string_view LimitText(std::string_view text, std::size_t maximum);
}
