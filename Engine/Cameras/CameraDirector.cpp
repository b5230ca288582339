/*
 * Moves the real camera to the view of the virtual camera that `Show` is given. Each call first
 * advances the shake, then continues the blend or begins a new one in `ChangeTo`, and at last
 * writes the pose and the lens. `_elapsed` and `_length` describe the blend, and a `_shakeShare`
 * of 1 means that no shake is running.
 */
#include "Engine/Cameras/CameraDirector.h"

#include "Engine/Cameras/CameraSystem.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Oscillation.h"

#include <algorithm>

namespace Corvalenta
{
COMPONENT(CameraDirector, Component, _blendSeconds)

void CameraDirector::OnEnabled()
{
    CameraSystem::Current().Add(*this);
}

void CameraDirector::OnDisabled()
{
    CameraSystem::Current().Remove(*this);
    Tremble(_shakeLength); // ends a shake
}

bool CameraDirector::IsBlending() const
{
    constexpr float tolerance = 1e-5f; // rounding: thirty frames of 1/60 s have to make half a second
    return _elapsed < _length - tolerance;
}

Task<> CameraDirector::WaitForBlend(CancellationToken ct)
{
    do
    {
        co_await NextFrame();
    } while (IsBlending());
}

void CameraDirector::Shake(float strength, float seconds)
{
    // A shake of strength 0.4 that is half over counts as 0.2, so a new one of 0.3 replaces it.
    // `Tremble` divides by the length, which therefore must not be 0.
    if (seconds > 0 && strength >= _shakeStrength * (1 - _shakeShare))
    {
        _shakeStrength = strength;
        _shakeLength = seconds;
        _shakeShare = 0;
    }
}

void CameraDirector::Tremble(float seconds)
{
    constexpr float swingsPerSecond = 18;
    auto* camera = Get<Camera>();
    if (camera && _shakeShare < 1)
    {
        _shakeShare = std::min(_shakeShare + seconds / _shakeLength, 1.0f);
        const Vector3 swing = Detail::ShakeAt(_shakeShare, CeilToInt(_shakeLength * swingsPerSecond));
        camera->SetTremble(WithZ(swing, 0) * _shakeStrength);
    }
}

void CameraDirector::Show(VirtualCamera* camera, float seconds)
{
    Tremble(seconds);
    if (!camera)
    {
        // Ends a running blend; the node stays where it is.
        _length = 0;
        return;
    }
    if (_live == camera)
    {
        _elapsed += seconds;
    }
    else
    {
        ChangeTo(*camera);
    }
    // While the previous camera is active, the blend follows its movement. Once it is inactive,
    // its last view stays the beginning.
    if (_previous && _previous->IsActive())
    {
        _from = ViewOf(*_previous);
    }
    // With a length of 0, `IsBlending` is false, which also avoids a division by zero.
    _shown = IsBlending() ? Blend(_from, ViewOf(*camera), _elapsed / _length) : ViewOf(*camera);
    GetNode().SetWorldPose(_shown.Pose);
    if (auto* camera = Get<Camera>())
    {
        camera->SetLens(_shown.Lens);
    }
}

void CameraDirector::ChangeTo(VirtualCamera& camera)
{
    // Before the first camera there is no view to blend from, so it is shown at once.
    const bool isFirst = _live.State() == RefState::NeverSet;
    // If a blend is cut short, the next one begins with the view that it has reached, and not with a camera.
    _previous = IsBlending() ? nullptr : _live;
    _from = _shown;
    // Replaced only now, because `IsBlending` above still needs the values of the old blend.
    _length = isFirst ? 0 : camera._blendSeconds.value_or(_blendSeconds);
    _elapsed = 0;
    if (_live)
    {
        _live->_isLive = false;
    }
    _live = camera;
    camera._isLive = true;
}

CameraDirector::View CameraDirector::ViewOf(const VirtualCamera& camera)
{
    return {camera.ShownPose(), camera.Lens()};
}

CameraDirector::View CameraDirector::Blend(const View& from, const View& to, float share)
{
    const float eased = share * share * (3 - 2 * share); // slow at both ends
    // Whatever is not mixed below comes from the target right away.
    View view = to;
    view.Pose.Position = glm::mix(from.Pose.Position, to.Pose.Position, eased);
    view.Pose.Rotation = Slerp(from.Pose.Rotation, to.Pose.Rotation, eased);
    view.Lens.FieldOfView = glm::mix(from.Lens.FieldOfView, to.Lens.FieldOfView, eased);
    view.Lens.HalfHeight = glm::mix(from.Lens.HalfHeight, to.Lens.HalfHeight, eased);
    return view;
}
}
