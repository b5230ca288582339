#include "Utils/Values/TextLimit.h"

namespace Corvalenta::Utils
{
std::string_view LimitText(std::string_view text, std::size_t maximum)
{
    std::size_t length = 0;
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        const auto byte = static_cast<unsigned char>(text[i]);
        const bool isInsideCharacter = (byte & 0xC0) == 0x80;
        // A character of four bytes takes two units in UTF-16, all others take one.
        length += isInsideCharacter ? 0 : byte >= 0xF0 ? 2 : 1;
        if (length > maximum)
        {
            return text.substr(0, i);
        }
    }
    return text;
}
}
