#pragma once

#include "Engine/Task.h"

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

    // Cancels and waits until every task has ended. Not interrupted by cancellation of the waiter's own token.
    Task<> Close();

private:
    CancellationSource _source;
    std::vector<Task<>> _tasks;
};
}
