/*
 * Draws a banknote in code, as a green plate with an embossed dollar sign, and offers it under the
 * name "Bill".
 */
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Drawing/Pictures.h"
#include "Engine/Math/Palette.h"

namespace Corvalenta::RovivOvoduze
{
namespace
{
using namespace PictureParts;

void PaintBill(Painter& painter, const Rect& area)
{
    constexpr Color green{0.42f, 0.78f, 0.42f};
    painter.Box(Cut(area, 0, 0, 0.16f, 0.16f), Solid(area, green, 0.12f, 0.07f));
    Emboss(painter, Cut(area, 0.08f, 0.08f, 0.08f, 0.08f), '$', green);
}

const OwnPicture Bill{"Bill", PaintBill};
}
}
