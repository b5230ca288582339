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
// The field of view is divided by this number.
float AngleFactor()
{
    const float width = DeviceUtils::GetRelativeDisplayWidthAdjustmentFactor();
    return width < 0.5f ? 0.575f : (std::min(width, 1.0f) - 1) * 0.85f + 1;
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
