/*
 * Suspends, resumes, cancels and ends coroutines. A suspended coroutine is reached through its
 * promise's `_wait`; `Wait::Resume`, `TaskPromise::CancelWait` and the awaited task's `Finish` all
 * clear that pointer before control returns to it, and leave their verdict in the wait's
 * `_isCancelled`, from which `EndWait` throws. A promise hooks itself into up to two cancel
 * states, its token's and its owner's. Its frame is destroyed by `Finish` or `Forget`, whichever
 * comes second.
 */
#include "Engine/Tasks/Task.h"

#include "Engine/Core/Log.h"
#include "Engine/Tasks/CancelState.h"
#include "Engine/Tasks/TaskRuntime.h"

namespace Corvalenta::Detail
{
bool Wait::BeginWait()
{
    if (_waiter->IsCancelled())
    {
        _isCancelled = true;
        return false;
    }
    BeginShieldedWait();
    return true;
}

void Wait::BeginShieldedWait()
{
    _waiter->_wait = this;
}

void Wait::Resume()
{
    TaskPromise& waiter = *_waiter;
    // Cleared before resuming, because the coroutine may begin its next wait inside `resume()` and
    // set `_wait` anew.
    waiter._wait = nullptr;
    // The task's owner may have been destroyed earlier in this frame. Its tasks are cancelled only at the end of the
    // frame, but must not go on normally until then.
    _isCancelled = _isCancelled || waiter.IsEnding();
    // The same holds for the tasks that wait for this one. This task itself may have no owner, as the wait for an asset
    // has none.
    for (const TaskPromise* task = &waiter; task->_continuation && !task->IsCleanup(); task = task->_continuation)
    {
        if (task->_continuation->IsEnding())
        {
            // Only marks the wait: that task stays suspended until the one it awaits ends, and
            // `EndWait` then throws.
            task->_continuation->_wait->_isCancelled = true;
        }
    }
    waiter._self.resume();
}

bool Wait::IsRunaway() const
{
    TaskRuntime* runtime = TaskRuntime::Current();
    // The answer is stored for `await_suspend`, which must not count the same wait twice.
    _mustTakeFrame = runtime && runtime->CountSatisfiedWait(*_waiter);
    return _mustTakeFrame;
}

namespace
{
class ForcedFrame final : public FrameCall
{
public:
    explicit ForcedFrame(std::move_only_function<void()> resume) : _resume(std::move(resume))
    {
        // `Serve` skips calls that entered in the current turn, so this one is due in the next
        // frame at the earliest.
        Enter(FrameQueue::Frame);
    }

private:
    bool IsDue() override { return true; }
    void OnDue() override
    {
        // Resuming the coroutine destroys the wait, and this object with it.
        auto resume = std::move(_resume);
        resume();
    }

