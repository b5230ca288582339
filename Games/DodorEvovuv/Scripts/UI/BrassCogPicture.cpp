/*
 * Registers a picture named "BrassCog", which draws the cog icon shaded from light to plain brass.
 */
#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Drawing/Pictures.h"
#include "Engine/Math/Palette.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
using namespace PictureParts;

void PaintBrassCog(Painter& painter, const Rect& area)
{
    constexpr Color brass{0.95f, 0.68f, 0.2f};
    // All three shades derive from `brass`, so changing that one colour recolours the cog with its
    // outline.
    painter.Icon(
        area, FindIcon("cog"),
        {.Tint = Lighter(brass, 0.5f), .BottomTint = brass, .Outline = 0.07f, .OutlineTint = Darker(brass, 0.55f)});
}

const OwnPicture BrassCog{"BrassCog", PaintBrassCog};
}
}
