#pragma once

#include "Engine/UI/Canvas.h"
#include "Engine/UI/UISystem.h"

#include <ranges>

namespace Corvalenta
{
// Finds the first component of that class or interface on the active nodes of the topmost canvas that has one. Much
// faster than a search of all scenes.
template <class T>
T* FindOnScreens()
{
    for (const Canvas* canvas : UISystem::Current().Canvases() | std::views::reverse)
    {
        if (T* found = canvas->GetNode().GetBelow<T>(Search::Active))
        {
            return found;
        }
    }
    return nullptr;
}
}
