#pragma once

#include "Engine/Math/Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
// One character or sprite of a text whose tags were read.
struct RichSymbol
{
    char32_t Character = 0;
    std::string Sprite{}; // its name; the character is 0 then
    std::optional<Color> Tint{};
    float Size = 0;
    bool IsBold = false;
};

// `TextLayout` names the tags. Damaged UTF-8 gives the mark for unknown symbols.
std::vector<RichSymbol> ReadRichText(std::string_view text, float size, bool isBold);
}
