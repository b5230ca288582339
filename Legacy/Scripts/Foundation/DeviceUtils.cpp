/*
 * Compares the current screen's aspect with fixed ones, and adapts a camera or canvas to it.
 */
#include "Legacy/Scripts/Foundation/DeviceUtils.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/UI/Canvas.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Legacy
{
namespace
{
// Width / height of a screen.
constexpr float UsualAspect = 9.0f / 16;
constexpr double NarrowAspect = 0.5525; // a little less than the usual one
}

void DeviceUtils::ApplyIphoneXCameraAdjustment(Camera& camera)
{
    camera.SetViewport(IPHONE_X_CROPPED_RECT);
}

bool DeviceUtils::IsNarrowDisplayDevice()
{
    return Screen::Current().Aspect() < NarrowAspect;
}

// A 9:18 screen gives 0.5 / 0.5625, about 0.89; a screen wider than 9:16 gives more than 1.
float DeviceUtils::GetRelativeDisplayWidthAdjustmentFactor()
{
    return Screen::Current().Aspect() / UsualAspect;
}

void DeviceUtils::TryApplyNarrowDisplayDeviceAdjustments(Canvas* canvas)
{
    // A null canvas is allowed and ignored.
    if (canvas && IsNarrowDisplayDevice())
    {
        canvas->SetMatchedHeight(std::nullopt);
    }
}
}
