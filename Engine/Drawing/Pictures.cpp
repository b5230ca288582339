#include "Engine/Drawing/Pictures.h"

#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Math/Palette.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <string>

namespace Corvalenta
{
namespace
{
enum class Ground
{
    None,
    Coin,
    Note, // a bank note
    Tile,
};

struct Look
{
    std::string_view Name;
    Ground Ground = Ground::None;
    std::string_view Icon;
    Color Tint;
};

constexpr Look Looks[] = {
    {"PC", Ground::None, "diamond", {1.00f, 0.42f, 0.74f}},
    {"Coin", Ground::Coin, "star", {1, 0.78f, 0.2f}},
    {"Bill", Ground::Note, "star", {0.42f, 0.78f, 0.42f}},
};

constexpr Color Palette[] = {
    {0.98f, 0.45f, 0.38f}, {1.00f, 0.62f, 0.26f}, {0.97f, 0.77f, 0.25f}, {0.48f, 0.78f, 0.36f}, {0.22f, 0.74f, 0.62f},
    {0.28f, 0.69f, 0.93f}, {0.39f, 0.52f, 0.95f}, {0.64f, 0.47f, 0.94f}, {0.93f, 0.46f, 0.74f}, {0.66f, 0.54f, 0.44f},
};

// The same on every machine, unlike the standard library's.
std::size_t HashOf(std::string_view name)
{
    std::uint32_t hash = 2166136261u;
    for (const char letter : name)
    {
        hash = (hash ^ static_cast<std::uint8_t>(letter)) * 16777619u;
    }
    return hash >> 8;
}

Rect Shrunk(const Rect& area, float share)
{
    return {area.Min + area.Size * share / 2.0f, area.Size * (1 - share)};
}

Look LookOf(std::string_view name)
{
    const auto* look = std::ranges::find(Looks, name, &Look::Name);
    return look != std::end(Looks) ? *look : Look{name, Ground::Tile, name, Palette[HashOf(name) % std::size(Palette)]};
}

void PaintGround(Painter& painter, const Rect& area, const Look& look)
{
    const float size = area.Size.x;
    const BoxStyle style{.Tint = Lighter(look.Tint, 0.25f),
                         .BottomTint = look.Tint,
                         .Radius = look.Ground == Ground::Coin ? size / 2 : size * 0.22f,
                         .Outline = size * 0.07f,
                         .OutlineTint = Darker(look.Tint, 0.25f)};
    const Rect note{area.Min + Vector2(0, size * 0.16f), {size, size * 0.68f}};
    painter.Box(look.Ground == Ground::Note ? note : area, style);
}

void PaintSymbol(Painter& painter, const Rect& area, const Look& look)
{
    const bool isAlone = look.Ground == Ground::None;
    const char32_t symbol = FindIcon(look.Icon);
    const Rect room = Shrunk(area, isAlone ? 0 : 0.42f);
    if (symbol != 0)
    {
        painter.Icon(room, symbol,
                     {.Tint = isAlone ? Lighter(look.Tint, 0.35f) : Color::White,
                      .BottomTint = isAlone ? look.Tint : Lighter(look.Tint, 0.75f),
                      .Outline = isAlone ? 0.07f : 0.06f,
                      .OutlineTint = Darker(look.Tint, 0.35f)});
        return;
    }
    const auto letter = std::ranges::find_if(look.Name, [](unsigned char c) { return std::isalnum(c); });
    const char initial = letter == look.Name.end() ? '?' : static_cast<char>(std::toupper(*letter));
    painter.Text(area, std::string(1, initial), {.Size = area.Size.y * 0.66f, .Wraps = false});
}
}

void PaintPicture(Painter& painter, const Rect& area, std::string_view name)
{
    const float size = std::min(area.Size.x, area.Size.y);
    const Rect square{area.Center() - Vector2(size / 2), Vector2(size)};
    const Look look = LookOf(name);
    if (look.Ground != Ground::None)
    {
        PaintGround(painter, square, look);
    }
    PaintSymbol(painter, square, look);
}
}
