#include "Games/RiruRazadav/Scripts/Scene/IslandCamera.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Environment.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Engine/Window/Screen.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr float Margin = 1.6f;     // beyond the outermost block's middle: room to tap the sea
constexpr float FollowRate = 3.5f; // per second
}

COMPONENT(IslandCamera, Component, _island, _camera, _environment, _leastAcross, _mostAcross, _freeHeightShare,
          _dropShare)

void IslandCamera::OnStart()
{
    _island->Changed.Subscribe(this, &IslandCamera::MeasureIsland);
    _viewHeight = WantedViewHeight();
    PlaceCamera();
}

void IslandCamera::OnLateUpdate()
{
    const float share = 1 - std::exp(-FollowRate * DeltaTime());
    GetNode().SetPosition(glm::mix(GetNode().Position(), _middle, share));
    _viewHeight = std::lerp(_viewHeight, WantedViewHeight(), share);
    PlaceCamera();
}

void IslandCamera::Turn(float degrees)
{
    const Quaternion turn = AngleAxis(degrees, Axis::Up);
    GetNode().SetRotation(turn * GetNode().Rotation());
    // The sun comes along, so that nobody looks at the shady side.
    Surroundings air = _environment->GetSurroundings();
    air.LightDirection = turn * air.LightDirection;
    _environment->SetSurroundings(air);
    Turned.Raise(degrees);
}

void IslandCamera::MeasureIsland()
{
    if (_island->Blocks().empty())
    {
        return;
    }
    Vector3 low = WithY(_island->Blocks().front()->GetNode().Position(), 0);
    Vector3 high = low;
    for (const Ref<Block>& block : _island->Blocks())
    {
        low = glm::min(low, block->GetNode().Position());
        high = glm::max(high, block->GetNode().Position());
    }
    _middle = (low + high) * 0.5f;
    // A circle, so that turning changes nothing.
    _radius = 0;
    for (const Ref<Block>& block : _island->Blocks())
    {
        _radius = std::max(_radius, glm::length(WithY(block->GetNode().Position() - _middle, 0)));
    }
}

float IslandCamera::WantedViewHeight() const
{
    const Vector3 sight = _camera->GetNode().Forward();
    const float aspect = Screen::Current().Aspect();
    const float width = 2 * (_radius + Margin);
    const float height = width * -sight.y + 2 * _middle.y * glm::length(WithY(sight, 0));
    const float narrowSide = std::min(aspect, 1.0f);
    return std::clamp(std::max(width / aspect, height / _freeHeightShare), _leastAcross / narrowSide,
                      _mostAcross / narrowSide);
}

void IslandCamera::PlaceCamera()
{
    Node& eye = _camera->GetNode();
    const float distance = 0.5f * _viewHeight / std::tan(glm::radians(0.5f * _camera->Lens().FieldOfView));
    eye.SetLocalPosition(eye.LocalRotation() * Vector3(0, _dropShare * _viewHeight, -distance));

    // The morning haze begins behind the island, from however far that is seen.
    Surroundings air = _environment->GetSurroundings();
    air.FogStart = distance;
    air.FogEnd = 2.2f * distance;
    _environment->SetSurroundings(air);
}
}
