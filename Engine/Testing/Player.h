#pragma once

#include "Engine/Input/InputEvent.h"
#include "Engine/Session.h"
#include "Engine/Testing/Spot.h"

#include <deque>
#include <functional>
#include <initializer_list>
#include <vector>

namespace Corvalenta
{
class IJoystick;
class Input;

// The player could not do what the script says; one line tells what was in the way.
class PlayerError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

struct WalkOptions
{
    float Distance = 0.5f; // from the goal, at which the character has arrived
    double Limit = 20;     // seconds
    // Ends the walk early.
    std::function<bool()> Until{};
    // False leaves the finger down for the next walk: a lift seats a character that is near a seat.
    bool LetsGo = true;
};

// Plays as a person would, by fingers and keys. Each call takes the game time that it needs; between two calls no time
// passes. A script may look at the game to decide what to do, but never calls it.
class Player
{
public:
    using Condition = std::function<bool()>;

    explicit Player(Session& session) : _session(session) {}
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;
    virtual ~Player() = default;

    Engine& GetEngine() const { return _session.GetEngine(); }

    // ---- Time, in seconds that the time scale does not change ----

    void Advance(double seconds);
    // Plays on until the condition holds; false if it does not within the limit.
    bool AdvanceUntil(const Condition& condition, double limit = 10);
    // The same, but that it does not is an error. `what` ends the sentence "waited in vain until ...".
    void Await(const Condition& condition, std::string_view what, double limit = 10);
    void AwaitShown(const Spot& spot, double limit = 10);

    // ---- Fingers. What is pointed at must become reachable within `Patience` seconds ----

    void Tap(const Spot& spot) { Hold(spot, 0.05); }
    void TapWorld(const Spot& spot) { Tap(spot); }
    void Hold(const Spot& spot, double seconds);
    void Drag(const Spot& from, const Spot& to, double seconds = 0.3);
    // Touches in the very frame after the one that makes the condition true.
    void TapWhen(const Condition& condition, const Spot& spot = Spot::MiddleOfScreen(), double limit = 10);
    // Two fingers around the middle of the screen: degrees to the left, and the growth of their distance.
    void Twist(float degrees, double seconds = 0.5) { MoveTwoFingers(degrees, 1, seconds); }
    void Pinch(float growth, double seconds = 0.5) { MoveTwoFingers(0, growth, seconds); }

    // ---- A finger that stays down while the script looks and decides ----

    // A finger that is down already is lifted first.
    void Press(const Spot& spot = Spot::TouchArea());
    void Lift();
    // Presses, and lifts in the frame after the condition has come true. That it does not is an error.
    void HoldUntil(const Condition& condition, const Spot& spot = Spot::TouchArea(), double limit = 10);
    // Moves the finger sideways by a share of `Screen::SwipeWidth`, positive to the right, and leaves it down. It
    // presses the touch area where it is not down yet, and takes a new grip before the edge. It takes at least one
    // frame.
    void Slide(float share, double seconds = 0);

    // ---- Keys ----

    void PressKey(Key key);
    void Back() { PressKey(Key::Escape); }
    void Type(std::string text);

    // ---- Walking ----

    // Pushes the joystick, x to the right and y away from the player, and leaves it there. Zero lets it go.
    void Steer(float x, float y);
    // Steers the character, a node tagged "Player", straight to a place in the world or to a node that may move.
    void WalkTo(const Node& target, float distance = 0.5f, double limit = 20);
    void WalkTo(Vector3 point, float distance = 0.5f, double limit = 20);
    // These are true if the character has arrived, false if `Until` ended the walk.
    bool WalkTo(const Node& target, const WalkOptions& options);
    bool WalkTo(Vector3 point, const WalkOptions& options);
    // From one point to the next, without lifting the finger.
    bool WalkAlong(std::vector<Vector3> points, const WalkOptions& options = {});
    // Round whatever is in the way, by the route of a `NavigationSurface`; straight where there is none.
    bool FindWayTo(const Node& target, const WalkOptions& options = {});
    bool FindWayTo(Vector3 point, const WalkOptions& options = {});
    // Lets the joystick go and waits.
    void Stand(double seconds);

    // ---- Looking ----

    // Active and on the screen, whether it can be touched or not.
    bool IsShown(const char* path) const;
    // Of the element itself or the first one below it.
    std::string TextOf(const char* path) const;

    // Ends the game and starts it anew with the same files.
    void Restart();

    double Patience = 10;
    // Between seeing something and touching it, so that it has faded in and stopped moving as for a person.
    double Reaction = 0.25;

    // After every frame, and before a finger comes down. What they throw ends the script.
    std::function<void()> OnFrame;
    std::function<void()> OnTouch;
    // Before each frame in which he waits for a spot, the joystick or a condition, or walks: deals with what is in the
    // way. It may play; that time counts against no limit, and it is not called again meanwhile.
    std::function<void()> OnWaiting;
    // The same for whoever has the script played, which sets `OnWaiting` for itself.
    std::function<void()> OnPause;
    // Seconds since he last aimed a finger at a spot.
    double TimeSinceTouch() const { return Now() - _lastTouch; }

    // The last actions and what the screens show, for whoever has to find out what went wrong.
    std::string Report() const;

private:
    void RunFrame();
    void Post(InputEvent event);
    void Note(std::string action);
    Vector2 Reach(const Spot& spot, std::string_view action);
    using FingerPath = std::function<Vector2(int finger, float share)>;
    void MoveFingers(std::initializer_list<int> fingers, const FingerPath& path, double seconds);
    void MoveTwoFingers(float degrees, float growth, double seconds);
    void Push(Vector2 stick);
    void Grip(Vector2 pixel);
    // Where to head for from a place, on the way to the goal.
    using Guide = Vector3 (*)(Vector3 place, Vector3 goal);
    bool Walk(const std::function<Vector3(Vector3 place)>& goal, Guide guide, const WalkOptions& options);
    void ClearTheWay();
    double Now() const;
    // Stands still while `OnWaiting` plays.
    double OwnTime() const { return Now() - _excusedSeconds; }

    Session& _session;
    std::deque<std::string> _actions;
    std::optional<Vector2> _stickStart; // where the steering finger came down
    std::optional<Vector2> _press;      // where the finger that stays down is
    double _lastTouch = 0;
    double _excusedSeconds = 0;
    bool _isClearingTheWay = false;
};
}
