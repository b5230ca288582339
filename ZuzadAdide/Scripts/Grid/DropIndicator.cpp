/*
 * Shows the marker by moving and tinting it, and hides it by moving it 100 units up instead of
 * switching its node off.
 */
#include "ZuzadAdide/Scripts/Grid/DropIndicator.h"

#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(DropIndicator, Component, _dropIndicatorRenderer)

void DropIndicator::Show(Vector3 position, Color color)
{
    GetNode().SetPosition(position);
    _dropIndicatorRenderer->SetTint(color);
}

void DropIndicator::Hide()
{
    constexpr Vector3 outOfSight{0, 100, 0};
    GetNode().SetPosition(outOfSight);
}
}
