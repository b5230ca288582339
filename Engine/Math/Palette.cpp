#include "Engine/Math/Palette.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace Corvalenta
{
namespace
{
constexpr std::pair<std::string_view, Color> Names[] = {
    {"Ink", Palette::Ink},           {"InkSoft", Palette::InkSoft}, {"Paper", Palette::Paper},
    {"PaperDim", Palette::PaperDim}, {"Line", Palette::Line},       {"Night", Palette::Night},
    {"Cover", Palette::Cover},       {"Primary", Palette::Primary}, {"Secondary", Palette::Secondary},
    {"Accent", Palette::Accent},     {"Premium", Palette::Premium}, {"Danger", Palette::Danger},
    {"Muted", Palette::Muted},       {"White", Color::White},       {"Black", Color::Black},
    {"Clear", Color::Clear},
};

Color Mixed(Color color, Color other, float share)
{
    return Lerp(color, other, share).WithAlpha(color.A);
}
}

std::optional<Color> FindColor(std::string_view name)
{
    const auto* found = std::ranges::find(Names, name, &std::pair<std::string_view, Color>::first);
    return found != std::end(Names) ? std::optional(found->second) : std::nullopt;
}

// Towards violet instead of black, which would look dirty.
Color Darker(Color color, float share)
{
    return Mixed(color, {0.15f, 0.08f, 0.32f}, share);
}

Color Lighter(Color color, float share)
{
    return Mixed(color, Color::White, share);
}
}
