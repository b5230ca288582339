/*
 * Places a marker in each fixed step. The target's position is projected to the screen, held
 * inside the marker area, pushed out of the two forbidden corners, and moved back towards the
 * middle if the crowd asks for it. The opacity tells whether the marker is needed and has room,
 * while the scale follows the activity of the target. Once the target or the camera controller is
 * gone, the marker leaves the crowd and fades out.
 */
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUITarget.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/WaypointGuide/CompassCrowd.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::Shared
{
namespace
{
constexpr double FadeSeconds = 0.25;
constexpr double ScaleSeconds = 0.2;
constexpr float SmallestDepth = 0.001f; // a point beside the camera, at depth 0, would have no place on the screen
constexpr float StepBackSpeed = 600;    // units per second

Rect Between(const Node& corner, const Node& opposite)
{
    // The two nodes may be given in either order. Their positions are local, so they must be
    // measured in the same space as the marker's.
    const Vector2 a = corner.LocalPosition();
    const Vector2 b = opposite.LocalPosition();
    return {glm::min(a, b), glm::abs(b - a)};
}

Vector2 HoldInside(const Rect& area, Vector2 point)
{
    return glm::clamp(point, area.Min, area.Max());
}

// Moves a point out of a forbidden corner of the screen, straight towards the middle. A marker that moves around the
// corner therefore does not jump.
Vector2 KeepOutOfCorner(Vector2 corner, Vector2 middle, Vector2 point)
{
    const Vector2 outwards{corner.x < middle.x ? -1 : 1, 1};
    const Vector2 way = (point - middle) * outwards;
    const Vector2 room = glm::max((corner - middle) * outwards, 0.0f);
    const bool isInCorner = way.x > room.x && way.y > room.y;
    // The larger ratio is the shorter way out. With the middle at (0, 0) and the corner at (-300,
    // 500), the point (-400, 800) has the ratios 0.75 and 0.625 and moves to (-300, 600). Neither
    // division can be by zero, because `way` exceeds `room`, which is at least 0.
    return isInCorner ? middle + (point - middle) * std::max(room.x / way.x, room.y / way.y) : point;
}

// A point behind the camera is mirrored to the front first. It then appears on the side to which the player has to
// turn.
Vector2 PixelOf(const Camera& camera, Vector3 point)
{
    const Node& eye = camera.GetNode();
    const float depth = glm::dot(point - eye.Position(), eye.Forward());
    // A point at depth -5 moves 10 forward, to depth 5. A point in front of the camera, beyond the
    // smallest depth, stays where it is.
    return camera.WorldToScreen(point + eye.Forward() * (std::max(std::abs(depth), SmallestDepth) - depth));
}
}

COMPONENT(WaypointGuideCompassUITarget, Component, _fadeGroup, _rotatingTransform)

void WaypointGuideCompassUITarget::Setup(IWaypointGuideTarget& target, CompassAreas areas, ICameraController& cameras,
                                         std::shared_ptr<CompassCrowd> crowd)
{
    _crowd = std::move(crowd);
    target.IsWaypointActive().Subscribe(
        this,
        [this](bool isActive)
        {
            _isTargetActive = isActive;
            KillTweens(GetNode());
            ScaleTo(GetNode(), isActive ? 1.0f : 0.0f, ScaleSeconds).Eased(Ease::OutBack).On(TimeBase::Unscaled);
        });
    KeepPlaced(target, std::move(areas), cameras).Forget();
}

Task<> WaypointGuideCompassUITarget::KeepPlaced(Ref<IWaypointGuideTarget> target, CompassAreas areas,
                                                Ref<ICameraController> cameras)
{
    while (target && cameras)
    {
        if (Camera* const camera = cameras->RenderCamera())
        {
            Place(*camera, *target, areas);
        }
        co_await NextFixedStep();
    }
    _crowd->Leave(GetNode());
    FadeOut();
}

void WaypointGuideCompassUITarget::Place(Camera& camera, IWaypointGuideTarget& target, const CompassAreas& areas)
{
    // This position is set only to be read back in local units, in which the areas are given.
    // `TakePlace` sets the final one.
    Get<UIElement>()->SetScreenPosition(PixelOf(camera, target.Position()));
    const Vector2 place = GetNode().LocalPosition();

    const Rect held = Between(*areas.TargetMinLocation, *areas.TargetMaxLocation);
    const Vector2 offset = held.Center() - place;
    // A target straight above the middle has an offset like (0, -100), whose angle is 180, so the
    // picture stays upright. For a target to the right, (-100, 0) gives 270 degrees.
    _rotatingTransform->SetLocalRotation(FromEuler(0, 0, 180 - glm::degrees(std::atan2(offset.x, offset.y))));

    const bool isInSight = HoldInside(Between(*areas.FadeMinLocation, *areas.FadeMaxLocation), place) == place;
    Vector2 shown = HoldInside(held, place);
    for (const Ref<Node>& keepOut : {areas.KeepOutLeftLocation, areas.KeepOutRightLocation})
    {
        if (keepOut)
        {
            const Vector2 corner = GetNode().Parent()->ToLocalPoint(keepOut->Position());
            shown = KeepOutOfCorner(corner, held.Center(), shown);
        }
    }
    // The remoteness is measured on the screen, from the middle to the unclamped place, and not in
    // the world.
    Fade(TakePlace(shown, held.Center(), glm::length(offset), !isInSight) ? 1 : 0);
    Update.Raise({&camera, &target, offset});
}

bool WaypointGuideCompassUITarget::TakePlace(Vector2 place, Vector2 middle, float remoteness, bool isNeeded)
{
    const Vector2 toMiddle = Normalized(middle - place);
    // A marker that does not ask keeps its present step. It therefore does not slide while it
    // fades or shrinks.
    std::optional<float> step = _stepBack;
    if (isNeeded && _isTargetActive)
    {
        step = _crowd->Ask(GetNode(), {place, toMiddle, remoteness, Get<UIElement>()->Size().x});
    }
    else
    {
        _crowd->Leave(GetNode());
    }
    // Without an answer from the crowd the marker also stays put while it fades out. Otherwise it
    // approaches the wanted step gradually: in 0.02 s it moves 12 units at most.
    _stepBack = MoveTowards(_stepBack, step.value_or(_stepBack), StepBackSpeed * DeltaTime());
    GetNode().SetLocalPosition({place + toMiddle * _stepBack, 0});
    return isNeeded && step;
}

void WaypointGuideCompassUITarget::Fade(float opacity)
{
    // This is called in every fixed step. A fade that started again each time would never make progress.
    if (std::exchange(_fadingTo, opacity) != opacity)
    {
        KillTweens(*_fadeGroup);
        FadeTo(*_fadeGroup, opacity, FadeSeconds).On(TimeBase::Unscaled);
    }
}
}
