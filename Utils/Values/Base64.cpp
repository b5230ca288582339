/*
 * Converts bytes to Base64 and back. Both ways push their input into `bits` from the right and
 * take out finished groups from the left, 6 bits for a digit or 8 for a byte, while `bitCount`
 * tells how many bits are still waiting. Reading refuses the whole text at the first character
 * that is no digit.
 */
#include "Utils/Values/Base64.h"

#include <array>

namespace Corvalenta::Utils
{
namespace
{
constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Maps each possible byte to its digit, with -1 for all others, including `=`.
constexpr auto DigitValues = []
{
    std::array<std::int8_t, 256> values;
    values.fill(-1);
    for (std::size_t i = 0; i < Alphabet.size(); ++i)
    {
        values[static_cast<unsigned char>(Alphabet[i])] = static_cast<std::int8_t>(i);
    }
    return values;
}();
}

std::string ToBase64(std::span<const std::uint8_t> bytes)
{
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    std::uint32_t bits = 0;
    int bitCount = 0;
    for (const std::uint8_t byte : bytes)
    {
        bits = bits << 8 | byte;
        for (bitCount += 8; bitCount >= 6; bitCount -= 6)
        {
            // Bits already written remain above the waiting ones, so the mask must remove them.
            text += Alphabet[bits >> (bitCount - 6) & 63];
        }
    }
    if (bitCount > 0)
    {
        // The last digit is filled with zeros: a single byte leaves 2 bits, which move up by 4.
        text += Alphabet[bits << (6 - bitCount) & 63];
    }
    // One byte has given 2 digits and two bytes 3; `=` fills them up to 4.
    text.resize((text.size() + 3) / 4 * 4, '=');
    return text;
}

std::optional<std::vector<std::uint8_t>> FromBase64(std::string_view text)
{
    if (text.size() % 4 != 0)
    {
        return std::nullopt;
    }
    // At most two signs are padding; a third stays and is refused as no digit.
    for (int padding = 0; padding < 2 && text.ends_with('='); ++padding)
    {
        text.remove_suffix(1);
    }

    std::vector<std::uint8_t> bytes;
    bytes.reserve(text.size() * 3 / 4);
    std::uint32_t bits = 0;
    int bitCount = 0;
    for (const char digit : text)
    {
        const int value = DigitValues[static_cast<unsigned char>(digit)];
        if (value < 0)
        {
            return std::nullopt;
        }
        bits = bits << 6 | static_cast<std::uint32_t>(value);
        bitCount += 6;
        if (bitCount >= 8)
        {
            bitCount -= 8;
            // The cast keeps the lowest 8 bits and thereby drops those of earlier bytes.
            bytes.push_back(static_cast<std::uint8_t>(bits >> bitCount));
        }
    }
    return bytes;
}
}
