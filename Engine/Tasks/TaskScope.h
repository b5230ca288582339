#pragma once

#include "Engine/Tasks/Task.h"

#include <functional>
#include <vector>

namespace Corvalenta
{
// Owns tasks, and subscriptions tied to its token. `Close` ends and joins them all, their clean-up included; dropping
// the scope only cancels.
class TaskScope
{
public:
    using Flow = std::move_only_function<Task<>(CancellationToken)>;

    TaskScope() = default;
    // Is cancelled with `parent` too.
    explicit TaskScope(CancellationToken parent);
    TaskScope(const TaskScope&) = delete;
    TaskScope& operator=(const TaskScope&) = delete;
    ~TaskScope();

    CancellationToken Token() const { return _source.Token(); }
    operator CancellationToken() const { return Token(); }

    // Starts a flow with the scope's token and keeps its captures alive. Errors are logged.
    void Run(Flow flow);

    // Cancels and waits until every task has ended, also when the waiter itself is cancelled.
    Task<> Close();

private:
    using Tasks = std::vector<Task<>>;

    static Task<> Join(std::shared_ptr<Tasks> tasks, CancellationToken token);

    CancellationSource _source;
    std::shared_ptr<Tasks> _tasks = std::make_shared<Tasks>();
};
}
