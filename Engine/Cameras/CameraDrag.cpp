/*
 * Turns drags into movement of the node, and pinches and wheel turns into a new length of the
 * camera's follow offset. `OnUpdate` finds the ground points under the finger's old and new
 * positions and moves the node by their difference. `Zoom` is called by the input's events
 * instead. Both paths check `IsInCharge` first.
 */
#include "Engine/Cameras/CameraDrag.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta
{
namespace
{
constexpr float WheelFactor = 1.15f; // per notch
}

COMPONENT(CameraDrag, Component, _camera, _min, _max, _minDistance, _maxDistance)

void CameraDrag::OnCreated()
{
    const Input& input = Engine::Current().Get<Input>();
    input.Pinched.Subscribe(this, &CameraDrag::Zoom);
    const auto zoomByWheel = [this, &input](const WheelTurn& turn)
    {
        // Over the UI the wheel may be scrolling a list.
        if (!input.IsOverUI(turn.Position))
        {
            // Two notches give 1.3225, by which `Zoom` divides the distance; negative notches
            // increase it.
            Zoom(std::pow(WheelFactor, turn.Notches.y));
        }
    };
    input.WheelTurned.Subscribe(this, zoomByWheel);
}

bool CameraDrag::IsInCharge() const
{
    return IsActive() && _camera && _camera->IsLive() && !Standstill::IsOn();
}

void CameraDrag::OnUpdate()
{
    const std::vector<Finger> fingers = Engine::Current().Get<Input>().Fingers();
    const Camera* view = Camera::Main();
    // A second finger also ends the drag, so a pinch does not move the node.
    if (!view || !IsInCharge() || fingers.size() != 1 || fingers[0].HasBegunOverUI)
    {
        Release();
        return;
    }
    const Finger& finger = fingers[0];
    // In its first frame, a finger may still lift something, for which games disable this component.
    if (finger.HasBegun || !_grip)
    {
        _isDragging = false;
        // A finger that was already down, such as the one left after a pinch, is gripped where it
        // is now. From its start, the ground would jump.
        _grip = finger.HasBegun ? finger.Start : finger.Position;
        return;
    }
    if (!_isDragging && glm::distance(finger.Position, finger.Start) <= Input::DragThreshold)
    {
        // The grip stays behind, so the first step of the drag makes up for the way to the
        // threshold.
        return;
    }
    _isDragging = !finger.HasEnded;
    const Plane ground{GetNode().Position()};
    const Ray before = view->ScreenToRay(std::exchange(*_grip, finger.Position));
    const Ray now = view->ScreenToRay(finger.Position);
    const std::optional<float> from = ground.Hit(before);
    const std::optional<float> to = ground.Hit(now);
    if (from && to && *from > 0 && *to > 0) // otherwise the finger is in the sky
    {
        // If the finger goes from x = 3 to x = 5 on the ground, the node moves by -2, which keeps
        // the gripped point under the finger.
        SetPosition(GetNode().Position() + before.At(*from) - now.At(*to));
    }
}

void CameraDrag::Release()
{
    _isDragging = false;
    _grip.reset();
}

void CameraDrag::SetPosition(Vector3 position)
{
    // The y of `place` and of the limits is the z of the world.
    const Vector2 place = glm::clamp(Vector2(position.x, position.z), _min, _max);
    GetNode().SetPosition({place.x, GetNode().Position().y, place.y});
}

float CameraDrag::Distance() const
{
    return _camera ? glm::length(_camera->FollowOffset()) : 0;
}

void CameraDrag::SetDistance(float distance)
{
    if (_camera)
    {
        _camera->SetFollowOffset(Normalized(_camera->FollowOffset()) *
                                 std::clamp(distance, _minDistance, _maxDistance));
    }
}

void CameraDrag::Zoom(float factor)
{
    // The subscriptions outlast disabling, so the check is needed here too. A factor of 0 would
    // divide by zero.
    if (IsInCharge() && factor > 0)
    {
        SetDistance(Distance() / factor);
    }
}
}
