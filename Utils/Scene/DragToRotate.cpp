/*
 * Each drag event adds a small turn about the node's own vertical axis.
 */
#include "Utils/Scene/DragToRotate.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"

namespace Corvalenta::Utils
{
COMPONENT(DragToRotate, Component, _rotationSpeed, _objectToRotate)

void DragToRotate::OnDrag(const PointerEvent& event)
{
    const auto seconds = static_cast<float>(GetClock().Delta());
    // At speed 2, 100 pixels left of the start give 4 degrees in 0.02 seconds.
    const float degrees = _rotationSpeed * (event.Start.x - event.Position.x) * seconds;
    _objectToRotate->SetLocalRotation(_objectToRotate->LocalRotation() * FromEuler(0, degrees, 0));
}
}
