/*
 * Tells whether a finger is over a drop target, by comparing finger positions with the screen
 * rectangles of the marked elements.
 */
#include "Legacy/Scripts/Input/ItemDropLocation.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/UIElement.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
REGISTER(ItemDropLocation)

bool ItemDropLocation::IsPointerOver()
{
    // The elements are collected once for all fingers. Inactive ones don't count, and with no
    // finger down the result is false.
    const auto places = FindAllInScenes<ItemDropLocation>(Search::Active);
    return std::ranges::any_of(GetInput().Fingers(),
                               [&places](const Finger& finger)
                               {
                                   return std::ranges::any_of(
                                       places, [&finger](const ItemDropLocation* place)
                                       { return place->Get<UIElement>()->ScreenRect().Contains(finger.Position); });
                               });
}
}
