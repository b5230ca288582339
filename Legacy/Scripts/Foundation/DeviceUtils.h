#pragma once

#include "Engine/Math/Rect.h"

namespace Corvalenta
{
class Camera;
class Canvas;
}

// What the shape of the screen asks of a game.
namespace Corvalenta::Legacy::DeviceUtils
{
// Shares of a screen whose upper edge is hidden by a notch.
inline constexpr Rect IPHONE_X_CROPPED_RECT{{0, 0}, {1, 0.95635f}};

// No device that this runs on has such a notch.
constexpr bool IsIphoneX()
{
    return false;
}
void ApplyIphoneXCameraAdjustment(Camera& camera);

bool IsNarrowDisplayDevice();
// The screen's width beside that of one of 9 by 16 that is as high.
float GetRelativeDisplayWidthAdjustmentFactor();
// Makes room for the canvas's whole reference size on a narrow screen.
void TryApplyNarrowDisplayDeviceAdjustments(Canvas* canvas);
}
