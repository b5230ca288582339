#include "Utils/Scene/DragToRotate.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Utils
{
COMPONENT(DragToRotate, Component, _rotationSpeed, _objectToRotate)

void DragToRotate::OnDrag(const PointerEvent& event)
{
    const auto seconds = static_cast<float>(Engine::Current().GetClock().Delta());
    const float degrees = _rotationSpeed * (event.Start.x - event.Position.x) * seconds;
    _objectToRotate->SetLocalRotation(_objectToRotate->LocalRotation() * FromEuler(0, degrees, 0));
}
}
