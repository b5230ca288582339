/*
 * Counts the ends of joined tasks and resumes their single waiter once. `Report` keeps the first
 * error for `await_resume` to throw and logs later ones.
 */
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Detail
{
bool JoinState::IsUnwinding() const
{
    for (const TaskPromise* task : Running)
    {
        if (task && task->IsCancelled())
        {
            return true;
        }
    }
    return false;
}

void JoinState::Report(std::size_t index, std::exception_ptr error)
{
    // Cleared first, so that `IsUnwinding` does not look at a task that has ended.
    Running[index] = nullptr;
    ++_ended;
    if (error && (Error || _isFinished))
    {
        LogException(error, "a task whose siblings are no longer awaited");
    }
    else if (error)
    {
        Error = error;
    }
    const bool isLast = _ended == Running.size();
    // If one of three tasks fails first, the wait ends at 1 of 3, but at 3 of 3 if a running one
    // is cancelled.
    if (!_isFinished && (isLast || (Error && !IsUnwinding())))
    {
        _isFinished = true;
        if (JoinWait* wait = std::exchange(_wait, nullptr))
        {
            wait->GoOn();
        }
    }
}

bool JoinWait::Suspend()
{
    return BeginCountedWait([this] { _state->_wait = this; });
}

bool JoinWait::Abandon()
{
    // The wait stays registered, so that the last `Report` can resume it.
    if (_state->IsUnwinding())
    {
        return false;
    }
    _state->_wait = nullptr;
    return true;
}

void JoinWait::await_resume() const
{
    EndWait();
    if (_state->Error)
    {
        std::rethrow_exception(_state->Error);
    }
}
}
