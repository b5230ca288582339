#include "Engine/Input/Input.h"

#include <algorithm>

namespace Corvalenta
{
Input::Input(Engine& engine) : _clock(engine.GetClock())
{
    engine.OnPhase(Phase::Input, [this] { HandleEvents(); });
}

std::vector<Finger> Input::Fingers() const
{
    std::vector<Finger> fingers;
    for (const Track& track : _tracks)
    {
        if (track.IsTouching || IsNow(track.Ended))
        {
            fingers.push_back(Describe(track));
        }
    }
    return fingers;
}

void Input::HandleEvents()
{
    ForgetLifted();
    // A handler may post further events, which belong to the next frame.
    for (const InputEvent& event : std::exchange(_posted, {}))
    {
        std::visit([this](const auto& one) { Handle(one); }, event);
    }
    for (std::size_t i = 0; i < _tracks.size(); ++i)
    {
        if (_tracks[i].IsTouching)
        {
            FingerHeld.Raise(Describe(_tracks[i]));
        }
    }
}

void Input::Handle(const FingerDown& event)
{
    if (Track* lost = FindTouching(event.Finger))
    {
        End(*lost, lost->State.Position);
    }
    Track track;
    track.State = {.Id = event.Finger, .Position = event.Position, .Start = event.Position};
    track.State.HasBegunOverUI = IsOverUI(event.Position);
    track.Began = Next();
    track.InFrame = {track.Began.Frame, event.Position};
    track.InStep = {track.Began.Step, event.Position};
    FingerBegan.Raise(Describe(_tracks.emplace_back(track)));
}

void Input::Handle(const FingerMove& event)
{
    Track* moved = FindTouching(event.Finger);
    if (!moved || moved->State.Position == event.Position)
    {
        return;
    }
    const Vector2 before = moved->State.Position;
    Move(*moved, event.Position);
    const Finger finger = Describe(*moved);

    const auto other = std::ranges::find_if(_tracks, [&](const Track& track)
                                            { return track.IsTouching && track.State.Id != event.Finger; });
    if (other != _tracks.end())
    {
        const Vector2 from = before - other->State.Position;
        const Vector2 to = event.Position - other->State.Position;
        if (from != Vector2(0) && to != Vector2(0))
        {
            Twisted.Raise(SignedAngle(from, to));
            Pinched.Raise(glm::length(to) / glm::length(from));
        }
    }
    FingerMoved.Raise(finger);
}

void Input::Handle(const FingerUp& event)
{
    if (Track* track = FindTouching(event.Finger))
    {
        End(*track, event.Position);
    }
}

void Input::Handle(const KeyChange& event)
{
    KeyState& key = _keys.at(static_cast<std::size_t>(event.Code));
    if (key.IsHeld == event.IsDown)
    {
        return; // the keyboard repeats a held key
    }
    key.IsHeld = event.IsDown;
    (event.IsDown ? key.Down : key.Up) = Next();
    KeyChanged.Raise(event);
    if (event.IsDown && event.Code == Key::Escape)
    {
        BackPressed.Raise();
    }
}

void Input::Handle(const FocusChange& event)
{
    if (event.HasFocus)
    {
        Handle(PauseChange{.IsPaused = false}); // not every desktop tells when a window comes back
    }
    if (std::exchange(_hasFocus, event.HasFocus) != event.HasFocus)
    {
        FocusChanged.Raise(event.HasFocus);
    }
}

void Input::Handle(const PauseChange& event)
{
    _isPaused = event.IsPaused;
    for (Track& track : _tracks)
    {
        // Nobody tells a hidden window that a finger was lifted: it would go on steering after the return.
        if (event.IsPaused && track.IsTouching)
        {
            End(track, track.State.Position);
        }
    }
}

Input::Moment Input::Next() const
{
    // While time stands still there is no fixed step, and what the player does then is not meant for the play that goes
    // on later.
    const bool stands = _clock.Delta() <= 0;
    return {_clock.FrameCount(), stands ? 0 : _clock.FixedStepCount() + 1};
}

bool Input::IsNow(const Moment& moment) const
{
    return _clock.IsInFixedStep() ? moment.Step == _clock.FixedStepCount() : moment.Frame == _clock.FrameCount();
}

Input::Track* Input::FindTouching(int finger)
{
    const auto found = std::ranges::find_if(_tracks, [finger](const Track& track)
                                            { return track.IsTouching && track.State.Id == finger; });
    return found != _tracks.end() ? &*found : nullptr;
}

void Input::Move(Track& track, Vector2 position)
{
    const Moment next = Next();
    if (track.InFrame.Reader != next.Frame)
    {
        track.InFrame = {next.Frame, track.State.Position};
    }
    if (track.InStep.Reader != next.Step)
    {
        track.InStep = {next.Step, track.State.Position};
    }
    track.State.Position = position;
}

void Input::End(Track& track, Vector2 position)
{
    Move(track, position);
    track.Ended = Next();
    track.IsTouching = false;
    FingerEnded.Raise(Describe(track));
}

Finger Input::Describe(const Track& track) const
{
    const bool isInStep = _clock.IsInFixedStep();
    const Trail& trail = isInStep ? track.InStep : track.InFrame;
    const std::uint64_t reader = isInStep ? _clock.FixedStepCount() : _clock.FrameCount();
    Finger finger = track.State;
    finger.Movement = trail.Reader == reader ? finger.Position - trail.From : Vector2(0);
    finger.HasBegun = IsNow(track.Began);
    finger.HasEnded = !track.IsTouching && IsNow(track.Ended);
    // Fingers that count as lifted because the game went out of sight must do nothing in the world, as over a button.
    finger.IsOverUI = _isPaused || IsOverUI(finger.Position);
    return finger;
}

// While time runs, a lifted finger is kept until a fixed step has seen it, which may be some frames later.
void Input::ForgetLifted()
{
    std::erase_if(_tracks, [this](const Track& track)
                  { return !track.IsTouching && track.Ended.Step <= _clock.FixedStepCount(); });
}
}
