/*
 * Turns text without visible content into a missing value by taking known blanks off its front
 * until none or something else is left.
 */
#include "Utils/Options/Options.h"

#include <algorithm>
#include <string_view>

namespace Corvalenta::Utils
{
namespace
{
using namespace std::string_view_literals;

// All white space that players may type or paste, in UTF-8.
constexpr std::string_view WhiteSpace[] = {
    " "sv,      "\t"sv,     "\n"sv,     "\v"sv,     "\f"sv,     "\r"sv,     "\u0085"sv, "\u00A0"sv, "\u1680"sv,
    "\u2000"sv, "\u2001"sv, "\u2002"sv, "\u2003"sv, "\u2004"sv, "\u2005"sv, "\u2006"sv, "\u2007"sv, "\u2008"sv,
    "\u2009"sv, "\u200A"sv, "\u2028"sv, "\u2029"sv, "\u202F"sv, "\u205F"sv, "\u3000"sv};

bool IsWhiteSpace(std::string_view text)
{
    // Empty text skips the loop and counts as white space.
    while (!text.empty())
    {
        const auto* blank = std::ranges::find_if(WhiteSpace, [&](auto space) { return text.starts_with(space); });
        if (blank == std::end(WhiteSpace))
        {
            return false;
        }
        text.remove_prefix(blank->size());
    }
    return true;
}
}

std::optional<std::string> FilterNullOrWhiteSpace(std::optional<std::string> text)
{
    if (text && IsWhiteSpace(*text))
    {
        text.reset();
    }
    return text;
}
}
