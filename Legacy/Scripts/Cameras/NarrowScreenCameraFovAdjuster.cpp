#include "Legacy/Scripts/Cameras/NarrowScreenCameraFovAdjuster.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Foundation/DeviceUtils.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
REGISTER(NarrowScreenCameraFovAdjuster)

namespace
{
// The field of view is divided by this number. A narrow screen then shows about as much of the scene from left to right
// as a usual one.
float AngleFactor()
{
    // Below half the usual width, the view is widened no further.
    const float width = std::clamp(DeviceUtils::GetRelativeDisplayWidthAdjustmentFactor(), 0.5f, 1.0f);
    return 1 - (1 - width) * 0.85f;
}
}

void NarrowScreenCameraFovAdjuster::OnLateUpdate()
{
    const CameraLens& lens = Get<Camera>()->Lens();
    if (lens.FieldOfView != _adjusted)
    {
        _original = lens.FieldOfView;
    }
    const bool isAdjusted = DeviceUtils::IsNarrowDisplayDevice() && !lens.IsOrthographic;
    SetFieldOfView(isAdjusted ? _original / AngleFactor() : _original);
}

void NarrowScreenCameraFovAdjuster::OnDisabled()
{
    if (Get<Camera>() && _adjusted != 0)
    {
        SetFieldOfView(_original);
    }
}

void NarrowScreenCameraFovAdjuster::SetFieldOfView(float degrees)
{
    auto* camera = Get<Camera>();
    CameraLens lens = camera->Lens();
    lens.FieldOfView = _adjusted = degrees;
    camera->SetLens(lens);
}
}
