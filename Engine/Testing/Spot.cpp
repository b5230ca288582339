/*
 * Finds out which pixel a finger must touch to reach a spot, and what prevents it. Look resolves
 * the stored place anew at every call: elements go to LookAt, or on to LookAtTouchArea, and places
 * in the world go to LookAtWorld. Each of them returns the first obstacle it meets, worded to
 * follow the text of Describe, and an empty one means that the touch gets through.
 */
#include "Engine/Testing/Spot.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
bool IsOnScreen(Vector2 pixel)
{
    const Vector2Int size = Screen::Current().Size;
    return Rect{{0, 0}, Vector2(size)}.Contains(pixel);
}
}

Spot Spot::MiddleOfScreen()
{
    return Vector2(Screen::Current().Size.Get()) * 0.5f;
}

std::string Spot::Describe() const
{
    // Needs one overload for each kind of place; without it, std::visit does not compile.
    struct Description
    {
        std::string operator()(const std::string& path) const { return path; }
        std::string operator()(const Ref<const Node>& node) const
        {
            return node ? node->Path() : "a node that has vanished";
        }
        std::string operator()(Vector3 point) const { return fmt::format("({}, {}, {})", point.x, point.y, point.z); }
        std::string operator()(Vector2 pixel) const { return fmt::format("pixel ({}, {})", pixel.x, pixel.y); }
        std::string operator()(AnyTouchArea) const { return "the touch area"; }
    };
    return std::visit(Description{}, _place);
}

Spot::Sight Spot::Look() const
{
    if (const auto* path = std::get_if<std::string>(&_place))
    {
        const UIElement* element = UISystem::Find(*path);
        return element ? LookAt(*element) : Sight{.Obstacle = "is not there"};
    }
    if (const auto* node = std::get_if<Ref<const Node>>(&_place))
    {
        if (!*node)
        {
            return {.Obstacle = "has vanished"};
        }
        // A node without a UIElement is taken as a thing in the world.
        const UIElement* element = (*node)->Get<UIElement>();
        return element ? LookAt(*element) : LookAtWorld((*node)->Position());
    }
    if (const auto* point = std::get_if<Vector3>(&_place))
    {
        return LookAtWorld(*point);
    }
    if (std::holds_alternative<AnyTouchArea>(_place))
    {
        // The interface is cast across to the component that implements it. A null pointer stays
        // null and ends as "is not there".
        const auto* area = dynamic_cast<const Component*>(FindOnScreens<ITouchArea>());
        return area ? LookAt(*area->Get<UIElement>()) : Sight{.Obstacle = "is not there"};
    }
    // A pixel is returned as given, without a look at what lies there. A new kind of place needs
    // its own branch above, because std::get would throw for it here.
    return {.Pixel = std::get<Vector2>(_place)};
}

// Looks for a free pixel near where a thumb would lie, because the game's own displays may cover a part of the area.
Spot::Sight Spot::LookAtTouchArea(const UIElement& area)
{
    Sight sight;
    // Tries the middle of the width at four heights, in this order. In an area 800 pixels high
    // these are 240, 400, 160 and 520 pixels above its lower edge. If all fail, the obstacle of
    // the last try is reported.
    for (const float height : {0.3f, 0.5f, 0.2f, 0.65f})
    {
        sight.Pixel = area.ScreenRect().PointAt({0.5f, height});
        const UIElement* touched = UISystem::Current().HitTest(sight.Pixel);
        if (touched && (touched == &area || touched->GetNode().IsBelow(area.GetNode())))
        {
            return {.Pixel = sight.Pixel};
        }
        sight.Obstacle = touched ? fmt::format("is covered by {}", touched->GetNode().Path()) : "cannot be touched";
    }
    return sight;
}

// The order of the checks decides which obstacle is named. A touch area leaves early, because it
// may be touched beside its middle, while other elements are tested only there.
Spot::Sight Spot::LookAt(const UIElement& element)
{
    const Node& node = element.GetNode();
    if (!node.IsActive())
    {
        return {.Obstacle = "is hidden"};
    }
    if (node.Get<ITouchArea>())
    {
        return LookAtTouchArea(element);
    }
    const Vector2 pixel = element.ScreenCenter();
    if (!IsOnScreen(pixel))
    {
        return {.Pixel = pixel, .Obstacle = "lies outside of the screen"};
    }
    const auto* control = node.Get<Control>();
    if (control && !control->IsInteractable())
    {
        return {.Pixel = pixel, .Obstacle = "is not interactable"};
    }
    const UIElement* touched = UISystem::Current().HitTest(pixel);
    if (!touched)
    {
        return {.Pixel = pixel, .Obstacle = "cannot be touched in its middle"};
    }
    const Node& top = touched->GetNode();
    // This asks about what the finger would hit, not about the wanted node, so a cover that has
    // just arrived is also reported this way. Hits outside of any active control skip the test.
    if (top.GetAbove<Control>(Search::Active) &&
        (LateControls::ArrivalOf(top) < 1 || UISystem::Current().IsEcho(pixel)))
    {
        return {.Pixel = pixel, .Obstacle = "has only just come"};
    }
    // A button may catch touches by a picture on it, and a label leaves them to the button that it is on.
    const bool isReached = &top == &node || top.IsBelow(node) || (!control && node.IsBelow(top));
    // A hit on an icon below the wanted button counts, and so does a hit on the button when its
    // label was wanted. A wanted button does not count as reached if only its parent is hit.
    return {.Pixel = pixel, .Obstacle = isReached ? "" : fmt::format("is covered by {}", top.Path())};
}

Spot::Sight Spot::LookAtWorld(Vector3 point)
{
    const Camera* camera = Camera::Main();
    if (!camera)
    {
        return {.Obstacle = "is seen by no camera"};
    }
    // Moves the point to where the bend draws it, because the finger must meet the picture and not
    // the true position.
    point.y += Drawing::Current().ShownBend().AmountAt(point);
    const Vector3 seen = camera->WorldToScreen(point);
    // With z at 0 or less the point is not in front of the camera, so its x and y mean nothing.
    if (seen.z <= 0 || !IsOnScreen(seen))
    {
        return {.Pixel = seen, .Obstacle = "is out of sight"};
    }
    const UIElement* cover = UISystem::Current().HitTest(seen);
    // A touch area over the world passes fingers on to the game, so it does not count as a cover.
    const bool isCovered = cover && !cover->GetNode().GetAbove<ITouchArea>(Search::Active);
    return {.Pixel = seen, .Obstacle = isCovered ? fmt::format("is covered by {}", cover->GetNode().Path()) : ""};
}
}
