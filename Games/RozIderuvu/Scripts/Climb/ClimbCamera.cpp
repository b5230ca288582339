/*
 * Moves the view in two layers: _ride carries the whole rig along the cliff, while the camera
 * inside it goes between its start and play points or plays a clip. The layers work on different
 * nodes, so both can move at once.
 */
#include "Games/RozIderuvu/Scripts/Climb/ClimbCamera.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::RozIderuvu
{
namespace
{
constexpr double RideSeconds = 1;
constexpr double DrawBackSeconds = 1.4;
}

COMPONENT(ClimbCamera, Component, _camera, _cameraStartPoint, _cameraPlayPoint, _cameraAnimation)

void ClimbCamera::MoveToHeight(float height)
{
    _ride = MoveTo(*this, {0, height, 0}, RideSeconds);
}

void ClimbCamera::ReturnToFoot()
{
    _ride = MoveTo(*this, Vector3{0}, RideSeconds).On(TimeBase::Unscaled);
}

void ClimbCamera::ShowStartView()
{
    _cameraAnimation->Stop();
    // A clip or a draw-back still in progress would pull the camera out of the start view again.
    KillTweens(*_camera);
    _camera->SetLocalPose({_cameraStartPoint->LocalPosition(), _cameraStartPoint->LocalRotation()});
}

void ClimbCamera::DrawBackToPlayView()
{
    LocalMoveTo(*_camera, _cameraPlayPoint->LocalPosition(), DrawBackSeconds);
    LocalRotateTo(*_camera, ToEuler(_cameraPlayPoint->LocalRotation()), DrawBackSeconds);
}

void ClimbCamera::Play(std::string_view clip)
{
    // The clips start from the play view, so the camera must be there already.
    CompleteTweens(*_camera);
    _cameraAnimation->Play(clip);
}
}
