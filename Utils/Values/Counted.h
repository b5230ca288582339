/*
 * Puts an amount before its noun, where 1 alone takes `one`, so 0 takes `many`.
 */
#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

namespace Corvalenta::Utils
{
// "1 hat", "2 hats".
inline std::string Counted(int amount, std::string_view one, std::string_view many)
{
    return fmt::format("{} {}", amount, amount == 1 ? one : many);
}
}
