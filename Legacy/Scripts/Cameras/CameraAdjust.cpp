/*
 * Passes the movement of one finger, scaled by the sensitivity, to the camera as a rotation
 * offset.
 */
#include "Legacy/Scripts/Cameras/CameraAdjust.h"

#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Cameras/IngameCamera.h"

namespace Corvalenta::Legacy
{
COMPONENT(CameraAdjust, UIComponent, _sensitivity)

void CameraAdjust::OnDragBegin(const PointerEvent& event)
{
    // Keeps the finger that came first; a second one cannot take over until that one is lifted.
    _finger = _finger.value_or(event.Finger);
}

void CameraAdjust::OnDrag(const PointerEvent& event)
{
    IngameCamera* camera = IngameCamera::Instance();
    if (camera && _finger == event.Finger)
    {
        camera->AddRotationOffset(event.Movement * _sensitivity);
    }
}

void CameraAdjust::OnDragEnd(const PointerEvent& event)
{
    if (_finger == event.Finger)
    {
        _finger.reset();
    }
}
}
