/*
 * Trims and lowers text byte by byte. `Trim` returns a view into the caller's text, which must
 * outlive it, while `ToLower` returns a copy.
 */
#include "Utils/Values/Texts.h"

#include <algorithm>

namespace Corvalenta::Utils
{
std::string_view Trim(std::string_view text)
{
    constexpr std::string_view blanks = " \t\n\v\f\r";
    const std::size_t first = text.find_first_not_of(blanks);
    // Text of blanks alone needs its own case, since `substr` throws for a start of `npos`.
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

std::string ToLower(std::string_view text)
{
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char letter)
                           { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter; });
    return lower;
}
}
