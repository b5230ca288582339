#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/PictureParts.h"
#include "Engine/Drawing/Pictures.h"
#include "Engine/Math/Palette.h"

namespace Corvalenta::Application
{
namespace
{
using namespace PictureParts;

// Looks different from the coins that games have of their own.
void PaintHomeCoin(Painter& painter, const Rect& area)
{
    constexpr Color copper{0.96f, 0.5f, 0.32f};
    painter.Box(area, Solid(area, copper, 0.5f, 0.07f));
    painter.Icon(Cut(area, 0.2f, 0.2f, 0.18f, 0.22f), FindIcon("home"), {.Tint = Lighter(copper, 0.85f)});
}

const OwnPicture HomeCoin{"HomeCoin", PaintHomeCoin};
}
}
