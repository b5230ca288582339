/*
 * Creates random ids and converts them to and from Base64. Text that does not decode to exactly 16
 * bytes becomes an invalid id instead of an error, both here and when a field is read.
 */
#include "Utils/Values/ShortGuid.h"

#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/Base64.h"

#include <algorithm>
#include <random>

namespace Corvalenta::Utils
{
ShortGuid ShortGuid::New()
{
    std::random_device system;
    Guid guid;
    std::ranges::generate(guid, [&] { return static_cast<std::uint8_t>(system()); });
    // Marks the id as a random one (version 4, variant 1).
    guid[7] = (guid[7] & 0x0F) | 0x40;
    // The third group is little-endian, so its high byte with the version is byte 7 and not byte
    // 6. The variant begins the fourth group, which is not swapped.
    guid[8] = (guid[8] & 0x3F) | 0x80;
    return ShortGuid{guid};
}

ShortGuid ShortGuid::FromShortGuidString(std::string_view text)
{
    const auto bytes = FromBase64(text);
    Guid guid;
    // The size check also keeps the copy below inside the array.
    if (!bytes || bytes->size() != guid.size())
    {
        return {};
    }
    std::ranges::copy(*bytes, guid.begin());
    return ShortGuid{guid};
}

std::string ShortGuid::ToString() const
{
    return _guid ? ToBase64(*_guid) : std::string{};
}

const FieldType& FieldTypeOf(const ShortGuid*)
{
    static constexpr ValueKind<ShortGuid> type{WriteAsText<ShortGuid>, [](const Json& json)
                                               { return ShortGuid::FromShortGuidString(json.AsText()); }};
    return type;
}
}
