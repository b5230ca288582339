#include "Games/VerurAvivezer/Scripts/Lane/LaneView.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr Vector2 CanvasSize{1080, 1920};
constexpr float SteepestDegrees = 50;
constexpr float GroundBefore = 0.2f; // room below the lane for units that are drawn in front of others
// Additional room if the lane is horizontal, because a whole crowd may then stand just above the buttons.
constexpr float CrowdBefore = 0.25f;
// How far the backdrop rises, as a share of the far base's rise; that base then stands in front of the wall.
constexpr float BackdropRise = 0.5f;
constexpr float Highest = 1.1f;    // largest y of a base, which is drawn just in front of the backdrop
constexpr float DepthOfHeight = 3; // z per unit of y, so that toys in different rows do not intersect
}

COMPONENT(LaneView, Component, _camera, _backdropPlace, _length, _baseSize, _coveredAbove, _coveredBelow)

void LaneView::OnCreated()
{
    Screen::Current().Size.Subscribe(this, [this](Vector2 size) { Fit(size); });
}

void LaneView::Fit(Vector2 screen)
{
    const float pixelsOfCanvasUnit = std::min(screen.x / CanvasSize.x, screen.y / CanvasSize.y);
    const float below = _coveredBelow * pixelsOfCanvasUnit;
    const Vector2 room{screen.x, std::max(screen.y - below - _coveredAbove * pixelsOfCanvasUnit, 1.0f)};

    // `scale` holds the pixels per unit of the scene with which the lane fills the room's width, and its height. As
    // long as the width sets the limit, a steeper lane can be drawn larger.
    float degrees = 0;
    Vector2 way{_length, 0}; // from base to base
    Vector2 scale = room / (way + _baseSize + Vector2(0, CrowdBefore));
    while (scale.x < scale.y && degrees < SteepestDegrees)
    {
        const float angle = glm::radians(++degrees);
        way = _length * Vector2(std::cos(angle), std::sin(angle));
        scale = room / (way + _baseSize);
    }
    GetNode().SetLocalRotation(FromEuler(0, 0, degrees));
    _backdropPlace->SetLocalPosition({0, way.y / 2 * BackdropRise, 0});

    const float pixels = std::max(std::min(scale.x, scale.y), 1.0f);
    CameraLens lens = _camera->Lens();
    lens.HalfHeight = screen.y / (2 * pixels);
    _camera->SetLens(lens);
    // The middle of what is drawn must lie in the middle of the room, not of the screen.
    const float middle = _baseSize.y / 2 - GroundBefore - (degrees > 0 ? 0 : CrowdBefore / 2);
    Vector3 eye = _camera->GetNode().LocalPosition();
    eye.y = middle + ((screen.y - room.y) / 2 - below) / pixels;
    _camera->GetNode().SetLocalPosition(eye);
    _bottom = eye.y - lens.HalfHeight + below / pixels;
    _halfWidth = screen.x / (2 * pixels);
}

void StandOnLane(Node& node, Vector2 place, float depth)
{
    const Vector3 seen = node.Parent()->ToWorldPoint({place, 0});
    node.SetWorldPose({{seen.x, seen.y, (seen.y - Highest) * DepthOfHeight + depth}});
}
}
