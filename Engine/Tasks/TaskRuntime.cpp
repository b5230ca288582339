/*
 * Drives the waits that depend on frames and keeps the list of living tasks. A `FrameCall` enters
 * a queue with its slot and the current turn; `Serve` takes out each due call and runs it, which
 * may resume a coroutine that enters or leaves queues meanwhile. Leaving only nulls the slot, so
 * positions hold until `Compact` closes the gaps. Separately, waits that end at once are counted
 * to stop endless loops.
 */
#include "Engine/Tasks/TaskRuntime.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Time/Clock.h"

#include <algorithm>

namespace Corvalenta
{
namespace Detail
{
namespace
{
constexpr int MaxSatisfiedWaitsPerFrame = 100'000;
}

TaskRuntime::TaskRuntime(const Clock& clock) : _clock(clock) {}

TaskRuntime::~TaskRuntime()
{
    // Tasks and calls may outlive the runtime. With a null `_runtime`, `Finish` and `Leave` do not
    // reach back into it.
    for (TaskPromise* task = _newestTask; task; task = task->_nextLive)
    {
        task->_runtime = nullptr;
    }
    for (Queue& queue : _queues)
    {
        for (FrameCall* call : queue.Calls)
        {
            if (call)
            {
                call->_runtime = nullptr;
            }
        }
    }
}

void TaskRuntime::BeginFrame()
{
    _satisfiedWaits = 0;
}

void TaskRuntime::Serve(FrameQueue which)
{
    Queue& queue = Get(which);
    const std::uint64_t turn = Turn(which);
    // Calls entered while serving land behind `end` and wait for a later `Serve`. The loop uses
    // indices because such an entry may reallocate the vector.
    const std::size_t end = queue.Calls.size();
    // Keeps `Leave` from compacting, which would shift calls under the loop's index.
    queue.IsServing = true;
    for (std::size_t i = 0; i < end; ++i)
    {
        FrameCall* call = queue.Calls[i];
        if (call && call->_begunInTurn != turn && !call->IsEnding() && call->IsDue())
        {
            // Must come before `OnDue`, which may destroy the call, as `ForcedFrame` does.
            call->Leave();
            call->OnDue();
        }
    }
    queue.IsServing = false;
    Compact(queue);
}

std::uint64_t TaskRuntime::Turn(FrameQueue queue) const
{
    return queue == FrameQueue::FixedStep ? _clock.FixedStepCount() : _clock.FrameCount();
}

// Keeps the order of the calls and corrects their slots: `[A, null, B]` becomes `[A, B]`, and B's
// slot changes from 2 to 1.
void TaskRuntime::Compact(Queue& queue)
{
    if (queue.Gaps == 0)
    {
        return;
    }
    std::size_t kept = 0;
    for (FrameCall* call : queue.Calls)
    {
        if (call)
        {
            call->_slot = kept;
            queue.Calls[kept++] = call;
        }
    }
    queue.Calls.resize(kept);
    queue.Gaps = 0;
}

bool TaskRuntime::CountSatisfiedWait(const TaskPromise& waiter)
{
    // The count covers the waits of all tasks together. Only the wait that reaches the limit takes
    // a frame; the count then starts again from zero.
    if (++_satisfiedWaits != MaxSatisfiedWaitsPerFrame)
    {
        return false;
    }
    _satisfiedWaits = 0;
    const char* function = waiter.Place().function_name();
    // A function is logged once, but its wait must still take a frame each time.
    if (std::ranges::find(_runaways, function) != _runaways.end())
    {
        return true;
    }
    _runaways.push_back(function);
    WriteLog(
        {LogSeverity::Error,
         fmt::format("{} waits ended at once within one frame: {} never lets it end. Begin the loop with NextFrame().",
                     MaxSatisfiedWaitsPerFrame, function),
         waiter.Place(), LogCause::Assertion});
    return true;
}

void TaskRuntime::Add(TaskPromise& task)
{
    task._nextLive = _newestTask;
    if (_newestTask)
    {
        _newestTask->_previousLive = &task;
    }
    _newestTask = &task;
    ++_liveTasks;
}

// A task without a newer neighbor is the head of the list, so `_newestTask` moves on instead.
void TaskRuntime::Remove(TaskPromise& task)
{
    (task._previousLive ? task._previousLive->_nextLive : _newestTask) = task._nextLive;
    if (task._nextLive)
    {
        task._nextLive->_previousLive = task._previousLive;
    }
    task._runtime = nullptr;
    --_liveTasks;
}

std::vector<std::string> TaskRuntime::DescribeLiveTasks() const
{
    std::vector<std::string> lines;
    for (const TaskPromise* task = _newestTask; task; task = task->_nextLive)
    {
        lines.push_back(fmt::format("{} (line {})", task->_place.function_name(), task->_place.line()));
    }
    return lines;
}

void FrameCall::Enter(FrameQueue queue)
{
    _runtime = TaskRuntime::Current();
    if (!_runtime)
    {
        throw std::logic_error("A wait for a frame needs a running engine.");
    }
    auto& calls = _runtime->Get(queue).Calls;
    _queue = queue;
    _slot = calls.size();
    _begunInTurn = _runtime->Turn(queue);
    calls.push_back(this);
}

void FrameCall::Leave()
{
    // The exchange makes a second `Leave` harmless, which would otherwise null a slot that may
    // belong to another call by then.
    if (TaskRuntime* runtime = std::exchange(_runtime, nullptr))
    {
        auto& queue = runtime->Get(_queue);
        queue.Calls[_slot] = nullptr;
        ++queue.Gaps;
        // `Serve` also compacts the queue. But before it runs again, thousands of waits may begin and be cancelled.
        if (!queue.IsServing && queue.Gaps > 1000 && queue.Gaps > queue.Calls.size() / 2)
        {
            // With 3,000 slots this happens at 1,501 gaps, with 1,500 slots at 1,001.
            TaskRuntime::Compact(queue);
        }
    }
}

bool FrameLoopWait::Suspend()
{
    return BeginCountedWait([this] { Enter(_queue); });
}

bool FrameLoopWait::Abandon()
{
    Leave();
    return true;
}

void DelayWait::Start()
{
    // A wait of 2 seconds begun at 10 is due from 12 minus the tolerance, so a frame that falls
    // short by a rounding error still counts.
    _end = TaskRuntime::Current()->GetClock().Now(_time) + _seconds - Clock::Tolerance;
}

bool DelayWait::IsDue()
{
    return TaskRuntime::Current()->GetClock().Now(_time) >= _end;
}

bool ConditionWait::Test()
{
    try
    {
        return _condition();
    }
    catch (...)
    {
        // An exception must not escape into `Serve`, which would skip its remaining calls. It
        // counts as fulfilled, and `await_resume` throws it inside the waiting coroutine.
        _error = std::current_exception();
        return true;
    }
}

void ConditionWait::await_resume()
{
    EndWait();
    if (_error)
    {
        std::rethrow_exception(_error);
    }
}

bool ConditionWait::IsDue()
{
    return Test();
}
}

Detail::CountedWait Forever()
{
    return {Detail::FrameQueue::Frame, std::numeric_limits<int>::max()};
}
}
