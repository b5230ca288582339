#pragma once

#include "Engine/Drawing/Painter.h"

// Building blocks for painted pictures (see `OwnPicture`), so that all of them look alike.
namespace Corvalenta::PictureParts
{
inline constexpr Color Gold{1, 0.78f, 0.2f};

// The rectangle that remains after cutting these fractions of its size off the sides.
Rect Cut(const Rect& area, float left, float right, float below, float above);
// The style of a solid body that is lit from above and has a darker rim. `radius` and `rim` are fractions of the
// picture's size.
BoxStyle Solid(const Rect& picture, Color tint, float radius, float rim = 0.05f);
// Draws a white symbol in the middle of the area, as if it stood out from a ground of that color.
void Emboss(Painter& painter, const Rect& area, char32_t symbol, Color ground);
}
