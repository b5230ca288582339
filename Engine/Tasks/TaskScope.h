#pragma once

#include "Engine/Tasks/Task.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
// Owns several tasks. `Close` cancels them and waits until all have ended, their clean-up included; destroying the
// scope cancels them without waiting. Subscriptions can be tied to the scope as to a token.
class TaskScope
{
public:
    using Flow = std::move_only_function<Task<>(CancellationToken)>;

    TaskScope() = default;
    // The scope is also cancelled when `parent` is.
    explicit TaskScope(CancellationToken parent);
    TaskScope(const TaskScope&) = delete;
    TaskScope& operator=(const TaskScope&) = delete;
    ~TaskScope();

    CancellationToken Token() const { return _source.Token(); }
    operator CancellationToken() const { return Token(); }

    // Starts a flow with the scope's token and keeps its captures alive. Errors are logged.
    void Run(Flow flow);

    // Cancels all tasks and waits until each has ended, even if the waiter itself is cancelled. Call it only once: a
    // second call does not wait for the task that the first is waiting for.
    Task<> Close();

private:
    using Tasks = std::vector<Task<>>;

    static Task<> Join(std::shared_ptr<Tasks> tasks, CancellationToken token);

    CancellationSource _source;
    std::shared_ptr<Tasks> _tasks = std::make_shared<Tasks>();
};
}
