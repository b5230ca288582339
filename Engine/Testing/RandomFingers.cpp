/*
 * Plays a program with one simulated finger by choosing weighted random actions, posting them as
 * input events and letting time pass in between. Play works in rounds of five actions, and after
 * each round waits until something can be touched again. Time that passes through Advance is added
 * to _secondsPlayed, against which both the end of a run and the limit of a wait are measured. All
 * choices draw from one generator, so another draw, or another order of draws, changes everything
 * that follows for the same seed.
 */
#include "Engine/Testing/RandomFingers.h"

#include "Engine/Input/Input.h"
#include "Engine/Testing/Player.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <vector>

namespace Corvalenta
{
namespace
{
constexpr double Instant = 0.01; // less than any frame
constexpr int OnlyFinger = 0;

// Walks depth first and keeps the pixel of each control whose Look finds no obstacle. Nested
// canvases are skipped, because ReachableControls starts at the canvases themselves.
void AddReachableControls(const Node& node, std::vector<Vector2>& pixels)
{
    if (node.Get<Control>())
    {
        if (const Spot::Sight sight = Spot(node).Look(); sight.Obstacle.empty())
        {
            pixels.push_back(sight.Pixel);
        }
    }
    for (const Node* child : node.Children())
    {
        if (child->IsActive() && !child->Get<Canvas>())
        {
            AddReachableControls(*child, pixels);
        }
    }
}

std::vector<Vector2> ReachableControls()
{
    std::vector<Vector2> pixels;
    // The loop runs over its own copy of the list, which stays valid whatever happens to the
    // system's list meanwhile.
    for (const Canvas* canvas : std::vector(UISystem::Current().Canvases()))
    {
        AddReachableControls(canvas->GetNode(), pixels);
    }
    return pixels;
}

// Whether a touch there reaches the world, or an area that takes fingers, such as a joystick's.
bool IsHeard(Vector2 pixel)
{
    // Nodes with a Control are passed over, since AddReachableControls finds those, but their
    // parents are still asked. A picture with no handler on or above it swallows the touch and
    // gives false.
    const UIElement* touched = UISystem::Current().HitTest(pixel);
    for (const Node* node = touched ? &touched->GetNode() : nullptr; node; node = node->Parent())
    {
        if (!node->Get<Control>() &&
            (node->Get<IPressHandler>() || node->Get<IDragHandler>() || node->Get<IClickHandler>()))
        {
            return true;
        }
    }
    return !touched;
}

// A lesson may leave open only what it shows, which can be a small thing in the world.
std::vector<Vector2> HeardPlaces()
{
    constexpr int columns = 12;
    constexpr int rows = 20;
    std::vector<Vector2> places;
    // Takes the centers of a grid of 240 cells, row by row. Place 13 is column 1 of row 1, so its
    // share is (1.5 / 12, 1.5 / 20) = (0.125, 0.075).
    for (int place = 0; place < columns * rows; ++place)
    {
        const Vector2 share{(place % columns + 0.5f) / columns, (place / columns + 0.5f) / rows};
        const Vector2 pixel = share * Vector2(Screen::Current().Size.Get());
        if (IsHeard(pixel))
        {
            places.push_back(pixel);
        }
    }
    return places;
}
}

void RandomFingers::Play(double seconds)
{
    // The time is compared only between rounds, so a run can last longer than asked by the rest of
    // a round and the wait after it.
    for (const double end = _secondsPlayed + seconds; _secondsPlayed < end;)
    {
        // Fingers that come while input is blocked matter too.
        for (int i = 0; i < 5; ++i)
        {
            Act();
            Advance(_random.Chance(0.3f) ? Instant : _random.Float(0.05f, 0.6f));
        }
        AwaitAnythingToTouch();
    }
}

void RandomFingers::Act()
{
    enum Action
    {
        TapControl,
        TapTwoControls,
        Tap,
        Hold,
        Swipe,
        Steer,
        Wait,
        Back,
        Leave,
        Restart
    };
    // How often each `Action` is chosen.
    const float weights[] = {22, 4, 15, 12, 10, 25, 6, 2, 1, Restarts ? 1.0f : 0};
    // Both pixels and the duration are drawn before the action is known, even if it ignores them.
    const Vector2 from = AnyPixel();
    const Vector2 to = AnyPixel();
    const double seconds = _random.Float(0.2f, 2.5f);
    // The index is cast straight to an Action, so the weights must stay in the order of the
    // enumerators. With restarts they add up to 98, which gives TapControl 22 chances in 98.
    switch (static_cast<Action>(_random.WeightedIndex(weights)))
    {
    case TapControl:
        return TapControls(1);
    case TapTwoControls:
        return TapControls(2);
    case Tap:
        return Touch(from, from, Instant, 0);
    case Hold:
        return Touch(from, from, Instant, seconds);
    case Swipe:
        return Touch(from, to, 0.2, 0);
    case Steer:
        return Touch(from, to, 0.1, seconds);
    case Wait:
        return Advance(2 * seconds);
    case Back:
        return _player.Back();
    case Leave:
        return LeaveForAMoment();
    case Restart:
        return _player.Restart();
    }
}

// Two touches may hit the same control, and their clicks fall into one frame or into two.
void RandomFingers::TapControls(int count)
{
    // The pixels are collected once, so the second of two taps may land where the first has
    // already changed the screen.
    std::vector<Vector2> controls = ReachableControls();
    if (controls.empty())
    {
        controls = HeardPlaces();
    }
    for (int i = 0; i < count && !controls.empty(); ++i)
    {
        const Vector2 pixel = _random.Pick(controls);
        Post(FingerDown{OnlyFinger, pixel});
        Post(FingerUp{OnlyFinger, pixel});
        Advance(_random.Chance(0.5f) ? Instant : 0);
    }
}

void RandomFingers::Touch(Vector2 from, Vector2 to, double secondsToMove, double secondsToStay)
{
    // The way is split into three equal moves. A swipe of 0.2 seconds posts one about every 0.067
    // seconds, at 1/3, 2/3 and the end.
    constexpr int moves = 3;
    Post(FingerDown{OnlyFinger, from});
    for (int move = 1; move <= moves; ++move)
    {
        Advance(secondsToMove / moves);
        Post(FingerMove{OnlyFinger, Lerp(from, to, static_cast<float>(move) / moves)});
    }
    Advance(secondsToStay);
    Post(FingerUp{OnlyFinger, to});
}

void RandomFingers::LeaveForAMoment()
{
    Post(FocusChange{.HasFocus = false});
    Post(PauseChange{.IsPaused = true});
    Advance(0.2);
    Post(PauseChange{.IsPaused = false});
    Post(FocusChange{.HasFocus = true});
}

Vector2 RandomFingers::AnyPixel()
{
    // The order in which arguments are evaluated is unspecified, so x is drawn in a statement of
    // its own. Otherwise the same seed could swap x and y under another compiler.
    const float x = _random.Unit();
    return Vector2(x, _random.Unit()) * Vector2(Screen::Current().Size.Get());
}

void RandomFingers::Post(InputEvent event)
{
    _player.GetEngine().Get<Input>().Post(std::move(event));
}

void RandomFingers::Advance(double seconds)
{
    _player.Advance(seconds);
    _secondsPlayed += seconds;
}

void RandomFingers::AwaitAnythingToTouch()
{
    // Looks again every 0.25 seconds. A wait that begins at 0 still goes on at 60 and throws at
    // 60.25 if nothing has opened by then.
    for (const double end = _secondsPlayed + LongestBlock; HeardPlaces().empty() && ReachableControls().empty();)
    {
        if (_secondsPlayed > end)
        {
            throw PlayerError("Input is blocked for good.");
        }
        Advance(0.25);
    }
}
}
