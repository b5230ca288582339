#pragma once

#include "Engine/Math/Rect.h"

#include <string_view>

namespace Corvalenta
{
class Painter;

// A name with a picture of its own. The objects of this class are static, and stand in the floor whose picture it is:
//
//     const OwnPicture Bill{"Bill", [](Painter& painter, const Rect& square) { ... }};
class OwnPicture
{
public:
    using Painting = void (*)(Painter& painter, const Rect& square);

    OwnPicture(std::string_view name, Painting paint);

    // Null for a name without one.
    static const OwnPicture* Find(std::string_view name);
    void Paint(Painter& painter, const Rect& square) const { _paint(painter, square); }

private:
    std::string_view _name;
    Painting _paint;
    const OwnPicture* _next;
};

// Any other name shows its icon (see `FindIcon`), or its first letter, in a colour that is always the same for that
// name.
void PaintPicture(Painter& painter, const Rect& area, std::string_view name);
}
