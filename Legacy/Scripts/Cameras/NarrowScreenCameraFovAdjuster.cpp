#include "Legacy/Scripts/Cameras/NarrowScreenCameraFovAdjuster.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
REGISTER(NarrowScreenCameraFovAdjuster)

namespace
{
constexpr double NarrowAspect = 0.5525;
constexpr float UsualAspect = 9.0f / 16;

// By what the angle is divided.
float FactorFor(float aspect)
{
    const float width = aspect / UsualAspect;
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
    const float aspect = Screen::Current().Aspect();
    const bool isAdjusted = aspect < NarrowAspect && !lens.IsOrthographic;
    SetFieldOfView(isAdjusted ? _original / FactorFor(aspect) : _original);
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
