#pragma once

#include "Engine/Tasks/Waits.h"

#include <array>
#include <string>
#include <vector>

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Detail
{
// Keeps the tasks of one engine, and resumes those that wait for a frame, a fixed step, a time or a condition.
class TaskRuntime
{
public:
    explicit TaskRuntime(const Clock& clock);
    ~TaskRuntime();
    TaskRuntime(const TaskRuntime&) = delete;
    TaskRuntime& operator=(const TaskRuntime&) = delete;

    // Null where no engine runs.
    static TaskRuntime* Current();

    const Clock& GetClock() const { return _clock; }

    // Ends all waits of the queue that are due, oldest first. A wait that began in this frame or fixed step is left for
    // the next one.
    void Serve(FrameQueue queue);
    void BeginFrame();

    // Counts a wait that ended without suspending. Returns true, and logs the waiter's function once, if there were so
    // many of them in this frame that it would never end.
    bool CountSatisfiedWait(const TaskPromise& waiter);

    int LiveTaskCount() const { return _liveTasks; }
    // For messages: one line for each living task, with the place where it waits.
    std::vector<std::string> DescribeLiveTasks() const;

private:
    friend class FrameCall;
    friend class TaskPromise;

    struct Queue
    {
        std::vector<FrameCall*> Calls;
        std::size_t Gaps = 0; // calls that have left: their places are null until `Compact`
        bool IsServing = false;
    };

    void Add(TaskPromise& task);
    void Remove(TaskPromise& task);
    // The number of the current frame, or of the current fixed step.
    std::uint64_t Turn(FrameQueue queue) const;
    Queue& Get(FrameQueue queue) { return _queues[static_cast<std::size_t>(queue)]; }
    static void Compact(Queue& queue);

    const Clock& _clock;
    std::array<Queue, 2> _queues;
    TaskPromise* _newestTask = nullptr;
    int _liveTasks = 0;
    int _satisfiedWaits = 0;
    // Functions whose endless loops have been logged.
    std::vector<const char*> _runaways;
};
}
