#pragma once

#include <string_view>

namespace Corvalenta
{
// Finds a symbol of the icon font or the text fonts and returns its code point. `name` is an icon's own name
// ("chevron-left") or any name that contains a word known from the games: "BurgerShopIcon" finds the cutlery, "Tree_03"
// the tree. Returns 0 if nothing fits.
char32_t FindIcon(std::string_view name);

// Whether the code point belongs to the icon font. All others belong to the text fonts.
constexpr bool IsIcon(char32_t symbol)
{
    return symbol >= 0xF000 && symbol < 0xF300;
}
}
