/*
 * Finds colors by name in a fixed table, and derives darker and lighter tones by blending. Both
 * tones keep the alpha of the color they start from.
 */
#include "Engine/Math/Palette.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace Corvalenta
{
namespace
{
// A color can be found by name only if it is listed here; declaring it in the palette is not
// enough.
constexpr std::pair<std::string_view, Color> Names[] = {
    {"Ink", Palette::Ink},           {"InkSoft", Palette::InkSoft}, {"Paper", Palette::Paper},
    {"PaperDim", Palette::PaperDim}, {"Line", Palette::Line},       {"Night", Palette::Night},
    {"Cover", Palette::Cover},       {"Primary", Palette::Primary}, {"Secondary", Palette::Secondary},
    {"Accent", Palette::Accent},     {"Premium", Palette::Premium}, {"Danger", Palette::Danger},
    {"Muted", Palette::Muted},       {"White", Color::White},       {"Black", Color::Black},
    {"Clear", Color::Clear},         {"Grass", Palette::Grass},     {"Leaf", Palette::Leaf},
    {"Pine", Palette::Pine},         {"Sand", Palette::Sand},       {"Soil", Palette::Soil},
    {"Bark", Palette::Bark},         {"Wood", Palette::Wood},       {"Stone", Palette::Stone},
    {"Steel", Palette::Steel},       {"Gold", Palette::Gold},       {"Brick", Palette::Brick},
    {"Plaster", Palette::Plaster},   {"Glass", Palette::Glass},     {"Water", Palette::Water},
    {"Snow", Palette::Snow},         {"Skin", Palette::Skin},
};

}

std::optional<Color> FindColor(std::string_view name)
{
    // Compares whole names, upper and lower case being distinct, one entry after another.
    const auto* found = std::ranges::find(Names, name, &std::pair<std::string_view, Color>::first);
    return found != std::end(Names) ? std::optional(found->second) : std::nullopt;
}

// Strong channels lose little and weak ones much, so that yellow darkens to orange: mixed with black it would turn to
// mud. Some of the color of dusk is added.
Color Darker(Color color, float share)
{
    // A share of 0.5 squares the channel: 0.9 becomes 0.81, but 0.2 becomes 0.04. Negative
    // channels are cut to 0 first, since a fractional power of them is not-a-number.
    const auto deepen = [share](float channel) { return std::pow(std::max(0.0f, channel), 1 + 2 * share); };
    const Color deep{deepen(color.R), deepen(color.G), deepen(color.B)};
    // Even a share of 1 mixes in only 45 % of the dusk color. `deep` was made without the caller's
    // alpha, so that is put back last.
    return Lerp(deep, {0.15f, 0.08f, 0.32f}, share * 0.45f).WithAlpha(color.A);
}

Color Lighter(Color color, float share)
{
    return Lerp(color, Color::White, share).WithAlpha(color.A);
}
}
