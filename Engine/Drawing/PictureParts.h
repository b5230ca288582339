#pragma once

#include "Engine/Drawing/Painter.h"

// What painted pictures are made of, so that they look like one family.
namespace Corvalenta::PictureParts
{
inline constexpr Color Gold{1, 0.78f, 0.2f};

// What is left of the area when these shares are cut off its sides.
Rect Cut(const Rect& area, float left, float right, float below, float above);
// Lit from above, with a darker rim. `radius` and `rim` are shares of the picture's size.
BoxStyle Solid(const Rect& picture, Color tint, float radius, float rim = 0.05f);
// A white sign in the middle of a ground.
void Emboss(Painter& painter, const Rect& area, char32_t symbol, Color ground);
}
