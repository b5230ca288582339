/*
 * Builds the path of a breadcrumb and cuts it from the front to a length in UTF-16 units.
 */
#include "Utils/Values/BreadCrumb.h"

#include <fmt/ranges.h>

namespace Corvalenta::Utils
{
std::string BreadCrumb::ToTruncatedString(std::size_t maximum) const
{
    std::size_t start = _path.size();
    // Walks back from the end. `start` moves only at the first byte of a character, so the cut
    // never splits one: "a.shop" with a maximum of 3 gives "hop".
    for (std::size_t next = start; next > 0;)
    {
        --next;
        const auto byte = static_cast<unsigned char>(_path[next]);
        const bool isInsideCharacter = (byte & 0xC0) == 0x80;
        if (isInsideCharacter)
        {
            continue;
        }
        // A character of four bytes takes two units in UTF-16, all others take one.
        const std::size_t length = byte >= 0xF0 ? 2 : 1;
        if (length > maximum)
        {
            break;
        }
        maximum -= length;
        start = next;
    }
    return _path.substr(start);
}

std::string BreadCrumb::Join(std::initializer_list<std::string_view> elements)
{
    return fmt::format("{}", fmt::join(elements, "."));
}
}
