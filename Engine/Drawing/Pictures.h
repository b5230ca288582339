#pragma once

#include "Engine/Math/Rect.h"

#include <string_view>

namespace Corvalenta
{
class Painter;

// Currencies and rewards have pictures of their own. Any other name shows its icon (see `FindIcon`), or its first
// letter, in a colour that is always the same for that name.
void PaintPicture(Painter& painter, const Rect& area, std::string_view name);
}
