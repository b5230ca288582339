#pragma once

#include "Engine/Tasks/Task.h"

#include <cstdint>
#include <functional>

namespace Corvalenta
{
// Which time something runs on.
enum class TimeBase : std::uint8_t
{
    Scaled,   // play: stands still at time scale 0
    Unscaled, // screens, covers, advertisements
    Fixed,    // the simulation's steps
};

namespace Detail
{
enum class FrameQueue : std::uint8_t
{
    Frame,     // served once in each frame, in `Phase::Waits`
    FixedStep, // served once in each fixed step, in `Phase::FixedWaits`
};

// An entry in one of the frame loop's queues. `OnDue` is called once, as soon as `IsDue` returns true. Destroying the
// entry removes it from the queue.
class FrameCall
{
public:
    FrameCall() = default;
    FrameCall(FrameCall&&) noexcept {}
    virtual ~FrameCall() { Leave(); }

    void Enter(FrameQueue queue);
    void Leave();

private:
    friend class TaskRuntime;

    virtual bool IsDue() = 0;
    virtual void OnDue() = 0;
    // Whether the waiting coroutine is about to be cancelled. The frame loop then passes this entry over.
    virtual bool IsEnding() const { return false; }

    TaskRuntime* _runtime = nullptr;
    std::size_t _slot = 0;
    std::uint64_t _begunInTurn = 0; // the frame or fixed step in which the call was entered
    FrameQueue _queue = FrameQueue::Frame;
};

// Base of all waits that the frame loop ends.
class FrameLoopWait : public Wait, public FrameCall
{
public:
    explicit FrameLoopWait(FrameQueue queue) : _queue(queue) {}
    FrameLoopWait(FrameLoopWait&&) = default;

    bool await_ready() const { return false; }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        return Suspend();
    }
    void await_resume() const { EndWait(); }

protected:
    bool Suspend();

private:
    bool Abandon() override;
    void OnDue() override { Resume(); }
    bool IsEnding() const override { return Waiter().IsEnding(); }

    FrameQueue _queue;
};

class CountedWait final : public FrameLoopWait
{
public:
    CountedWait(FrameQueue queue, int count) : FrameLoopWait(queue), _count(count) {}
    bool await_ready() const { return _count <= 0 && !IsRunaway(); }

private:
    bool IsDue() override { return --_count <= 0; }

    int _count;
};

class DelayWait final : public FrameLoopWait
{
public:
    DelayWait(double seconds, TimeBase time) : FrameLoopWait(FrameQueue::Frame), _seconds(seconds), _time(time) {}
    bool await_ready() const { return !(_seconds > 0) && !IsRunaway(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        Start();
        return Suspend();
    }

private:
    void Start();
    bool IsDue() override;

    double _seconds;
    double _end = 0;
    TimeBase _time;
};

class ConditionWait final : public FrameLoopWait
{
public:
    explicit ConditionWait(std::move_only_function<bool()> condition)
        : FrameLoopWait(FrameQueue::Frame), _condition(std::move(condition))
    {
    }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        // A wait on a cancelled token throws, whatever the condition says.
        return Waiter().IsCancelled() || !Test() || IsRunaway() ? Suspend() : false;
    }
    void await_resume();

private:
    bool Test();
    bool IsDue() override;

    std::move_only_function<bool()> _condition;
    std::exception_ptr _error;
};
}

// Goes on in the next frame, after its fixed steps and before `OnUpdate`.
inline Detail::CountedWait NextFrame()
{
    return {Detail::FrameQueue::Frame, 1};
}
inline Detail::CountedWait Frames(int count)
{
    return {Detail::FrameQueue::Frame, count};
}
// Goes on in the next fixed step, after its fixed updates and before the simulation.
inline Detail::CountedWait NextFixedStep()
{
    return {Detail::FrameQueue::FixedStep, 1};
}
// A wait that ends only by cancellation.
Detail::CountedWait Forever();

// Waits at least `seconds`. More than 0 seconds take at least one frame. 0 or less take none, and do not throw if the
// task has been cancelled.
inline Detail::DelayWait Delay(double seconds, TimeBase time = TimeBase::Scaled)
{
    return {seconds, time};
}

// Tests the condition at once, then once per frame; costs no frame where it is true already. A loop whose condition
// may stay true begins with `co_await NextFrame()`.
inline Detail::ConditionWait WaitUntil(std::move_only_function<bool()> condition)
{
    return Detail::ConditionWait(std::move(condition));
}
}
