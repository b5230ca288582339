/*
 * Turns the calls of a script into input events and runs frames so that the game receives them.
 * Most touches first go through Reach, which waits until the spot is free and gives the pixel for
 * the finger events. Waits for a condition end up in AdvanceUntil, whose limit leaves out the time
 * that the hooks use. The pixel in _press outlives a call: it is set exactly while the finger of
 * Press is down, and Slide and Lift go on from it.
 */
#include "Engine/Testing/Player.h"

#include "Engine/Input/Input.h"
#include "Engine/Testing/ScreenReport.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
// Fingers that may be down at the same time have different numbers. Finger 1 steers (PlayerWalking.cpp).
constexpr int TappingFinger = 0;
constexpr int FirstOfTwoFingers = 2; // the other is 3
constexpr int PressingFinger = 4;
constexpr std::size_t NotedActions = 50;
constexpr float SlideRoom = 0.45f; // to either side of the middle, in shares of the width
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
    // The tolerance keeps a sum of frame times that falls a hair short, through rounding, from
    // costing one more frame. Zero seconds run no frame. The waiting hooks are not called here.
    const double end = Now() + seconds - Clock::Tolerance;
    while (Now() < end)
    {
        RunFrame();
    }
}

bool Player::AdvanceUntil(const Condition& condition, double limit)
{
    // Measured in OwnTime, so frames that a hook plays inside ClearTheWay do not bring the end
    // nearer.
    const double end = OwnTime() + limit;
    // Asked before the limit is checked: a condition that holds already costs no frame, and one
    // that comes true in the last frame still counts.
    while (!condition())
    {
        if (OwnTime() >= end)
        {
            return false;
        }
        ClearTheWay();
        RunFrame();
    }
    return true;
}

void Player::ClearTheWay()
{
    // A hook may use this player, whose waits lead back here. The flag stops it from calling
    // itself without end.
    if ((!OnWaiting && !OnPause) || _isClearingTheWay)
    {
        return;
    }
    const double start = Now();
    _isClearingTheWay = true;
    try
    {
        for (const auto* const hook : {&OnWaiting, &OnPause})
        {
            if (*hook)
            {
                (*hook)();
            }
        }
    }
    catch (...)
    {
        // Without this, a script that catches the exception would go on with its hooks switched
        // off.
        _isClearingTheWay = false;
        throw;
    }
    _isClearingTheWay = false;
    // If the hooks play for 3 s, Now() and _excusedSeconds both grow by 3, so OwnTime() is where
    // it was before.
    _excusedSeconds += Now() - start;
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
    // Kept outside the lambda, because the last look supplies both the obstacle for the message
    // and the pixel to return.
    Spot::Sight sight;
    std::optional<double> reachableSince;
    const auto isReachable = [&]
    {
        sight = spot.Look();
        if (!sight.Obstacle.empty())
        {
            // Being covered even for one look starts the reaction time again.
            reachableSince.reset();
        }
        else if (!reachableSince)
        {
            reachableSince = OwnTime();
        }
        // With a Reaction of 0.25, a spot that is free from 2.0 s on is touched at 2.25 s at the
        // earliest.
        return reachableSince && OwnTime() >= *reachableSince + Reaction - Clock::Tolerance;
    };
    if (!AdvanceUntil(isReachable, Patience))
    {
        throw PlayerError(fmt::format("{} {}: it {} for {} s.", action, spot.Describe(), sight.Obstacle, Patience));
    }
    if (OnTouch)
    {
        OnTouch();
    }
    _lastTouch = Now();
    return sight.Pixel;
}

void Player::Hold(const Spot& spot, double seconds)
{
    const Vector2 pixel = Reach(spot, seconds > 0.1 ? "Hold" : "Tap");
    Post(FingerDown{TappingFinger, pixel});
    RunFrame();
    // A tap of 0.05 s has 0.033 s left here, which is two more frames at 60 per second. If nothing
    // is left, no frame is added.
    Advance(seconds - 1.0 / 60); // the frame above has counted already, as one of the shortest
    Post(FingerUp{TappingFinger, pixel});
    RunFrame();
}

void Player::TapWhen(const Condition& condition, const Spot& spot, double limit)
{
    // Aims before waiting, so that the reaction time is over when the condition comes true. The
    // pixel is not looked up again after that.
    const Vector2 pixel = Reach(spot, "Tap at the right moment");
    Await(condition, "the right moment", limit);
    Post(FingerDown{TappingFinger, pixel});
    RunFrame();
    Post(FingerUp{TappingFinger, pixel});
    RunFrame();
}

