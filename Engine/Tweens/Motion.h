#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Easing.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta::Detail
{
// Base of tweens and sequences: a delay, then one or several passes, then the end. A motion has no clock. The
// `TweenSystem`, or the sequence that it belongs to, tells it how far time has come, and everything due on the way
// happens in time order.
class Motion : private Attachment
{
public:
    enum class State : std::uint8_t
    {
        Waiting,
        Playing,
        Done,
        Killed,
    };

    struct Settings
    {
        Easing Ease;
        double Delay = 0; // seconds
        int Passes = 1;   // 0: without end
        bool IsYoyo = false;
        std::move_only_function<void()> OnUpdate;
    };

    // When the `TweenSystem` began to play this motion. Parts of a sequence do not use it.
    struct Schedule
    {
        TimeBase Time = TimeBase::Scaled;
        double Begun = 0;
        std::optional<double> PausedAt; // seconds after `Begun`
    };

    // The motion ends with `target`, which is null for the callbacks of a sequence: they end with the sequence.
    Motion(const Object* target, Easing ease);
    virtual ~Motion() = default;

    void Retain() { ++_holders; }
    void Release();

    Settings& Change() { return _settings; }
    Schedule& GetSchedule() { return _schedule; }
    const Object* Target() const { return _target.Get(); }

    // False once the motion has ended or was killed, or its target has been destroyed.
    bool IsActive() const { return !HasEnded() && HasTarget(); }
    bool HasEnded() const { return _state == State::Done || _state == State::Killed; }
    bool IsEndless() const { return _settings.Passes == 0; }
    // In seconds, with the delay. Infinite for a motion without end.
    double Length() const;
    // The next moment at which more happens than a change of value; infinite if there is none.
    double NextEvent() const;

    // `time` counts from the beginning of the delay and never goes back. Callbacks may do anything meanwhile, also with
    // this motion.
    void PlayTo(double time);
    void Complete();
    void Kill();

    // Prepares this part of a sequence for another pass. `isBackwards` plays the part from its end to its beginning,
    // and `restoresValue` puts back what it has changed.
    void Rewind(bool isBackwards, bool restoresValue);

    // Called when the motion is added to a sequence, which plays it from then on.
    void BecomePart() { _isPart = true; }
    bool IsPart() const { return _isPart; }

    void AddCallback(std::move_only_function<void()> callback);
    std::shared_ptr<Completion<>> AddWaiter();
    // Called when the motion or the engine has ended. A callback may hold its own tween, and without this neither would
    // ever be freed.
    virtual void DropCallbacks();

protected:
    bool IsPlaying() const { return _state == State::Playing && HasTarget(); }
    bool IsBackwards() const { return _isBackwards; }
    int Passes() const { return _settings.Passes; }
    bool IsYoyo() const { return _settings.IsYoyo; }
    double PassesLength() const;
    bool HasBegun() const { return _hasBegun; }
    // Logs the exception that was just caught and kills the motion, which would throw it again in every frame.
    void Fail();
    // The share of the way that is covered at a position within all passes, eased.
    float WayAt(double position) const;
    const Easing& GetEasing() const { return _settings.Ease; }

    static bool IsReached(double time, double now) { return now >= time - Clock::Tolerance; }

    virtual double PassLength() const = 0;

private:
    // Called once, when the delay is over.
    virtual void Begin() {}
    // `position` counts from the beginning of the first pass.
    virtual void Play(double position) = 0;
    virtual double NextInnerEvent() const;
    // Called before another pass. `restoresValue` puts back what was changed to where this pass begins.
    virtual void PrepareAgain(bool restoresValue) {}
    virtual void KillParts() {}

    void OnOwnerEnded() override { Kill(); }
    bool HasTarget() const { return _target.State() != RefState::Destroyed; }
    // Played backwards, the delay comes last.
    double PlaysFrom() const { return _isBackwards ? 0 : _settings.Delay; }
    void End(State state);
    static void Call(std::move_only_function<void()>& callback);

    // Waiters and callbacks are served in the order in which they came.
    struct Ending
    {
        std::move_only_function<void()> Callback;
        std::shared_ptr<Completion<>> Waiter;
    };

    Settings _settings;
    Schedule _schedule;
    std::vector<Ending> _endings;
    Ref<const Object> _target;
    std::uint32_t _holders = 0;
    State _state = State::Waiting;
    bool _isBackwards = false;
    bool _hasBegun = false;
    bool _isPart = false;
};

using MotionPtr = Shared<Motion>;
}
