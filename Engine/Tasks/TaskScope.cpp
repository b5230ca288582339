/*
 * Starts flows as tasks on one cancellation source and keeps the unfinished ones in a shared list.
 * Closing cancels the source, then awaits the list until it is empty.
 */
#include "Engine/Tasks/TaskScope.h"

#include "Engine/Core/Log.h"

namespace Corvalenta
{
namespace
{
// Owns the flow's captures and its errors.
Task<> RunFlow(TaskScope::Flow flow, CancellationToken token)
{
    try
    {
        co_await flow(token);
    }
    catch (const Cancelled&)
    {
    }
    catch (...)
    {
        LogException(std::current_exception(), "a flow of a task scope");
    }
}
}

TaskScope::TaskScope(CancellationToken parent) : _source{std::move(parent)} {}

TaskScope::~TaskScope()
{
    for (Task<>& task : *_tasks)
    {
        task.Forget();
    }
    _source.Cancel();
}

void TaskScope::Run(Flow flow)
{
    std::erase_if(*_tasks, [](const Task<>& task) { return task.IsDone(); });
    Task<> task = RunFlow(std::move(flow), Token());
    if (!task.IsDone())
    {
        _tasks->push_back(std::move(task));
    }
}

Task<> TaskScope::Close()
{
    _source.Cancel();
    // The join holds its own reference to the list, which may therefore outlive the scope.
    return Join(_tasks, CancellationToken::ForCleanup());
}

Task<> TaskScope::Join(std::shared_ptr<Tasks> tasks, CancellationToken token)
{
    // A flow may start others while it ends.
    while (!tasks->empty())
    {
        // Taken out before the wait, because a flow started meanwhile may reallocate the vector.
        Task<> task = std::move(tasks->back());
        tasks->pop_back();
        co_await std::move(task);
    }
}
}
