#pragma once

#include "Engine/Math/Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
// One character or sprite of a text, with the look that the text's tags give it.
struct RichSymbol
{
    char32_t Character = 0;
    std::string Sprite{}; // the name of its picture; `Character` is 0 then
    std::optional<Color> Tint{};
    float Size = 0;
    bool IsBold = false;
};

// Reads a text with the tags that `TextLayout` lists. Damaged UTF-8 gives the mark for unknown symbols.
std::vector<RichSymbol> ReadRichText(std::string_view text, float size, bool isBold);
}
