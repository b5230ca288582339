/*
 * Walks the character by holding a finger on the joystick. In each round, Walk asks a goal
 * function where to go and a guide which place to head for, turns that direction into a stick
 * position as the camera sees it, and hands it to Push before running a frame. The public walks
 * differ only in the goal and the guide that they pass on. The finger stays down between calls as
 * long as _stickStart is set.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/IJoystick.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Navigation/NavigationSystem.h"
#include "Engine/Navigation/PathWalker.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/Testing/Player.h"

#include <cmath>
#include <fmt/format.h>
#include <span>

namespace Corvalenta
{
namespace
{
constexpr int SteeringFinger = 1;
// At this distance from a bend of the path, the character heads for the next one.
constexpr float BendDistance = 0.3f;

// Searches depth first and takes the first match. An inactive node is skipped with everything
// below it.
const Node* FindCharacter(std::span<Node* const> nodes)
{
    for (const Node* node : nodes)
    {
        if (!node->IsActive())
        {
            continue;
        }
        if (node->Tag() == "Player")
        {
            return node;
        }
        if (const Node* found = FindCharacter(node->Children()))
        {
            return found;
        }
    }
    return nullptr;
}

const Node* FindCharacter()
{
    for (const Scene& scene : Scene::All())
    {
        if (const Node* found = FindCharacter(scene.Roots()))
        {
            return found;
        }
    }
    return nullptr;
}

float FlatDistance(Vector3 from, Vector3 to)
{
    // Height is left out, so a goal above or below the character's own position can still be
    // reached.
    return glm::length(WithY(to - from, 0));
}

Vector3 Straight(Vector3 place, Vector3 goal)
{
    return goal;
}

// Plans the path again at every step, because the goal may move and the surface may be rebuilt.
Vector3 AlongRoute(Vector3 place, Vector3 goal)
{
    PathWalker walker;
    for (const NavigationSurface* surface : NavigationSystem::Current().Surfaces())
    {
        // The first surface that can place the character decides the route; the others are not
        // asked.
        if (!walker.Place(surface->Mesh(), place))
        {
            continue;
        }
        walker.GoTo(goal);
        const auto corners = walker.Corners();
        // The last one is the goal, or the floor next to it.
        for (std::size_t i = 0; i + 1 < corners.size(); ++i)
        {
            // Corners that are almost reached are passed over, or the character would turn about
            // on the spot. With corners 0.2 and 1.5 away, it heads for the second.
            if (FlatDistance(place, corners[i]) > BendDistance)
            {
                return corners[i];
            }
        }
        break;
    }
    // Reached if no surface holds the character, or if no bend is left that is far enough away.
    return goal;
}
}

void Player::Steer(float x, float y)
{
    Note(fmt::format("Steer ({}, {})", x, y));
    Push({x, y});
    RunFrame();
}

void Player::Push(Vector2 stick)
{
    const auto* joystick = FindOnScreens<IJoystick>();
    // The finger also has to come up if the joystick is gone or no longer held, because moving it
    // would then push nothing. The next touch starts afresh.
    if (_stickStart && (stick == Vector2(0) || !joystick || !joystick->IsHeld()))
    {
        Post(FingerUp{SteeringFinger, *_stickStart});
        // Gives the game a frame with the finger up before it may come down again.
        RunFrame();
        _stickStart.reset();
        // The frame may have removed or replaced the joystick, so the old pointer must not be
        // used.
        joystick = FindOnScreens<IJoystick>();
    }
    if (stick == Vector2(0))
    {
        return;
    }
    if (!_stickStart)
    {
        Spot::Sight sight;
        const auto isReachable = [&]
        {
            // Looked up at each check, because the joystick may appear only during the wait.
            joystick = FindOnScreens<IJoystick>();
            const auto* component = dynamic_cast<const Component*>(joystick);
            sight = component ? Spot(component->GetNode()).Look() : Spot::Sight{.Obstacle = "is not there"};
            return sight.Obstacle.empty();
        };
        if (!AdvanceUntil(isReachable, Patience))
        {
            throw PlayerError(fmt::format("Steer: the joystick {} for {} s.", sight.Obstacle, Patience));
        }
        _stickStart = sight.Pixel;
        Post(FingerDown{SteeringFinger, sight.Pixel});
    }
    // Measured from where the finger came down, not from its last place, so repeated pushes do not
    // add up. The event only takes effect in the next frame, which the caller has to run.
    Post(FingerMove{SteeringFinger, *_stickStart + stick * joystick->PushLength()});
}

void Player::Stand(double seconds)
{
    Note(fmt::format("Stand for {} s", seconds));
    Push({0, 0});
    Advance(seconds);
}

void Player::WalkTo(const Node& target, float distance, double limit)
{
    WalkTo(target, {.Distance = distance, .Limit = limit});
}

void Player::WalkTo(Vector3 point, float distance, double limit)
{
    WalkTo(point, {.Distance = distance, .Limit = limit});
}

bool Player::WalkTo(const Node& target, const WalkOptions& options)
{
    Note(fmt::format("Walk to {}", target.Path()));
    // Reads the position at every step and so follows a node that moves.
    return Walk([goal = Ref<const Node>(target)](Vector3) { return goal->Position(); }, Straight, options);
}

bool Player::WalkTo(Vector3 point, const WalkOptions& options)
{
    Note(fmt::format("Walk to {}", Spot(point).Describe()));
    return Walk([point](Vector3) { return point; }, Straight, options);
}

bool Player::WalkAlong(std::vector<Vector3> points, const WalkOptions& options)
{
    Note(fmt::format("Walk along {} points", points.size()));
    // Reaching a point moves the goal on to the next, so that only the last point ends the walk.
    const auto goal = [&, leg = std::size_t{0}](Vector3 place) mutable
    {
        // Can pass several close points at once but never the last. With a distance of 0.5, a
        // character 0.4 from the first of three points heads for the second.
        while (leg + 1 < points.size() && FlatDistance(place, points[leg]) <= options.Distance)
        {
            ++leg;
        }
        // Without points the goal is the character's own place, so the walk ends at once as
        // arrived.
        return points.empty() ? place : points[leg];
    };
    return Walk(goal, Straight, options);
}

bool Player::FindWayTo(const Node& target, const WalkOptions& options)
{
    Note(fmt::format("Find the way to {}", target.Path()));
    return Walk([goal = Ref<const Node>(target)](Vector3) { return goal->Position(); }, AlongRoute, options);
}

bool Player::FindWayTo(Vector3 point, const WalkOptions& options)
{
    Note(fmt::format("Find the way to {}", Spot(point).Describe()));
    return Walk([point](Vector3) { return point; }, AlongRoute, options);
}

bool Player::Walk(const std::function<Vector3(Vector3 place)>& goal, Guide guide, const WalkOptions& options)
{
    const double end = OwnTime() + options.Limit;
    Ref<const Node> character;
    bool hasArrived = false;
    // Asked before the distance is measured: if it is true at the start, the walk returns false
    // even at the goal.
    while (!options.Until || !options.Until())
    {
        // The character may be replaced or switched off during the walk, for example by a change
        // of scene, so it is searched for again.
        if (!character || !character->IsActive())
        {
            character = FindCharacter();
        }
        const Camera* camera = Camera::Main();
        if (!character || !camera)
        {
            throw PlayerError(character ? "Walk: no camera shows the world." : "Walk: no node is tagged \"Player\".");
        }
        const Vector3 place = character->Position();
        const Vector3 target = goal(place);
        const float distance = FlatDistance(place, target);
        hasArrived = distance <= options.Distance;
        if (hasArrived)
        {
            break;
        }
        // Comes after the check for arrival, so reaching the goal in the last frame still counts.
        if (OwnTime() >= end)
        {
            throw PlayerError(
                fmt::format("Walk: {} is still {:.2f} away after {} s.", character->Path(), distance, options.Limit));
        }
        // The angle between the way and the camera's view. If both have a yaw of 90, the stick is
        // (0, 1), away from the viewer; if the camera has 0 instead, it is (1, 0), to the right.
        const float heading = glm::radians(Yaw(guide(place, target) - place) - Yaw(camera->GetNode().Forward()));
        Push({std::sin(heading), std::cos(heading)});
        ClearTheWay();
        RunFrame();
    }
    // Otherwise the stick stays pushed in the last direction until the next walk or Steer changes
    // it.
    if (options.LetsGo)
    {
        Push({0, 0});
    }
    return hasArrived;
}
}
