#pragma once

#include "Engine/Engine.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Reactive/Property.h"

#include <array>
#include <functional>
#include <vector>

namespace Corvalenta
{
struct Finger
{
    int Id = 0;
    Vector2 Position{0}; // in pixels from the lower left of the screen, as all positions here
    Vector2 Start{0};
    // `Movement`, `HasBegun` and `HasEnded` tell of this frame. Inside a fixed step they tell of the time since the
    // last step.
    Vector2 Movement{0};
    bool HasBegun = false;
    bool HasEnded = false;
    bool HasBegunOverUI = false;
    bool IsOverUI = false;
};

// Fingers, keys and everything else that the player does. Events are handled in order at the beginning of a frame;
// queries return the state after them.
class Input final : public EngineSystem
{
public:
    // A finger that has moved farther from its start, in pixels, drags what can be dragged. Where nothing can, it may
    // wander a little farther and still click a button.
    static constexpr float DragThreshold = 10;

    explicit Input(Engine& engine);

    // Adds an event, which is handled at the beginning of the next frame.
    void Post(InputEvent event) { _posted.push_back(std::move(event)); }

    Event<Finger> FingerBegan;
    Event<Finger> FingerMoved; // with each reported movement
    Event<Finger> FingerHeld;  // once per frame while touching
    Event<Finger> FingerEnded;
    Event<WheelTurn> WheelTurned;
    // Raised when a finger moves while another one touches. `Twisted` tells by how many degrees the two have turned,
    // positive counter-clockwise, and `Pinched` by which factor their distance has grown.
    Event<float> Twisted;
    Event<float> Pinched;
    Event<KeyChange> KeyChanged;
    Event<std::string> TextEntered;
    // Escape, or the back button of a device.
    Event<> BackPressed;
    Event<bool> FocusChanged; // true: regained

    // The fingers that touch the screen and those that were lifted in this frame or, inside a fixed step, since the
    // last step, in the order in which they came down.
    std::vector<Finger> Fingers() const;

    // Whether the game is out of sight. No time passes then.
    const ReadOnlyProperty<bool>& IsPaused() const { return _isPaused; }

    bool IsHeld(Key key) const { return KeyOf(key).IsHeld; }
    // Whether the key went down or up in this frame or, inside a fixed step, since the last step.
    bool WentDown(Key key) const { return IsNow(KeyOf(key).Down); }
    bool WentUp(Key key) const { return IsNow(KeyOf(key).Up); }

    // Whether a screen position belongs to a UI element. The UI sets this function.
    std::function<bool(Vector2)> IsOverUI = [](Vector2) { return false; };

private:
    // When something happened: the frame and the fixed step in which code sees it. A frame may hold no step, or
    // several.
    struct Moment
    {
        std::uint64_t Frame = 0;
        std::uint64_t Step = 0;
    };

    // Where a finger was before the movement that a frame or step sees.
    struct Trail
    {
        std::uint64_t Reader = 0; // the number of that frame or step
        Vector2 From{0};
    };

    struct Track
    {
        Finger State;
        Moment Began;
        Moment Ended;
        Trail InFrame;
        Trail InStep;
        bool IsTouching = true;
    };

    struct KeyState
    {
        bool IsHeld = false;
        Moment Down;
        Moment Up;
    };

    void HandleEvents();
    void Handle(const FingerDown& event);
    void Handle(const FingerMove& event);
    void Handle(const FingerUp& event);
    void Handle(const WheelTurn& event) { WheelTurned.Raise(event); }
    void Handle(const KeyChange& event);
    void Handle(const TextEntry& event) { TextEntered.Raise(event.Text); }
    void Handle(const FocusChange& event);
    void Handle(const PauseChange& event);

    Moment Next() const;
    bool IsNow(const Moment& moment) const;
    const KeyState& KeyOf(Key key) const { return _keys[static_cast<std::size_t>(key)]; }
    Track* FindTouching(int finger);
    void Move(Track& track, Vector2 position);
    void End(Track& track, Vector2 position);
    Finger Describe(const Track& track) const;
    void ForgetLifted();

    const Clock& _clock;
    std::vector<InputEvent> _posted;
    std::vector<Track> _tracks;
    std::array<KeyState, static_cast<std::size_t>(Key::Count)> _keys;
    bool _hasFocus = true;
    Property<bool> _isPaused{false};
};
}