// Only the start has to be reachable. The end is looked up once, before the finger comes down, and
// is not followed if it moves.
void Player::Drag(const Spot& from, const Spot& to, double seconds)
{
    const Vector2 start = Reach(from, "Drag");
    // The end of the way may be covered by what is dragged.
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
        // The time at which the coming frame will end if it lasts as long as the previous one. A
        // move of 0.3 s at 60 frames per second thus begins with a share of 0.056 and reaches 1 in
        // the 18th frame.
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

void Player::Twist(float degrees, double seconds)
{
    Note(fmt::format("Twist by {} degrees", degrees));
    const Vector2 screen = Vector2(Screen::Current().Size.Get());
    // A fifth of the shorter side keeps both fingers on the screen at every angle.
    const float radius = 0.2f * std::min(screen.x, screen.y);
    const auto path = [=](int finger, float share)
    {
        // The fingers stay opposite each other: for 90 degrees, finger 2 goes from 0 to 90 and
        // finger 3 from 180 to 270.
        const float angle = glm::radians(degrees * share + 180.0f * static_cast<float>(finger - FirstOfTwoFingers));
        return screen * 0.5f + radius * Vector2(std::cos(angle), std::sin(angle));
    };
    MoveFingers({FirstOfTwoFingers, FirstOfTwoFingers + 1}, path, seconds);
}

void Player::Press(const Spot& spot)
{
    // Comes before Reach, so that the old finger is up during the wait and the same number never
    // goes down twice.
    Lift();
    Grip(Reach(spot, "Press"));
}

void Player::Grip(Vector2 pixel)
{
    _press = pixel;
    Post(FingerDown{PressingFinger, pixel});
    RunFrame();
}

void Player::Lift()
{
    // Emptied before the frame runs, so that a Lift called from OnFrame does not post a second
    // FingerUp.
    if (const auto pixel = std::exchange(_press, std::nullopt))
    {
        Post(FingerUp{PressingFinger, *pixel});
        RunFrame();
    }
}

void Player::HoldUntil(const Condition& condition, const Spot& spot, double limit)
{
    Press(spot);
    Await(condition, "it is time to let go", limit);
    Lift();
}

void Player::Slide(float share, double seconds)
{
    if (!_press)
    {
        Press();
    }
    const float middle = static_cast<float>(Screen::Current().Size.Get().x) / 2;
    const float width = Screen::Current().SwipeWidth();
    // A frame takes no time while the window is minimized.
    const double frameTime = std::max(GetEngine().GetClock().Delta(TimeBase::Unscaled), 0.001);
    const double frames = std::max(1.0, std::round(seconds / frameTime));
    // A share of 0.5 in 6 frames gives steps of 0.083 widths. A share of 0.9 in one frame is cut
    // to two steps of 0.45, since a longer step would not fit even from the middle.
    const float longestStep = std::min(std::abs(share) / static_cast<float>(frames), SlideRoom) * width;
    float left = share * width;
    do
    {
        const float step = std::clamp(left, -longestStep, longestStep);
        // Checked before moving. In the example of 0.9, the first step from the middle just fits,
        // thanks to the spare pixel for rounding, and the second one needs a new grip.
        if (std::abs(_press->x + step - middle) > SlideRoom * width + 1)
        {
            // Copied first, because Lift empties _press. The height of the finger is kept.
            const Vector2 grip{middle, _press->y};
            Lift();
            // Grips without Reach, which would wait for the reaction time in the middle of the
            // movement.
            Grip(grip);
        }
        _press->x += step;
        // What remains after the last step is only rounding, so less than a tenth of a pixel ends
        // the loop.
        left -= step;
        Post(FingerMove{PressingFinger, *_press});
        RunFrame();
    } while (std::abs(left) > 0.1f);
}

void Player::PressKey(Key key)
{
    Note(fmt::format("Press key {}", static_cast<int>(key)));
    // Down and up go into separate frames, so that the key is held for one whole frame.
    Post(KeyChange{.Code = key, .IsDown = true});
    RunFrame();
    Post(KeyChange{.Code = key, .IsDown = false});
    RunFrame();
}

void Player::Type(std::string text)
{
    Note(fmt::format("Type \"{}\"", text));
    Post(TextEntry{std::move(text)});
    RunFrame();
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
    // No FingerUp is posted. Forgetting both pixels makes the next Push or Slide put its finger
    // down anew in the new game.
    _stickStart.reset();
    _press.reset();
    _lastTouch = 0;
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
