/*
 * Shared measures and shading for painted pictures, expressed as fractions so that they work at
 * every picture size.
 */
#include "Engine/Drawing/PictureParts.h"

#include "Engine/Math/Palette.h"

namespace Corvalenta::PictureParts
{
Rect Cut(const Rect& area, float left, float right, float below, float above)
{
    // For a width of 100, `left` 0.2 and `right` 0.3 leave the span from 20 to 70.
    return {area.Min + Vector2(left, below) * area.Size, area.Size * Vector2(1 - left - right, 1 - below - above)};
}

BoxStyle Solid(const Rect& picture, Color tint, float radius, float rim)
{
    // Measured against the whole picture, not the part being drawn, so that small and large parts
    // get equal rims.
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
}
