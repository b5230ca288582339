/*
 * Paints the pictures of five goods out of simple boxes, plus a leaf icon for the dates. Positions
 * and sizes are shares of the target area, so a picture keeps its proportions at any size. Three
 * of the goods share `PaintPile`, which works out where each piece goes and calls back to have it
 * painted. Later shapes cover earlier ones, so the order of the calls is part of each picture.
 */
#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Drawing/Pictures.h"
#include "Engine/Math/Palette.h"

namespace Corvalenta::ZiviVevuzer
{
namespace
{
using namespace PictureParts;

// Paints a pile of three pieces, two below and one on top. `size` and `bottom` are shares of the picture.
void PaintPile(const Rect& area, Vector2 size, float bottom, FunctionRef<void(const Rect&)> paintPiece)
{
    // With size (0.52, 0.44) and bottom 0.1, the lower pieces start at x 0 and 0.48 and overlap by
    // 0.04. The top piece starts at x 0.24 and y 0.1 + 0.44 * 0.82 = 0.46, so it sinks slightly
    // into the lower ones.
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
                  // The smallest box comes last, because the larger ones would hide it.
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
    // The planks are 0.26 apart but 0.28 high, so each overlaps the one below by 0.02. The largest
    // shift, 0.12, plus the width of 0.88 just reaches the right edge.
    for (const Vector2& corner : {Vector2(0, 0.1f), Vector2(0.12f, 0.36f), Vector2(0.03f, 0.62f)})
    {
        painter.Box({area.PointAt(corner), area.Size * Vector2(0.88f, 0.28f)},
                    Solid(area, {0.93f, 0.7f, 0.4f}, 0.04f, 0.04f));
    }
}

void PaintDates(Painter& painter, const Rect& area)
{
    // The leaf is painted first, so the fruits lie in front of it.
    painter.Icon(Cut(area, 0.3f, 0.12f, 0.52f, 0), FindIcon("leaf"), {.Tint = {0.3f, 0.72f, 0.3f}});
    // The middle fruit spans x 0.32 to 0.68 and overlaps each neighbour by 0.08. It is last in the
    // list, so it appears in front.
    for (const Vector2& corner : {Vector2(0.04f, 0.16f), Vector2(0.6f, 0.14f), Vector2(0.32f, 0.01f)})
    {
        painter.Box({area.PointAt(corner), area.Size * Vector2(0.36f, 0.56f)},
                    Solid(area, {0.9f, 0.38f, 0.14f}, 0.18f, 0.04f));
    }
}

const OwnPicture Firewood{"Firewood", PaintFirewood};
const OwnPicture Masonry{"Masonry", PaintMasonry};
const OwnPicture Ingots{"Ingots", PaintIngots};
const OwnPicture Planks{"Planks", PaintPlanks};
const OwnPicture Dates{"Dates", PaintDates};
}
}
