#include "Games/TownMerge/Scripts/Scene/BoardView.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::TownMerge
{
namespace
{
constexpr float FramedAspect = 9.0f / 16;
}

REGISTER(BoardView)

void BoardView::OnStart()
{
    const Vector2 screen = Screen::Current().Size.Get();
    if (screen.x > 0 && screen.x < screen.y * FramedAspect)
    {
        CameraDrag& drag = *Get<CameraDrag>();
        drag.SetDistance(drag.Distance() * screen.y * FramedAspect / screen.x);
    }
}
}
