/*
 * Packs flags into bytes and hands these to the Base64 functions, and takes the same way back when
 * reading. `Write` and `Read` deal with the kind of JSON and with a list that does not exist,
 * while `Pack` and `Unpack` do the work on the bytes. Both sides find a flag through `ByteOf` and
 * `BitOf`, so a change to either function changes the format of saved files.
 */
#include "Utils/Values/BoolListToString.h"

#include "Engine/Json/Json.h"
#include "Utils/Values/Base64.h"

#include <fmt/format.h>

namespace Corvalenta::Utils
{
namespace
{
constexpr std::size_t SizeOfCount = 4;

std::size_t ByteOf(std::size_t flag)
{
    // Flag 10 lies in byte 4 + 10 / 8 = 5.
    return SizeOfCount + flag / 8;
}

std::uint8_t BitOf(std::size_t flag)
{
    // `%` binds tighter than `>>`: flag 10 gives 0x80 >> 2 = 0x20.
    return 0x80 >> flag % 8;
}

std::string Pack(const std::vector<bool>& flags)
{
    if (flags.empty())
    {
        return {};
    }
    // The byte of the last flag sets the size: 9 flags need ByteOf(8) + 1 = 6 bytes. An empty list
    // must have returned before, since `size() - 1` would wrap around.
    std::vector<std::uint8_t> bytes(ByteOf(flags.size() - 1) + 1);
    for (std::size_t i = 0; i < SizeOfCount; ++i)
    {
        bytes[i] = static_cast<std::uint8_t>(flags.size() >> (SizeOfCount - 1 - i) * 8);
    }
    for (std::size_t i = 0; i < flags.size(); ++i)
    {
        bytes[ByteOf(i)] |= flags[i] ? BitOf(i) : 0;
    }
    return ToBase64(bytes);
}

std::vector<bool> Unpack(const std::string& text)
{
    if (text.empty())
    {
        return {};
    }
    const auto bytes = FromBase64(text);
    if (!bytes || bytes->size() < SizeOfCount)
    {
        throw JsonError{fmt::format("BoolListToString: '{}' is no list of flags", text)};
    }
    std::size_t count = 0;
    for (std::size_t i = 0; i < SizeOfCount; ++i)
    {
        count = count << 8 | (*bytes)[i];
    }
    // Also rejects negative counts, which as unsigned numbers are larger than any text can hold.
    if (count > (bytes->size() - SizeOfCount) * 8)
    {
        throw JsonError{fmt::format("BoolListToString: '{}' holds fewer flags than it says", text)};
    }
    // The check above keeps `ByteOf(i)` inside the bytes for every flag below `count`.
    std::vector<bool> flags(count);
    for (std::size_t i = 0; i < count; ++i)
    {
        flags[i] = (*bytes)[ByteOf(i)] & BitOf(i);
    }
    return flags;
}
}

Json BoolListToString::Write(const Lazy<std::vector<bool>>& flags)
{
    return flags.Exists() ? Json{Pack(*flags)} : Json{};
}

Lazy<std::vector<bool>> BoolListToString::Read(const Json& json)
{
    Lazy<std::vector<bool>> flags;
    if (json.IsText())
    {
        flags.Edit() = Unpack(json.AsText());
    }
    else if (!json.IsNull())
    {
        throw JsonError{fmt::format("BoolListToString: Unexpected token type for bool list: {}", json.KindName())};
    }
    // Null leaves the list as constructed, the counterpart of the null that `Write` returns.
    return flags;
}
}
