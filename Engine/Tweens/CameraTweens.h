/*
 * Declares the tweens that bring a camera's field of view to `degrees`.
 */
#pragma once

#include "Engine/Tweens/Tween.h"

namespace Corvalenta
{
class Camera;
class VirtualCamera;

ValueTween<float> FieldOfViewTo(Camera& camera, float degrees, double seconds);
ValueTween<float> FieldOfViewTo(VirtualCamera& camera, float degrees, double seconds);
}
