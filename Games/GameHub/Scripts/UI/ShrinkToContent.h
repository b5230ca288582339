#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIElement.h"

#include <algorithm>

namespace Corvalenta::GameHub
{
// Reduces the height of a list to what its entries need.
inline void ShrinkToContent(ScrollView& list)
{
    UIElement& view = *list.Get<UIElement>();
    constexpr float anyWidth = 0; // does not matter for an element with a size of its own
    const Vector2 largest = view.Measure(anyWidth);
    view.SetHeight(std::min(largest.y, list.Content().Measure(largest.x).y));
}
}
