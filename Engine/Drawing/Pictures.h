#pragma once

#include "Engine/Math/Rect.h"

#include <string_view>

namespace Corvalenta
{
class Painter;

// A picture that is painted by code and found by its name. Declare it as a static object in the source of whoever needs
// it; it registers itself:
//
//     const OwnPicture Bill{"Bill", [](Painter& painter, const Rect& square) { ... }};
class OwnPicture
{
public:
    using Painting = void (*)(Painter& painter, const Rect& square);

    OwnPicture(std::string_view name, Painting paint);

    // Null if no picture was painted for that name.
    static const OwnPicture* Find(std::string_view name);
    void Paint(Painter& painter, const Rect& square) const { _paint(painter, square); }

private:
    std::string_view _name;
    Painting _paint;
    const OwnPicture* _next;
};

// Draws the `OwnPicture` of that name. Without one, the name's icon (see `FindIcon`) or its first letter is drawn, on a
// tile whose color is always the same for that name.
void PaintPicture(Painter& painter, const Rect& area, std::string_view name);
}
