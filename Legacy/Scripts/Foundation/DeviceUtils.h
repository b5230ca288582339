#pragma once

#include "Engine/Math/Rect.h"

namespace Corvalenta
{
class Camera;
class Canvas;
}

// Adjustments for screens of unusual shape. At present only `NarrowScreenCameraFovAdjuster` uses some of them.
namespace Corvalenta::Legacy::DeviceUtils
{
// The visible part of a screen with a notch at its upper edge, as shares of the screen.
inline constexpr Rect IPHONE_X_CROPPED_RECT{{0, 0}, {1, 0.95635f}};

// Always false: no device on which this program runs has such a notch.
constexpr bool IsIphoneX()
{
    return false;
}
void ApplyIphoneXCameraAdjustment(Camera& camera);

bool IsNarrowDisplayDevice();
// The width of the screen, divided by that of a 9:16 screen of the same height.
float GetRelativeDisplayWidthAdjustmentFactor();
// On a narrow screen, scales the canvas so that its whole reference size is visible.
void TryApplyNarrowDisplayDeviceAdjustments(Canvas* canvas);
}
