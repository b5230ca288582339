/*
 * Draws the picture of a boost token, a gold bolt on a blue certificate icon, and ties it to the
 * name "BoostToken".
 */
#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Drawing/Pictures.h"
#include "Engine/Math/Palette.h"

namespace Corvalenta::Application
{
namespace
{
using namespace PictureParts;

void PaintBoostToken(Painter& painter, const Rect& area)
{
    constexpr Color blue{0.2f, 0.6f, 0.98f};
    painter.Icon(
        area, FindIcon("certificate"),
        {.Tint = Lighter(blue, 0.3f), .BottomTint = blue, .Outline = 0.06f, .OutlineTint = Darker(blue, 0.5f)});
    // Painted second to lie on top, and in a smaller area so that the blue shape stays visible
    // around it.
    painter.Icon(
        Cut(area, 0.18f, 0.18f, 0.18f, 0.18f), FindIcon("bolt"),
        {.Tint = Lighter(Gold, 0.8f), .BottomTint = Gold, .Outline = 0.07f, .OutlineTint = Darker(blue, 0.5f)});
}

const OwnPicture BoostToken{"BoostToken", PaintBoostToken};
}
}
