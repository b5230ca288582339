/*
 * Widens the reference size of a canvas once, on creation, so that at least `_ensureVisibleHeight`
 * units fit into its height.
 */
#include "Application/Scripts/UI/Utils/UIReferenceResolutionAdjuster.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace Corvalenta::Application
{
COMPONENT(UIReferenceResolutionAdjuster, Component, _ensureVisibleHeight)

void UIReferenceResolutionAdjuster::OnCreated()
{
    Canvas& canvas = *Get<Canvas>();
    if (canvas.MatchedHeight() != 0.0f)
    {
        return;
    }
    const Vector2 reference = canvas.ReferenceSize();
    const float visibleHeight = reference.x / Screen::Current().Aspect();
    // A reference width of 1000 at an aspect of 1 shows 1000 units; if 1500 are wanted, the growth
    // is 1.5 and the width becomes 1500. The lower limit of 1 keeps narrow screens unchanged.
    const float growth = std::max(1.0f, static_cast<float>(_ensureVisibleHeight) / visibleHeight);
    canvas.SetReferenceSize({reference.x * growth, reference.y});
}
}
