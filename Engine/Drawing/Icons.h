#pragma once

#include <string_view>

namespace Corvalenta
{
// The code point of a picture that the icon font or the text font holds.
// Takes an icon's own name ("chevron-left"), or any name that contains a word the games use: "BurgerShopIcon"
// finds the cutlery, "Tree_03" the tree. 0 if nothing fits.
char32_t FindIcon(std::string_view name);

// Code points of the icon font; all others belong to the text fonts.
constexpr bool IsIcon(char32_t symbol)
{
    return symbol >= 0xF000 && symbol < 0xF300;
}
}