    std::move_only_function<void()> _resume;
};
}

bool Wait::TakeFrame()
{
    if (!BeginWait())
    {
        return false;
    }
    _forcedFrame = new ForcedFrame([this] { Resume(); });
    return true;
}

void Wait::DropForcedFrame()
{
    delete std::exchange(_forcedFrame, nullptr);
}

TaskPromise::TaskPromise(std::coroutine_handle<> self, const Object* owner, const CancellationToken* token)
    : _self(self), _owner(owner), _runtime(TaskRuntime::Current())
{
    if (owner)
    {
        // Held until the destructor, because `IsEnding` still asks the owner after its
        // destruction.
        owner->Pin();
    }
    if (token && token->CanBeCancelled())
    {
        _token = token->State();
        _tokenHook.Promise = this;
        // A state that is already cancelled gets no hook; the first `BeginWait` finds the
        // cancellation through `IsCancelled`.
        if (!_token->IsCancelled())
        {
            _token->Add(_tokenHook);
        }
    }
    if (owner && !IsCleanup())
    {
        CancelStatePtr life = owner->DestructionToken().State();
        // If the token is the owner's own destruction token, one hook is enough. `_ownerToken`
        // then stays null and `HasOwnerEnded` returns false.
        if (life != _token)
        {
            _ownerToken = std::move(life);
            _ownerHook.Promise = this;
            if (!_ownerToken->IsCancelled())
            {
                _ownerToken->Add(_ownerHook);
            }
        }
    }
    if (_runtime)
    {
        _runtime->Add(*this);
    }
}

TaskPromise::~TaskPromise()
{
    _tokenHook.Leave();
    _ownerHook.Leave();
    if (_owner)
    {
        _owner->Unpin();
    }
}

bool TaskPromise::IsEnding() const
{
    return _owner && _owner->IsDestroyed() && !IsCleanup();
}

bool TaskPromise::IsCancelled() const
{
    return (_token && _token->IsCancelled()) || HasOwnerEnded();
}

bool TaskPromise::IsCleanup() const
{
    return _token && _token->IsShielded();
}

bool TaskPromise::HasOwnerEnded() const
{
    return _ownerToken && _ownerToken->IsCancelled();
}

CancellationToken TaskPromise::JoinedToken() const
{
    if (_token && _ownerToken)
    {
        return CancellationSource{CancellationToken(_token), CancellationToken(_ownerToken)}.Token();
    }
    return CancellationToken(_token ? _token : _ownerToken);
}

void TaskPromise::CancelWait()
{
    // Without a present wait the coroutine is running, and notices the cancellation at its next wait.
    if (!_wait)
    {
        return;
    }
    // A wait that takes a forced frame has not entered its real source, so there is nothing to
    // `Abandon`.
    if (_wait->_forcedFrame)
    {
        _wait->DropForcedFrame();
    }
    else if (!_wait->Abandon())
    {
        return;
    }
    // The wait lives in the coroutine's frame, so it must not be touched once `resume()` has been
    // called.
    Wait& wait = *std::exchange(_wait, nullptr);
    wait._isCancelled = true;
    _self.resume();
}

std::coroutine_handle<> TaskPromise::Finish() noexcept
{
    _isDone = true;
    _tokenHook.Leave();
    _ownerHook.Leave();
    if (_runtime)
    {
        _runtime->Remove(*this);
    }
    if (_isForgotten)
    {
        if (_error)
        {
            LogException(_error, _place.function_name(), _place);
        }
        // Destroys this promise too; no member may be used afterwards.
        _self.destroy();
        return std::noop_coroutine();
    }
    if (TaskPromise* waiter = std::exchange(_continuation, nullptr))
    {
        // This task may itself have destroyed the object that the waiter belongs to.
        waiter->_wait->_isCancelled = waiter->_wait->_isCancelled || waiter->IsEnding();
        waiter->_wait = nullptr;
        // Returning the handle lets the waiter run in place of this coroutine, so a long chain of
        // ending tasks does not nest calls.
        return waiter->_self;
    }
    return std::noop_coroutine();
}

void TaskPromise::Drop()
{
    if (!_isDone)
    {
        WriteLog(
            {LogSeverity::Error,
             fmt::format("A task was dropped before its end: {}. Await it or call Forget().", _place.function_name()),
             _place, LogCause::Assertion});
    }
    Forget();
}

void TaskPromise::Forget()
{
    if (!_isDone)
    {
        _isForgotten = true;
        return;
    }
    // `RethrowError` takes the error out, so one that a waiter has already received is not logged
    // again.
    if (_error)
    {
        LogException(_error, _place.function_name(), _place);
    }
    _self.destroy();
}

bool TaskWait::Suspend()
{
    // Set only if the task had already ended. It would never resume a continuation, so the wait
    // relies on the forced frame alone.
    if (MustTakeFrame())
    {
        return TakeFrame();
    }
    if (OutlastsCancellation())
    {
        BeginShieldedWait();
    }
    else if (!BeginWait())
    {
        return false;
    }
    _hasSuspended = true;
    _task->SetContinuation(&Waiter());
    return true;
}

bool TaskWait::OutlastsCancellation() const
{
    return _isShielded || _task->IsCancelled() || _task->IsCleanup();
}

bool TaskWait::Abandon()
{
    if (OutlastsCancellation())
    {
        return false;
    }
    // Otherwise `Finish` of the awaited task would later resume a waiter that has long gone on.
    _task->SetContinuation(nullptr);
    return true;
}

void TaskWait::EndOutlastingWait() const
{
    if (_hasSuspended && !_isShielded && (Waiter().HasOwnerEnded() || (_task->IsCleanup() && Waiter().IsCancelled())))
    {
        throw Cancelled{};
    }
}
}
