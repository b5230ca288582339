/*
 * Shifts the node in screen space by the first finger's movement in each frame.
 */
#include "Legacy/Scripts/Player/DragTranslate.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"

namespace Corvalenta::Legacy
{
COMPONENT(DragTranslate, Component, _sensitivity)

void DragTranslate::OnUpdate()
{
    const Camera* camera = Camera::Main();
    const auto fingers = GetInput().Fingers();
    if (camera && !fingers.empty())
    {
        const Vector3 pixel = camera->WorldToScreen(GetNode().Position());
        // The 0 leaves the screen point's z unchanged, so the node keeps its depth.
        GetNode().SetPosition(camera->ScreenToWorld(pixel + Vector3(fingers.front().Movement * _sensitivity, 0)));
    }
}
}
