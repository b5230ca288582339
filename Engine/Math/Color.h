#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta
{
struct Hsv
{
    float Hue = 0; // in turns of the color circle
    float Saturation = 0;
    float Value = 0;
};

struct Color
{
    float R = 0;
    float G = 0;
    float B = 0;
    float A = 1;

    // "#RRGGBB" or "#RRGGBBAA", in either case.
    static std::optional<Color> Parse(std::string_view text);
    std::string ToString() const;

    // The color circle closes at hue 1 and goes on through red to yellow (7/6); hues outside that are black, unless
    // the saturation is 0: then the hue does not matter.
    static Color FromHsv(Hsv hsv, float alpha = 1);
    Hsv ToHsv() const;

    Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    bool operator==(const Color&) const = default;

    static const Color White;
    static const Color Black;
    static const Color Clear;
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

constexpr Color operator*(Color a, Color b)
{
    return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A};
}

// The share is held within 0..1.
Color Lerp(Color from, Color to, float share);
}
