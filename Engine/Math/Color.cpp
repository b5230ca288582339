/*
 * Converts colors to and from text and hue, saturation and value, and mixes them. Text has only
 * 256 steps per channel, so a color that went through `ToString` and `Parse` may come back
 * slightly changed.
 */
#include "Engine/Math/Color.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

namespace Corvalenta
{
namespace
{
int ToByte(float channel)
{
    // NaN fails the comparison and gives 0, so it never reaches `std::lround`. 0.5 becomes 127.5
    // and is rounded to 128.
    return channel >= 0 ? static_cast<int>(std::lround(std::min(channel, 1.0f) * 255)) : 0;
}
}

std::optional<Color> Color::Parse(std::string_view text)
{
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9))
    {
        return std::nullopt;
    }
    std::uint32_t bytes = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bytes, 16);
    // `from_chars` stops without an error at the first character that is no hex digit, so
    // "#12345G" is caught only by comparing `end`.
    if (error != std::errc{} || end != text.data() + text.size())
    {
        return std::nullopt;
    }
    if (text.size() == 7)
    {
        // Puts red into the top byte as in the long form: "#FF8000" becomes 0xFF8000FF, which is
        // opaque.
        bytes = bytes << 8 | 0xff;
    }
    const auto channel = [bytes](int shift) { return static_cast<float>(bytes >> shift & 0xff) / 255; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

std::string Color::ToString() const
{
    const std::string opaque = fmt::format("#{:02X}{:02X}{:02X}", ToByte(R), ToByte(G), ToByte(B));
    return ToByte(A) == 255 ? opaque : fmt::format("{}{:02X}", opaque, ToByte(A));
}

Color Color::FromHsv(Hsv hsv, float alpha)
{
    const auto [hue, saturation, value] = hsv;
    // In each sixth of the circle one channel is at its highest, one at its lowest, and the third rises or falls.
    const float sector = std::floor(hue * 6);
    // Hue 0.25 gives 1.5, so sector 1 and part 0.5. With full saturation and value, the color is
    // (0.5, 1, 0).
    const float part = hue * 6 - sector;
    const float low = value * (1 - saturation);
    const float falling = value * (1 - saturation * part);
    const float rising = value * (1 - saturation * (1 - part));
    if (saturation == 0)
    {
        return {value, value, value, alpha};
    }
    // Written as a negation so that a NaN hue is caught too, before the cast to int. Sector 6
    // shares the default case with sector 0.
    if (!(sector >= 0 && sector <= 6))
    {
        return {0, 0, 0, alpha};
    }
    switch (static_cast<int>(sector))
    {
    case 1:
        return {falling, value, low, alpha};
    case 2:
        return {low, value, rising, alpha};
    case 3:
        return {low, falling, value, alpha};
    case 4:
        return {rising, low, value, alpha};
    case 5:
        return {value, low, falling, alpha};
    default:
        return {value, rising, low, alpha};
    }
}

Hsv Color::ToHsv() const
{
    const float value = std::max({R, G, B});
    const float range = value - std::min({R, G, B});
    // Grays have no hue, and the divisions below need a range above 0.
    if (range <= 0)
    {
        return {0, 0, value};
    }
    // Hues just below red come out negative and are moved up by a turn: (1, 0, 0.5) gives -0.5,
    // then 5.5 / 6.
    const float sixths = value == R ? (G - B) / range : value == G ? 2 + (B - R) / range : 4 + (R - G) / range;
    return {(sixths < 0 ? sixths + 6 : sixths) / 6, range / value, value};
}

Color Lerp(Color from, Color to, float share)
{
    const float t = std::clamp(share, 0.0f, 1.0f);
    const auto mix = [t](float a, float b) { return a + (b - a) * t; };
    return {mix(from.R, to.R), mix(from.G, to.G), mix(from.B, to.B), mix(from.A, to.A)};
}
}
