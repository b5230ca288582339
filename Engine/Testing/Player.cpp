#include "Engine/Testing/Player.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Input/IJoystick.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/ScreenReport.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <span>

namespace Corvalenta
{
namespace
{
constexpr int TappingFinger = 0;
constexpr int SteeringFinger = 1;
constexpr int FirstOfTwoFingers = 2;
constexpr std::size_t NotedActions = 50;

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
}

double Player::Now() const
{
    return GetEngine().GetClock().Now(TimeBase::Unscaled);
}

void Player::RunFrame()
{
    _session.RunFrame();
    if (OnFrame)
    {
        OnFrame();
    }
}

void Player::Post(InputEvent event)
{
    GetEngine().Get<Input>().Post(std::move(event));
}

void Player::Note(std::string action)
{
    _actions.push_back(fmt::format("{:8.2f} {}", Now(), action));
    if (_actions.size() > NotedActions)
    {
        _actions.pop_front();
    }
}

void Player::Advance(double seconds)
{
    const double end = Now() + seconds - Clock::Tolerance;
    while (Now() < end)
    {
        RunFrame();
    }
}

bool Player::AdvanceUntil(const Condition& condition, double limit)
{
    const double end = Now() + limit;
    while (!condition())
    {
        if (Now() >= end)
        {
            return false;
        }
        RunFrame();
    }
    return true;
}

void Player::Await(const Condition& condition, std::string_view what, double limit)
{
    Note(fmt::format("Await {}", what));
    if (!AdvanceUntil(condition, limit))
    {
        throw PlayerError(fmt::format("The player waited in vain until {}, for {} s.", what, limit));
    }
}

void Player::AwaitShown(const Spot& spot, double limit)
{
    Await([&] { return spot.Look().Obstacle.empty(); }, fmt::format("{} can be touched", spot.Describe()), limit);
}

Vector2 Player::Reach(const Spot& spot, std::string_view action)
{
    Note(fmt::format("{} {}", action, spot.Describe()));
    Spot::Sight sight;
    double reachableSince = -1;
    const auto isReachable = [&]
    {
        sight = spot.Look();
        if (!sight.Obstacle.empty())
        {
            reachableSince = -1;
        }
        else if (reachableSince < 0)
        {
            reachableSince = Now();
        }
        return reachableSince >= 0 && Now() >= reachableSince + Reaction - Clock::Tolerance;
    };
    if (!AdvanceUntil(isReachable, Patience))
    {
        throw PlayerError(fmt::format("{} {}: it {} for {} s.", action, spot.Describe(), sight.Obstacle, Patience));
    }
    if (OnTouch)
    {
        OnTouch();
    }
    return sight.Pixel;
}

void Player::Hold(const Spot& spot, double seconds)
{
    const Vector2 pixel = Reach(spot, seconds > 0.1 ? "Hold" : "Tap");
    Post(FingerDown{TappingFinger, pixel});
    RunFrame();
    Advance(seconds - 1.0 / 60);
    Post(FingerUp{TappingFinger, pixel});
    RunFrame();
}

void Player::TapWhen(const Condition& condition, const Spot& spot, double limit)
{
    const Vector2 pixel = Reach(spot, "Tap at the right moment");
    Await(condition, "the right moment", limit);
    Post(FingerDown{TappingFinger, pixel});
    RunFrame();
    Post(FingerUp{TappingFinger, pixel});
    RunFrame();
}

void Player::Drag(const Spot& from, const Spot& to, double seconds)
{
    const Vector2 start = Reach(from, "Drag");
    // Where it ends may be covered by what is dragged.
    const Vector2 end = to.Look().Pixel;
    Note(fmt::format("  to {}", to.Describe()));
    MoveFingers({TappingFinger}, [=](int, float share) { return Lerp(start, end, share); }, seconds);
}

void Player::MoveFingers(std::initializer_list<int> fingers, const FingerPath& path, double seconds)
{
    for (int finger : fingers)
    {
        Post(FingerDown{finger, path(finger, 0)});
    }
    RunFrame();
    const double start = Now();
    for (float share = 0; share < 1;)
    {
        const double next = Now() - start + GetEngine().GetClock().Delta(TimeBase::Unscaled);
        share = static_cast<float>(std::min((next + Clock::Tolerance) / seconds, 1.0));
        for (int finger : fingers)
        {
            Post(FingerMove{finger, path(finger, share)});
        }
        RunFrame();
    }
    for (int finger : fingers)
    {
        Post(FingerUp{finger, path(finger, 1)});
    }
    RunFrame();
}

void Player::MoveTwoFingers(float degrees, float growth, double seconds)
{
    Note(fmt::format("Two fingers: {} degrees, {} times as far", degrees, growth));
    const Vector2 screen = Vector2(Screen::Current().Size.Get());
    const float radius = 0.2f * std::min(screen.x, screen.y) / std::max(growth, 1.0f);
    const auto path = [=](int finger, float share)
    {
        const float angle = glm::radians(degrees * share + 180.0f * static_cast<float>(finger - FirstOfTwoFingers));
        const float length = radius * std::lerp(1.0f, growth, share);
        return screen * 0.5f + length * Vector2(std::cos(angle), std::sin(angle));
    };
    MoveFingers({FirstOfTwoFingers, FirstOfTwoFingers + 1}, path, seconds);
}

void Player::PressKey(Key key)
{
    Note(fmt::format("Press key {}", static_cast<int>(key)));
    Post(KeyChange{key, true});
    RunFrame();
    Post(KeyChange{key, false});
    RunFrame();
}

void Player::Type(std::string text)
{
    Note(fmt::format("Type \"{}\"", text));
    Post(TextEntry{std::move(text)});
    RunFrame();
}

void Player::Steer(float x, float y)
{
    Note(fmt::format("Steer ({}, {})", x, y));
    Push({x, y});
    RunFrame();
}

void Player::Push(Vector2 stick)
{
    const auto* joystick = FindInScenes<IJoystick>(Search::Active);
    if (_stickStart && (stick == Vector2(0) || !joystick || !joystick->IsHeld()))
    {
        Post(FingerUp{SteeringFinger, *_stickStart});
        RunFrame();
        _stickStart.reset();
        joystick = FindInScenes<IJoystick>(Search::Active);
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
            joystick = FindInScenes<IJoystick>(Search::Active);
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
    Note(fmt::format("Walk to {}", target.Path()));
    Walk([goal = Ref<const Node>(target)] { return goal->Position(); }, distance, limit);
}

void Player::WalkTo(Vector3 point, float distance, double limit)
{
    Note(fmt::format("Walk to ({}, {}, {})", point.x, point.y, point.z));
    Walk([point] { return point; }, distance, limit);
}

void Player::Walk(const std::function<Vector3()>& target, float distance, double limit)
{
    const double end = Now() + limit;
    while (true)
    {
        const Node* character = FindCharacter();
        const Camera* camera = Camera::Main();
        if (!character || !camera)
        {
            throw PlayerError(character ? "Walk: no camera shows the world." : "Walk: no node is tagged \"Player\".");
        }
        const Vector3 way = WithY(target() - character->Position(), 0);
        if (glm::length(way) <= distance)
        {
            break;
        }
        if (Now() >= end)
        {
            throw PlayerError(
                fmt::format("Walk: {} is still {:.2f} away after {} s.", character->Path(), glm::length(way), limit));
        }
        const float heading = glm::radians(Yaw(way) - Yaw(camera->GetNode().Forward()));
        Push({std::sin(heading), std::cos(heading)});
        RunFrame();
    }
    Push({0, 0});
}

bool Player::IsShown(const char* path) const
{
    const UIElement* element = UISystem::Find(path);
    return element && element->GetNode().IsActive();
}

std::string Player::TextOf(const char* path) const
{
    const UIElement* element = UISystem::Find(path);
    const Text* text = element ? element->GetNode().GetBelow<Text>(Search::Active) : nullptr;
    if (!text)
    {
        throw PlayerError(fmt::format("{} shows no text.", path));
    }
    return text->Value();
}

void Player::Restart()
{
    Note("Restart");
    _stickStart.reset();
    _session.Restart();
}

std::string Player::Report() const
{
    std::string report = "Last actions:\n";
    for (const std::string& action : _actions)
    {
        report += action + "\n";
    }
    return report + "On the screen:\n" + DescribeScreens();
}
}
