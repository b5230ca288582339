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
    Gem,
    Coin,
    Note, // a bank note
    Tile,
};

struct Look
{
    std::string_view Name;
    Ground Ground = Ground::Tile;
    std::string_view Icon;
    Color Tint;
};

constexpr Look Looks[] = {
    {"PC", Ground::Gem, "diamond", {0.95f, 0.36f, 0.78f}},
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

Look LookOf(std::string_view name)
{
    const auto* look = std::ranges::find(Looks, name, &Look::Name);
    return look != std::end(Looks) ? *look : Look{name, Ground::Tile, name, Palette[HashOf(name) % std::size(Palette)]};
}

Rect Cut(const Rect& area, float left, float right, float below, float above)
{
    return {area.Min + Vector2(left, below) * area.Size, area.Size * Vector2(1 - left - right, 1 - below - above)};
}

// A cut stone seen from above: the table lies light in the middle.
void PaintGem(Painter& painter, const Rect& area, Color tint)
{
    constexpr char32_t hexagon = 0x2B22;
    painter.Icon(area, hexagon,
                 {.Tint = Lighter(tint, 0.2f),
                  .BottomTint = Darker(tint, 0.12f),
                  .Outline = 0.07f,
                  .OutlineTint = Darker(tint, 0.5f)});
    painter.Icon(Cut(area, 0.24f, 0.24f, 0.24f, 0.24f), hexagon,
                 {.Tint = Lighter(tint, 0.8f), .BottomTint = Lighter(tint, 0.35f)});
}

void PaintGround(Painter& painter, const Rect& area, const Look& look)
{
    const float size = area.Size.x;
    const bool isNote = look.Ground == Ground::Note;
    painter.Box(isNote ? Cut(area, 0, 0, 0.16f, 0.16f) : area,
                {.Tint = Lighter(look.Tint, 0.25f),
                 .BottomTint = look.Tint,
                 .Radius = look.Ground == Ground::Coin ? size / 2 : size * (isNote ? 0.12f : 0.24f),
                 .Outline = size * 0.07f,
                 .OutlineTint = Darker(look.Tint, 0.25f)});
}

void PaintSymbol(Painter& painter, const Rect& area, const Look& look)
{
    if (const char32_t symbol = FindIcon(look.Icon))
    {
        painter.Icon(Cut(area, 0.2f, 0.2f, 0.2f, 0.2f), symbol,
                     {.Tint = Color::White,
                      .BottomTint = Lighter(look.Tint, 0.75f),
                      .Outline = 0.06f,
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
    if (look.Ground == Ground::Gem)
    {
        PaintGem(painter, square, look.Tint);
        return;
    }
    PaintGround(painter, square, look);
    PaintSymbol(painter, square, look);
}
}
