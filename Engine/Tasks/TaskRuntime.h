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
// The frame loop's side of all tasks of one engine.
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

    // Serves what is due, oldest first. What enters meanwhile, or has entered in this frame or fixed step, waits for
    // its next turn.
    void Serve(FrameQueue queue);
    void BeginFrame();

    // True, once per frame and logged, after so many waits that were satisfied at once that the frame cannot end.
    bool CountSatisfiedWait(const TaskPromise& waiter);

    int LiveTaskCount() const { return _liveTasks; }
    // Where each living task waits, for messages.
    std::vector<std::string> DescribeLiveTasks() const;

private:
    friend class FrameCall;
    friend class TaskPromise;

    struct Queue
    {
        std::vector<FrameCall*> Calls;
        std::size_t Gaps = 0;
        bool IsServing = false;
    };

    void Add(TaskPromise& task);
    void Remove(TaskPromise& task);
    std::uint64_t Turn(FrameQueue queue) const;
    Queue& Get(FrameQueue queue) { return _queues[static_cast<std::size_t>(queue)]; }
    static void Compact(Queue& queue);

    const Clock& _clock;
    std::array<Queue, 3> _queues;
    TaskPromise* _newestTask = nullptr;
    int _liveTasks = 0;
    int _satisfiedWaits = 0;
    // Functions whose endless loops have been logged.
    std::vector<const char*> _runaways;
};
}
