#include "Engine/Cameras/CameraDirector.h"

#include "Engine/Cameras/CameraSystem.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"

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
}

bool CameraDirector::IsBlending() const
{
    constexpr float tolerance = 1e-5f; // thirty frames of 1/60 s make half a second
    return _elapsed < _length - tolerance;
}

Task<> CameraDirector::WaitForBlend(CancellationToken ct)
{
    do
    {
        co_await NextFrame();
    } while (IsBlending());
}

void CameraDirector::Show(VirtualCamera* camera, float seconds)
{
    if (!camera)
    {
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
    if (_previous && _previous->IsActive())
    {
        _from = ViewOf(*_previous);
    }
    _shown = IsBlending() ? Blend(_from, ViewOf(*camera), _elapsed / _length) : ViewOf(*camera);
    GetNode().SetWorldPose(_shown.Pose);
    if (auto* camera = Get<Camera>())
    {
        camera->SetLens(_shown.Lens);
    }
}

void CameraDirector::ChangeTo(VirtualCamera& camera)
{
    const bool isFirst = _live.State() == RefState::NeverSet;
    // A blend that is cut short goes on from what it shows.
    _previous = IsBlending() ? nullptr : _live;
    _from = _shown;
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
    return {camera.GetNode().WorldPose(), camera.Lens()};
}

CameraDirector::View CameraDirector::Blend(const View& from, const View& to, float share)
{
    const float eased = share * share * (3 - 2 * share);
    View view = to;
    view.Pose.Position = glm::mix(from.Pose.Position, to.Pose.Position, eased);
    view.Pose.Rotation = Slerp(from.Pose.Rotation, to.Pose.Rotation, eased);
    view.Lens.FieldOfView = glm::mix(from.Lens.FieldOfView, to.Lens.FieldOfView, eased);
    view.Lens.HalfHeight = glm::mix(from.Lens.HalfHeight, to.Lens.HalfHeight, eased);
    return view;
}
}
