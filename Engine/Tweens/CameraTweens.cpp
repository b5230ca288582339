/*
 * Animates the field of view of a camera as a ValueTween. One template serves both camera types
 * through their Lens and SetLens.
 */
#include "Engine/Tweens/CameraTweens.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"

namespace Corvalenta
{
namespace
{
template <class AnyCamera>
ValueTween<float> ChangeFieldOfView(AnyCamera& camera, float degrees, double seconds)
{
    const auto set = [&camera](float fieldOfView)
    {
        // The lens is read anew at each step, so that changes made meanwhile to its other values
        // are kept.
        CameraLens lens = camera.Lens();
        lens.FieldOfView = fieldOfView;
        camera.SetLens(lens);
    };
    return TweenValue<float>(camera, [&camera] { return camera.Lens().FieldOfView; }, set, degrees, seconds);
}
}

ValueTween<float> FieldOfViewTo(Camera& camera, float degrees, double seconds)
{
    return ChangeFieldOfView(camera, degrees, seconds);
}

ValueTween<float> FieldOfViewTo(VirtualCamera& camera, float degrees, double seconds)
{
    return ChangeFieldOfView(camera, degrees, seconds);
}
}
