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

// Thrown when the player cannot do what the script says. The message is one line that tells what was in the way.
class PlayerError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

struct WalkOptions
{
    float Distance = 0.5f; // distance from the goal at which the walk is finished
    double Limit = 20;     // seconds
    // If set, the walk also ends as soon as this returns true.
    std::function<bool()> Until{};
    // If false, the finger stays on the joystick for the next walk. Lifting it would make a character sit down that is
    // near a seat.
    bool LetsGo = true;
};

// A scripted player, who plays with fingers and keys as a person would. Each call takes the game time that it needs,
// and no time passes between two calls. A script may read the game's state to decide what to do, but must never change
// it.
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
    // Lets the game run until the condition holds. Returns false if it does not hold within the limit.
    bool AdvanceUntil(const Condition& condition, double limit = 10);
    // Like `AdvanceUntil`, but throws a `PlayerError` if the condition does not hold in time. `what` ends its message
    // "waited in vain until ...".
    void Await(const Condition& condition, std::string_view what, double limit = 10);
    // Waits until the spot can be touched, which is more than `IsShown` asks for.
    void AwaitShown(const Spot& spot, double limit = 10);

    // ---- Fingers. What is pointed at must become reachable within `Patience` seconds ----

    void Tap(const Spot& spot) { Hold(spot, 0.05); }
    // Does the same as `Tap`. Tells the reader of a script that the spot is no part of a screen.
    void TapWorld(const Spot& spot) { Tap(spot); }
    void Hold(const Spot& spot, double seconds);
    void Drag(const Spot& from, const Spot& to, double seconds = 0.3);
    // Touches the spot in the first frame after the condition has become true.
    void TapWhen(const Condition& condition, const Spot& spot = Spot::MiddleOfScreen(), double limit = 10);
    // Turns two fingers to the left around the middle of the screen.
    void Twist(float degrees, double seconds = 0.5);

    // ---- A finger that stays down while the script looks and decides ----

    // Puts a finger down and leaves it there. If it is down already, it is lifted first.
    void Press(const Spot& spot = Spot::TouchArea());
    void Lift();
    // Presses, and lifts the finger in the frame after the condition has become true. Throws a `PlayerError` if that
    // does not happen in time.
    void HoldUntil(const Condition& condition, const Spot& spot = Spot::TouchArea(), double limit = 10);
    // Moves the finger sideways by a fraction of `Screen::SwipeWidth`, positive to the right, and leaves it down. If
    // the finger is not down yet, it first presses the touch area. Near the edge of the screen it is lifted and put
    // down again in the middle. Takes at least one frame.
    void Slide(float share, double seconds = 0);

    // ---- Keys ----

    void PressKey(Key key);
    void Back() { PressKey(Key::Escape); }
    void Type(std::string text);

    // ---- Walking ----

    // Pushes the joystick and leaves it there: x to the right, y away from the player. Zero lets it go.
    void Steer(float x, float y);
    // Steers the character, which is the node tagged "Player", straight to a place in the world or to a node, which may
    // move.
    void WalkTo(const Node& target, float distance = 0.5f, double limit = 20);
    void WalkTo(Vector3 point, float distance = 0.5f, double limit = 20);
    // Returns true if the character has arrived, false if `Until` has ended the walk.
    bool WalkTo(const Node& target, const WalkOptions& options);
    bool WalkTo(Vector3 point, const WalkOptions& options);
    // Walks from point to point without lifting the finger.
    bool WalkAlong(std::vector<Vector3> points, const WalkOptions& options = {});
    // Walks round obstacles, on the path that a `NavigationSurface` gives; straight ahead if there is none.
    bool FindWayTo(const Node& target, const WalkOptions& options = {});
    bool FindWayTo(Vector3 point, const WalkOptions& options = {});
    // Lets the joystick go and waits for some seconds.
    void Stand(double seconds);

    // ---- Looking ----

    // Whether the element is active, even if it cannot be touched or lies outside of the screen.
    bool IsShown(const char* path) const;
    // The text of the element, or of the first text below it.
    std::string TextOf(const char* path) const;

    // Ends the game and starts it again with the same files.
    void Restart();

    // How many seconds a spot may take until it can be touched.
    double Patience = 10;
    // Seconds between seeing something and touching it. A person needs this time too, and meanwhile things finish
    // moving and fading in.
    double Reaction = 0.25;

    // Called after every frame, and each time the player has aimed a finger at a spot, before it comes down. An
    // exception from these ends the script.
    std::function<void()> OnFrame;
    std::function<void()> OnTouch;
    // Called before each frame in which the player waits for a spot, the joystick or a condition, or walks. It can
    // remove what is in the way, and may play itself for that: its time does not count against any limit, and it is not
    // called again meanwhile.
    std::function<void()> OnWaiting;
    // Like `OnWaiting`, but for the test that runs the script, because the script sets `OnWaiting` for itself.
    std::function<void()> OnPause;
    // Seconds since the player last aimed a finger at a spot, or since the last start if that came later.
    double TimeSinceTouch() const { return Now() - _lastTouch; }

    // The player's last actions and what the screens show now, to find out what went wrong.
    std::string Report() const;

private:
    void RunFrame();
    void Post(InputEvent event);
    void Note(std::string action);
    // Waits until the spot can be touched and returns the pixel. `action` is for messages.
    Vector2 Reach(const Spot& spot, std::string_view action);
    using FingerPath = std::function<Vector2(int finger, float share)>;
    void MoveFingers(std::initializer_list<int> fingers, const FingerPath& path, double seconds);
    void Push(Vector2 stick);
    // Puts down the finger of `Press`.
    void Grip(Vector2 pixel);
    // Tells in which direction to walk next from a place, on the way to the goal.
    using Guide = Vector3 (*)(Vector3 place, Vector3 goal);
    bool Walk(const std::function<Vector3(Vector3 place)>& goal, Guide guide, const WalkOptions& options);
    // Calls `OnWaiting` and `OnPause`.
    void ClearTheWay();
    double Now() const;
    // The game's time without the time that `OnWaiting` and `OnPause` have used.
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
