#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/ValueMotion.h"

#include <type_traits>
#include <utility>

namespace Corvalenta
{
// Handle of a change over time that runs by itself; dropping the handle stops nothing. Functions such as `ScaleTo` make
// a tween, which begins in the next tween phase and ends in that of the first frame that reaches its length.
//
//     ScaleTo(*this, 1, 0.3).From(0).Eased(Ease::OutBack).OnDone([this] { Open(); });
//     co_await FadeTo(*_cover, 0, 0.5);
//
// | How it ends                        | Value                 | Callbacks                    | Who awaits it    |
// |------------------------------------|-----------------------|------------------------------|------------------|
// | runs out, or `Complete()`          | end value             | all remaining, in time order | goes on          |
// | `Kill()`, or its target's end      | stays                 | none                         | goes on          |
// | cancellation of one who awaits it  | killed, or completed by choice of the wait           | gets `Cancelled` |
class Tween
{
public:
    static constexpr int Endless = 0;

    // A default-constructed tween has ended already.
    Tween() = default;
    explicit Tween(Detail::MotionPtr motion) : _motion(std::move(motion)) {}

    // Set-up, in the call that makes the tween. All of these return the tween itself.

    // The default is `Ease::OutQuad` for tweens and none for sequences.
    template <class Self>
    Self&& Eased(this Self&& self, Easing easing)
    {
        self._motion->Change().Ease = std::move(easing);
        return std::forward<Self>(self);
    }
    // The start value is read after the delay.
    template <class Self>
    Self&& Delayed(this Self&& self, double seconds)
    {
        self._motion->Change().Delay = seconds;
        return std::forward<Self>(self);
    }
    // Plays several passes, each from the start value.
    template <class Self>
    Self&& Repeated(this Self&& self, int passes = Endless)
    {
        self._motion->Change().Passes = passes;
        return std::forward<Self>(self);
    }
    // Plays several passes, of which every second one leads back.
    template <class Self>
    Self&& Yoyo(this Self&& self, int passes = Endless)
    {
        self._motion->Change().IsYoyo = true;
        return std::forward<Self>(self).Repeated(passes);
    }
    // With `TimeBase::Fixed` the tween runs in the fixed steps, after their updates.
    template <class Self>
    Self&& On(this Self&& self, TimeBase time)
    {
        self.SetTime(time);
        return std::forward<Self>(self);
    }
    // Calls `callback` after each new value. A tween has only one of these: a second call replaces it.
    template <class Self>
    Self&& OnUpdate(this Self&& self, std::move_only_function<void()> callback)
    {
        self._motion->Change().OnUpdate = std::move(callback);
        return std::forward<Self>(self);
    }
    // Calls `callback` when the tween has run out, but not if it was killed. Callbacks and waiters are served in the
    // order in which they came.
    template <class Self>
    Self&& OnDone(this Self&& self, std::move_only_function<void()> callback)
    {
        self._motion->AddCallback(std::move(callback));
        return std::forward<Self>(self);
    }

    // True until the tween has ended in whatever way, also while it is delayed or paused.
    bool IsActive() const { return _motion && _motion->IsActive(); }

    void Pause();
    void Resume();
    // A tween without end has no end value, so it is killed instead.
    void Complete();
    void Kill();

    // Called by `co_await`. Cancelling the waiter kills the tween.
    Task<> Run(CancellationToken token) const
    {
        return WaitForEnd(_motion, /*completesOnCancel=*/false, std::move(token));
    }

    // `co_await tween.CompletedOnCancel()`: cancelling the waiter completes the tween instead.
    struct CompletingWait
    {
        Detail::MotionPtr Motion;
        Task<> Run(CancellationToken token) const
        {
            return WaitForEnd(Motion, /*completesOnCancel=*/true, std::move(token));
        }
    };
    CompletingWait CompletedOnCancel() const { return {_motion}; }

    const Detail::MotionPtr& Motion() const { return _motion; }

private:
    static Task<> WaitForEnd(Detail::MotionPtr motion, bool completesOnCancel, CancellationToken token);
    void SetTime(TimeBase time);

    Detail::MotionPtr _motion;
};

// A tween of a value of type `T`.
template <class T>
class ValueTween : public Tween
{
public:
    explicit ValueTween(Detail::Shared<Detail::ValueMotion<T>> motion) : Tween(std::move(motion)) {}

    // Sets the start value, which is written at once, also before a delay.
    template <class Self>
    Self&& From(this Self&& self, std::type_identity_t<T> value)
    {
        self.Value().SetStart(std::move(value));
        return std::forward<Self>(self);
    }
    // The same number on every axis.
    template <class Self>
    Self&& From(this Self&& self, float value)
        requires(std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3>)
    {
        return std::forward<Self>(self).From(T{value});
    }

private:
    Detail::ValueMotion<T>& Value() const { return static_cast<Detail::ValueMotion<T>&>(*Motion()); }
};

namespace Detail
{
void StartMotion(MotionPtr motion);

template <class T>
ValueTween<T> StartTween(const Object* target, ValueAccess<T> access, T to, double seconds,
                         typename ValueMotion<T>::Path path = nullptr)
{
    Shared<ValueMotion<T>> motion(
        new ValueMotion<T>(target, std::move(access), std::move(to), seconds, std::move(path)));
    StartMotion(motion);
    return ValueTween<T>(std::move(motion));
}
}

// Tweens any number, vector, color or rotation that `get` and `set` read and write. The tween ends with `target`.
template <class T>
ValueTween<T> TweenValue(const Object& target, std::type_identity_t<std::function<T()>> get,
                         std::type_identity_t<std::function<void(const T&)>> set, T to, double seconds)
{
    return Detail::StartTween<T>(&target, {std::move(get), std::move(set)}, std::move(to), seconds);
}

// `KillTweens` and `CompleteTweens` end the tweens that were made for this very object, but none that were made for its
// node or for another component.
void KillTweens(const Object& target);
void CompleteTweens(const Object& target);

// For leak tests.
int RunningTweenCount();
}
