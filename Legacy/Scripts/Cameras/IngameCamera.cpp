/*
 * Eases a pivot node, `_parent`, towards a point above the player, and the camera towards a place
 * in that pivot's space. Input only changes `_rotation`; the fixed update limits its pitch and
 * turns the pivot after it, so the view lags behind the input. Because the camera is a child of
 * the pivot, turning the pivot swings the camera around the player.
 */
#include "Legacy/Scripts/Cameras/IngameCamera.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Legacy/Scripts/Player/PlayerController.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
COMPONENT(IngameCamera, Component, _parent, _heightOffset, _startXAngle, _minXAngle, _maxXAngle, _distance, _fov,
          _damping)

namespace
{
constexpr Vector3 CapturePosition{2, -1, -6}; // seen from `_parent`
// Shares of the remaining way per second.
constexpr float FollowPerSecond = 5;
constexpr float ZoomPerSecond = 3;
}

void IngameCamera::OnStart()
{
    auto* camera = Get<Camera>();
    CameraLens lens = camera->Lens();
    lens.FieldOfView = _fov;
    camera->SetLens(lens);

    if (const PlayerController* player = PlayerController::Instance())
    {
        _rotation += Vector2(_startXAngle, ToEuler(player->GetNode().Rotation()).y);
    }
    _parent->SetWorldPose({ParentTarget(), FromEuler(_rotation.x, _rotation.y, 0)});
    GetNode().SetParent(_parent.Get());
}

Vector3 IngameCamera::ParentTarget() const
{
    // Without a player the pivot's own position is the target, so it stays where it is.
    const PlayerController* player = PlayerController::Instance();
    return player ? player->GetNode().Position() + Axis::Up * _heightOffset : _parent->Position();
}

void IngameCamera::OnFixedUpdate()
{
    const auto seconds = static_cast<float>(GetClock().Delta(TimeBase::Fixed));
    // `std::clamp` needs its bounds in order, hence the `max`. With the default limits a pitch of
    // 80 becomes 70; yaw has no limit.
    _rotation.x = std::clamp(_rotation.x, _minXAngle, std::max(_minXAngle, _maxXAngle));
    // With a step of 0.02 seconds, this covers 5 * 0.02 = a tenth of the remaining way.
    _parent->SetPosition(Lerp(_parent->Position(), ParentTarget(), FollowPerSecond * seconds));
    _parent->SetRotation(Slerp(_parent->Rotation(), FromEuler(_rotation.x, _rotation.y, 0), _damping * seconds));

    const Vector3 target = _capturing ? CapturePosition : Vector3(0, 0, -_distance);
    GetNode().SetLocalPosition(Lerp(GetNode().LocalPosition(), target, ZoomPerSecond * seconds));
}
}
