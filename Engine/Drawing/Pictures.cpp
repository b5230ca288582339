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

Rect Cut(const Rect& area, float left, float right, float below, float above)
{
    return {area.Min + Vector2(left, below) * area.Size, area.Size * Vector2(1 - left - right, 1 - below - above)};
}

// Lit from above, with a darker rim. `radius` and `rim` are shares of the picture's size.
BoxStyle Solid(const Rect& picture, Color tint, float radius, float rim = 0.05f)
{
    return {.Tint = Lighter(tint, 0.25f),
            .BottomTint = tint,
            .Radius = picture.Size.x * radius,
            .Outline = picture.Size.x * rim,
            .OutlineTint = Darker(tint, 0.35f)};
}

void Emboss(Painter& painter, const Rect& area, char32_t symbol, Color ground)
{
    painter.Icon(Cut(area, 0.2f, 0.2f, 0.2f, 0.2f), symbol,
                 {.Tint = Color::White,
                  .BottomTint = Lighter(ground, 0.75f),
                  .Outline = 0.06f,
                  .OutlineTint = Darker(ground, 0.35f)});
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

constexpr Color Gold{1, 0.78f, 0.2f};

void PaintGem(Painter& painter, const Rect& area)
{
    PaintFaceted(painter, area, FindIcon("hexagon"), {0.95f, 0.36f, 0.78f});
}

void PaintStar(Painter& painter, const Rect& area)
{
    PaintFaceted(painter, area, FindIcon("star"), Gold);
}

// Without a star, so that nobody takes it for one.
void PaintCoin(Painter& painter, const Rect& area)
{
    painter.Box(area, Solid(area, Gold, 0.5f, 0.07f));
    painter.Box(Cut(area, 0.2f, 0.2f, 0.2f, 0.2f),
                {.Tint = Darker(Gold, 0.14f), .BottomTint = Lighter(Gold, 0.15f), .Radius = area.Size.x});
    painter.Box(Cut(area, 0.43f, 0.43f, 0.3f, 0.3f), {.Tint = Lighter(Gold, 0.8f), .Radius = area.Size.x});
}

// Not to be taken for the coins of a game.
void PaintHomeCoin(Painter& painter, const Rect& area)
{
    constexpr Color copper{0.96f, 0.5f, 0.32f};
    painter.Box(area, Solid(area, copper, 0.5f, 0.07f));
    painter.Icon(Cut(area, 0.2f, 0.2f, 0.18f, 0.22f), FindIcon("home"), {.Tint = Lighter(copper, 0.85f)});
}

void PaintBrassCog(Painter& painter, const Rect& area)
{
    constexpr Color brass{0.95f, 0.68f, 0.2f};
    painter.Icon(
        area, FindIcon("cog"),
        {.Tint = Lighter(brass, 0.5f), .BottomTint = brass, .Outline = 0.07f, .OutlineTint = Darker(brass, 0.55f)});
}

void PaintBill(Painter& painter, const Rect& area)
{
    constexpr Color green{0.42f, 0.78f, 0.42f};
    painter.Box(Cut(area, 0, 0, 0.16f, 0.16f), Solid(area, green, 0.12f, 0.07f));
    Emboss(painter, Cut(area, 0.08f, 0.08f, 0.08f, 0.08f), '$', green);
}

void PaintBoostToken(Painter& painter, const Rect& area)
{
    constexpr Color blue{0.2f, 0.6f, 0.98f};
    painter.Icon(
        area, FindIcon("certificate"),
        {.Tint = Lighter(blue, 0.3f), .BottomTint = blue, .Outline = 0.06f, .OutlineTint = Darker(blue, 0.5f)});
    painter.Icon(
        Cut(area, 0.18f, 0.18f, 0.18f, 0.18f), FindIcon("bolt"),
        {.Tint = Lighter(Gold, 0.8f), .BottomTint = Gold, .Outline = 0.07f, .OutlineTint = Darker(blue, 0.5f)});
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
    painter.Box(Cut(area, 0.02f, 0.02f, 0.3f, 0.1f), Solid(area, Lighter(wood, 0.1f), 0.24f));
    painter.Box(Cut(area, 0.02f, 0.02f, 0.08f, 0.44f), Solid(area, Darker(wood, 0.1f), 0.07f));
    painter.Box(Cut(area, 0.17f, 0.69f, 0.08f, 0.1f), Solid(area, Gold, 0.04f, 0.025f));
    painter.Box(Cut(area, 0.69f, 0.17f, 0.08f, 0.1f), Solid(area, Gold, 0.04f, 0.025f));
    painter.Box(Cut(area, 0, 0, 0.47f, 0.41f), Solid(area, Gold, 0.04f, 0.025f));
    painter.Box(Cut(area, 0.38f, 0.38f, 0.33f, 0.37f), Solid(area, Gold, 0.08f, 0.03f));
    painter.Box(Cut(area, 0.465f, 0.465f, 0.41f, 0.46f), {.Tint = Darker(wood, 0.6f), .Radius = area.Size.x});
}

void PaintBurger(Painter& painter, const Rect& area)
{
    constexpr Color bun{0.95f, 0.64f, 0.27f};
    painter.Box(Cut(area, 0.06f, 0.06f, 0.07f, 0.68f), Solid(area, bun, 0.12f, 0.035f));
    // Its lower half lies behind the filling: a clip would not work in the world.
    painter.Box(Cut(area, 0.04f, 0.04f, 0.24f, 0.07f), Solid(area, bun, 0.34f, 0.035f));
    painter.Box(Cut(area, 0.01f, 0.01f, 0.23f, 0.58f), Solid(area, {0.42f, 0.22f, 0.13f}, 0.1f, 0.03f));
    painter.Box(Cut(area, 0.06f, 0.06f, 0.38f, 0.52f), Solid(area, {0.92f, 0.26f, 0.2f}, 0.05f, 0.02f));
    painter.Box(Cut(area, 0, 0, 0.45f, 0.43f), Solid(area, {0.42f, 0.78f, 0.25f}, 0.06f, 0.025f));
    for (const Vector2& seed : {Vector2(0.26f, 0.7f), Vector2(0.46f, 0.78f), Vector2(0.64f, 0.69f)})
    {
        painter.Box({area.PointAt(seed), area.Size * Vector2(0.09f, 0.05f)},
                    {.Tint = Lighter(bun, 0.85f), .Radius = area.Size.x});
    }
}

// Two below and one on top, as shares of the picture.
void PaintPile(const Rect& area, Vector2 size, float bottom, FunctionRef<void(const Rect&)> paintPiece)
{
    for (const Vector2& corner :
         {Vector2(0, bottom), Vector2(1 - size.x, bottom), Vector2((1 - size.x) / 2, bottom + size.y * 0.82f)})
    {
        paintPiece({area.PointAt(corner), area.Size * size});
    }
}

void PaintFirewood(Painter& painter, const Rect& area)
{
    PaintPile(area, Vector2(0.52f), 0.03f,
              [&](const Rect& log)
              {
                  painter.Box(log, Solid(area, {0.6f, 0.36f, 0.18f}, 0.5f, 0.03f));
                  painter.Box(Cut(log, 0.17f, 0.17f, 0.17f, 0.17f), {.Tint = {1, 0.82f, 0.55f}, .Radius = log.Size.x});
                  painter.Box(Cut(log, 0.4f, 0.4f, 0.4f, 0.4f), {.Tint = {0.8f, 0.55f, 0.3f}, .Radius = log.Size.x});
              });
}

void PaintMasonry(Painter& painter, const Rect& area)
{
    PaintPile(area, {0.52f, 0.44f}, 0.1f,
              [&](const Rect& stone) { painter.Box(stone, Solid(area, {0.66f, 0.68f, 0.74f}, 0.1f, 0.04f)); });
}

void PaintIngots(Painter& painter, const Rect& area)
{
    PaintPile(area, {0.52f, 0.36f}, 0.16f,
              [&](const Rect& bar)
              {
                  painter.Box(bar, Solid(area, Gold, 0.06f, 0.04f));
                  painter.Box(Cut(bar, 0.2f, 0.2f, 0.58f, 0.22f), {.Tint = Lighter(Gold, 0.8f), .Radius = bar.Size.x});
              });
}

void PaintPlanks(Painter& painter, const Rect& area)
{
    for (const Vector2& corner : {Vector2(0, 0.1f), Vector2(0.12f, 0.36f), Vector2(0.03f, 0.62f)})
    {
        painter.Box({area.PointAt(corner), area.Size * Vector2(0.88f, 0.28f)},
                    Solid(area, {0.93f, 0.7f, 0.4f}, 0.04f, 0.04f));
    }
}

void PaintDates(Painter& painter, const Rect& area)
{
    painter.Icon(Cut(area, 0.3f, 0.12f, 0.52f, 0), FindIcon("leaf"), {.Tint = {0.3f, 0.72f, 0.3f}});
    for (const Vector2& corner : {Vector2(0.04f, 0.16f), Vector2(0.6f, 0.14f), Vector2(0.32f, 0.01f)})
    {
        painter.Box({area.PointAt(corner), area.Size * Vector2(0.36f, 0.56f)},
                    Solid(area, {0.9f, 0.38f, 0.14f}, 0.18f, 0.04f));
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

struct OwnPicture
{
    std::string_view Name;
    void (*Paint)(Painter& painter, const Rect& square);
};

constexpr OwnPicture OwnPictures[] = {
    {"Dates", PaintDates},   {"Firewood", PaintFirewood}, {"Ingots", PaintIngots},         {"Masonry", PaintMasonry},
    {"Planks", PaintPlanks}, {"Bill", PaintBill},         {"BoostToken", PaintBoostToken}, {"Burger", PaintBurger},
    {"Chest", PaintChest},   {"Coin", PaintCoin},         {"HomeCoin", PaintHomeCoin},     {"PC", PaintGem},
    {"Ray", PaintRay},       {"Star", PaintStar},         {"BrassCog", PaintBrassCog},
};
}

void PaintPicture(Painter& painter, const Rect& area, std::string_view name)
{
    const float size = std::min(area.Size.x, area.Size.y);
    const Rect square{area.Center() - Vector2(size / 2), Vector2(size)};
    const auto* own = std::ranges::find(OwnPictures, name, &OwnPicture::Name);
    own != std::end(OwnPictures) ? own->Paint(painter, square) : PaintTile(painter, square, name);
}
}
