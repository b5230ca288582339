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
constexpr float Margin = 1.6f;     // beyond the middle of the outermost block, as room to tap the sea
constexpr float RoofHeight = 2.1f; // above the middle of a block
constexpr float FollowRate = 3.5f; // per second
constexpr float RestSeconds = 0.7f;
constexpr float StageViewHeight = 10; // the stage is made for a picture of this height, in cells
}

COMPONENT(IslandCamera, Component, _island, _camera, _environment, _stage, _leastAcross, _mostAcross, _freeHeightShare,
          _dropShare)

void IslandCamera::OnStart()
{
    _island->Changed.Subscribe(this, &IslandCamera::MeasureIsland);
    MeasureIsland();
    _framing = WantedFraming();
    PlaceCamera();
}

void IslandCamera::OnLateUpdate()
{
    _rest = std::max(_rest - DeltaTime(), 0.0f);
    const float share = _rest > 0 ? 0 : 1 - std::exp(-FollowRate * DeltaTime());
    GetNode().SetPosition(glm::mix(GetNode().Position(), _middle, share));
    const Framing wanted = WantedFraming();
    _framing = {std::lerp(_framing.ViewHeight, wanted.ViewHeight, share), std::lerp(_framing.Lift, wanted.Lift, share)};
    PlaceCamera();
}

void IslandCamera::Rest()
{
    _rest = RestSeconds;
}

void IslandCamera::Turn(float degrees)
{
    const Quaternion turn = AngleAxis(degrees, Axis::Up);
    GetNode().SetRotation(turn * GetNode().Rotation());
    MeasureIsland();
    // Turn the sun with the camera, so that the player never looks at the shady side.
    Surroundings air = _environment->GetSurroundings();
    air.LightDirection = turn * air.LightDirection;
    _environment->SetSurroundings(air);
    Turned.Raise(degrees);
}

void IslandCamera::MeasureIsland()
{
    // Without any blocks the middle stays where it is.
    Vector3 low = _island->Blocks().empty() ? _middle : _island->Blocks().front()->GetNode().Position();
    Vector3 high = low;
    for (const Ref<Block>& block : _island->Blocks())
    {
        low = glm::min(low, block->GetNode().Position());
        high = glm::max(high, block->GetNode().Position());
    }
    _middle = WithY((low + high) * 0.5f, 0);

    // The camera looks down at an angle. What stands upright covers `Up().y` of its height in the picture, and what
    // lies on the sea covers `-Forward().y` of its depth.
    const Node& eye = _camera->GetNode();
    const float sea = Margin * -eye.Forward().y;
    const float roof = std::max(RoofHeight * eye.Up().y, sea);
    _radius = _reachAbove = 0;
    _top = roof;
    _bottom = -sea;
    for (const Ref<Block>& block : _island->Blocks())
    {
        const Vector3 way = block->GetNode().Position() - _middle;
        const float height = glm::dot(way, eye.Up());
        const float distance = glm::length(WithY(way, 0));
        _radius = std::max(_radius, distance);
        _reachAbove = std::max(_reachAbove, distance * -eye.Forward().y + way.y * eye.Up().y + roof);
        _top = std::max(_top, height + roof);
        _bottom = std::min(_bottom, height - sea);
    }
}

IslandCamera::Framing IslandCamera::WantedFraming() const
{
    const float aspect = Screen::Current().Aspect();
    const float narrowSide = std::min(aspect, 1.0f);
    const float below = (_radius + Margin) * -_camera->GetNode().Forward().y;
    const float above = std::max(_reachAbove, below);
    const float needed = std::max(2 * (_radius + Margin) / aspect, (above + below) / _freeHeightShare);
    const float height = std::clamp(needed, _leastAcross / narrowSide, _mostAcross / narrowSide);
    return {height, _dropShare * height + 0.5f * (_top + _bottom)};
}

void IslandCamera::PlaceCamera()
{
    Node& eye = _camera->GetNode();
    const float distance = 0.5f * _framing.ViewHeight / std::tan(glm::radians(0.5f * _camera->Lens().FieldOfView));
    eye.SetLocalPosition(eye.LocalRotation() * Vector3(0, _framing.Lift, -distance));
    _stage->SetLocalScale(_framing.ViewHeight / StageViewHeight);

    // Let the haze begin in the middle of the island, however far away the camera is.
    Surroundings air = _environment->GetSurroundings();
    air.FogStart = distance;
    air.FogEnd = 2.2f * distance;
    _environment->SetSurroundings(air);
}
}
