#include "Engine/Drawing/Pictures.h"

#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Math/Palette.h"

#include <algorithm>
#include <cctype>
#include <iterator>
#include <string>
#include <utility>

namespace Corvalenta
{
using namespace PictureParts;

namespace
{
// Own pictures register before `main`, in any order. They are linked, each to the one before, because a container might
// not have been built by then.
const OwnPicture* lastOwnPicture = nullptr;

constexpr Color Palette[] = {
    {0.98f, 0.45f, 0.38f}, {1.00f, 0.62f, 0.26f}, {0.97f, 0.77f, 0.25f}, {0.48f, 0.78f, 0.36f}, {0.22f, 0.74f, 0.62f},
    {0.28f, 0.69f, 0.93f}, {0.39f, 0.52f, 0.95f}, {0.64f, 0.47f, 0.94f}, {0.93f, 0.46f, 0.74f}, {0.66f, 0.54f, 0.44f},
};

// Gives the same number on every machine, unlike `std::hash`. It chooses the color of a picture. This is FNV-1a without
// its lowest bits, which it mixes least.
std::size_t HashOf(std::string_view name)
{
    std::uint32_t hash = 2166136261u;
    for (const char letter : name)
    {
        hash = (hash ^ static_cast<std::uint8_t>(letter)) * 16777619u;
    }
    return hash >> 8;
}

// A sign with a light copy of itself in the middle, like the table of a cut stone.
void PaintFaceted(Painter& painter, const Rect& area, char32_t symbol, Color tint)
{
    painter.Icon(area, symbol,
                 {.Tint = Lighter(tint, 0.2f),
                  .BottomTint = Darker(tint, 0.12f),
                  .Outline = 0.07f,
                  .OutlineTint = Darker(tint, 0.5f)});
    painter.Icon(Cut(area, 0.24f, 0.24f, 0.24f, 0.24f), symbol,
                 {.Tint = Lighter(tint, 0.8f), .BottomTint = Lighter(tint, 0.35f)});
}

void PaintGem(Painter& painter, const Rect& area)
{
    PaintFaceted(painter, area, FindIcon("hexagon"), {0.95f, 0.36f, 0.78f});
}

void PaintStar(Painter& painter, const Rect& area)
{
    PaintFaceted(painter, area, FindIcon("star"), Gold);
}

// The coin bears no star, so that nobody takes it for one.
void PaintCoin(Painter& painter, const Rect& area)
{
    painter.Box(area, Solid(area, Gold, 0.5f, 0.07f));
    painter.Box(Cut(area, 0.2f, 0.2f, 0.2f, 0.2f),
                {.Tint = Darker(Gold, 0.14f), .BottomTint = Lighter(Gold, 0.15f), .Radius = area.Size.x});
    painter.Box(Cut(area, 0.43f, 0.43f, 0.3f, 0.3f), {.Tint = Lighter(Gold, 0.8f), .Radius = area.Size.x});
}

// A beam of light from the lower middle that fades upwards; made to be stretched.
void PaintRay(Painter& painter, const Rect& area)
{
    painter.Icon(area, FindIcon("caret-down"),
                 {.Tint = Color::White.WithAlpha(0), .BottomTint = Color::White.WithAlpha(0.75f)});
}

void PaintChest(Painter& painter, const Rect& area)
{
    constexpr Color wood{0.7f, 0.42f, 0.2f};
    painter.Box(Cut(area, 0.02f, 0.02f, 0.3f, 0.1f), Solid(area, Lighter(wood, 0.1f), 0.24f));  // lid
    painter.Box(Cut(area, 0.02f, 0.02f, 0.08f, 0.44f), Solid(area, Darker(wood, 0.1f), 0.07f)); // body
    painter.Box(Cut(area, 0.17f, 0.69f, 0.08f, 0.1f), Solid(area, Gold, 0.04f, 0.025f));        // two upright bands
    painter.Box(Cut(area, 0.69f, 0.17f, 0.08f, 0.1f), Solid(area, Gold, 0.04f, 0.025f));
    painter.Box(Cut(area, 0, 0, 0.47f, 0.41f), Solid(area, Gold, 0.04f, 0.025f));        // rim of the lid
    painter.Box(Cut(area, 0.38f, 0.38f, 0.33f, 0.37f), Solid(area, Gold, 0.08f, 0.03f)); // lock and keyhole
    painter.Box(Cut(area, 0.465f, 0.465f, 0.41f, 0.46f), {.Tint = Darker(wood, 0.6f), .Radius = area.Size.x});
}

void PaintBurger(Painter& painter, const Rect& area)
{
    constexpr Color bun{0.95f, 0.64f, 0.27f};
    painter.Box(Cut(area, 0.06f, 0.06f, 0.07f, 0.68f), Solid(area, bun, 0.12f, 0.035f));
    // The upper bun's lower half lies behind the filling, because a clip would not work in the world.
    painter.Box(Cut(area, 0.04f, 0.04f, 0.24f, 0.07f), Solid(area, bun, 0.34f, 0.035f));
    painter.Box(Cut(area, 0.01f, 0.01f, 0.23f, 0.58f), Solid(area, {0.42f, 0.22f, 0.13f}, 0.1f, 0.03f)); // meat
    painter.Box(Cut(area, 0.06f, 0.06f, 0.38f, 0.52f), Solid(area, {0.92f, 0.26f, 0.2f}, 0.05f, 0.02f)); // tomato
    painter.Box(Cut(area, 0, 0, 0.45f, 0.43f), Solid(area, {0.42f, 0.78f, 0.25f}, 0.06f, 0.025f));       // lettuce
    for (const Vector2& seed : {Vector2(0.26f, 0.7f), Vector2(0.46f, 0.78f), Vector2(0.64f, 0.69f)})
    {
        painter.Box({area.PointAt(seed), area.Size * Vector2(0.09f, 0.05f)},
                    {.Tint = Lighter(bun, 0.85f), .Radius = area.Size.x});
    }
}

void PaintTile(Painter& painter, const Rect& area, std::string_view name)
{
    const Color tint = Palette[HashOf(name) % std::size(Palette)];
    painter.Box(area, Solid(area, tint, 0.24f, 0.07f));
    if (const char32_t symbol = FindIcon(name))
    {
        Emboss(painter, area, symbol, tint);
        return;
    }
    const auto letter = std::ranges::find_if(name, [](unsigned char c) { return std::isalnum(c); });
    const char initial = letter == name.end() ? '?' : static_cast<char>(std::toupper(*letter));
    painter.Text(area, std::string(1, initial), {.Size = area.Size.y * 0.66f, .Wraps = false});
}

const OwnPicture OwnPictures[] = {
    {"Burger", PaintBurger}, {"Chest", PaintChest}, {"Coin", PaintCoin},
    {"PC", PaintGem},        {"Ray", PaintRay},     {"Star", PaintStar},
};
}

OwnPicture::OwnPicture(std::string_view name, Painting paint)
    : _name(name), _paint(paint), _next(std::exchange(lastOwnPicture, this))
{
}

const OwnPicture* OwnPicture::Find(std::string_view name)
{
    const OwnPicture* picture = lastOwnPicture;
    while (picture && picture->_name != name)
    {
        picture = picture->_next;
    }
    return picture;
}

void PaintPicture(Painter& painter, const Rect& area, std::string_view name)
{
    const float size = std::min(area.Size.x, area.Size.y);
    const Rect square{area.Center() - Vector2(size / 2), Vector2(size)};
    const OwnPicture* const own = OwnPicture::Find(name);
    own ? own->Paint(painter, square) : PaintTile(painter, square, name);
}
}
