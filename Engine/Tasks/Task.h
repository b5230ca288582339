#pragma once

#include "Engine/Core/Object.h"

#include <coroutine>
#include <exception>
#include <optional>
#include <source_location>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace Corvalenta
{
template <class T = void>
class Task;

namespace Detail
{
class FrameCall;
class TaskPromise;
class TaskRuntime;

// Base of the engine's awaiters: a single wait of a coroutine, which lives in the coroutine's frame. It ends when what
// it waits for happens (`Resume`), or by cancellation.
class Wait
{
public:
    Wait() = default;
    Wait(Wait&& other) noexcept : _waiter(other._waiter) {}
    Wait& operator=(Wait&&) = delete;

    void BelongTo(TaskPromise& waiter) { _waiter = &waiter; }

protected:
    ~Wait()
    {
        if (_forcedFrame) [[unlikely]]
        {
            DropForcedFrame();
        }
    }

    // Begins to wait. Returns false if the coroutine has been cancelled: it then goes on at once, and `EndWait` throws.
    bool BeginWait();
    // Begins to wait even if the coroutine has been cancelled.
    void BeginShieldedWait();
    // For waits whose `await_ready` has called `IsRunaway`. Waits for the next frame if that demanded it; otherwise
    // begins to wait and calls `enter`, which adds this wait to those of the source.
    template <class Enter>
    bool BeginCountedWait(Enter enter)
    {
        if (_mustTakeFrame)
        {
            return TakeFrame();
        }
        if (!BeginWait())
        {
            return false;
        }
        enter();
        return true;
    }
    // Resumes the coroutine inside this call.
    void Resume();
    // Throws `Cancelled` if the wait was ended by cancellation.
    void EndWait() const
    {
        if (_isCancelled) [[unlikely]]
        {
            throw Cancelled{};
        }
    }
    // Counts a wait that ended without suspending. Returns true if there were so many in this frame that it would never
    // end, because some loop waits for what is always there. This wait must then take a frame (`TakeFrame`).
    bool IsRunaway() const;
    bool MustTakeFrame() const { return _mustTakeFrame; }
    bool TakeFrame();
    TaskPromise& Waiter() const { return *_waiter; }

private:
    friend class TaskPromise;

    // Called when the waiting coroutine is cancelled: removes this wait from its source and returns true. Returns false
    // if the coroutine has to wait on, because what it waits for is ending as well.
    virtual bool Abandon() = 0;

    void DropForcedFrame();

    TaskPromise* _waiter = nullptr;
    FrameCall* _forcedFrame = nullptr;
    bool _isCancelled = false;
    mutable bool _mustTakeFrame = false;
};

// Base of all coroutine promises. Holds the task's token, its owner and its current wait.
class TaskPromise
{
public:
    TaskPromise(const TaskPromise&) = delete;
    TaskPromise& operator=(const TaskPromise&) = delete;

    bool IsCancelled() const;
    // Whether the task's owner has been destroyed; never true for a clean-up. The task is cancelled at the end of that
    // frame; until then nothing lets it go on normally, because other objects that it uses may be gone too.
    bool IsEnding() const;
    // Whether the task runs with a token from `CancellationToken::ForCleanup`, or with one that is linked to it, such
    // as that of a `Race` in a clean-up.
    bool IsCleanup() const;
    bool HasOwnerEnded() const;
    bool IsDone() const { return _isDone; }
    // A token that is cancelled with the task's own token or with its owner. Combinators such as `Race` pass it to the
    // flows that they start.
    CancellationToken JoinedToken() const;
    // Where the task waits or has last waited, for messages.
    const std::source_location& Place() const { return _place; }
    void SetPlace(const std::source_location& place) { _place = place; }

    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { _error = std::current_exception(); }

    struct FinalWait
    {
        bool await_ready() const noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> self) const noexcept
        {
            return self.promise().Finish();
        }
        void await_resume() const noexcept {}
    };
    FinalWait final_suspend() noexcept { return {}; }

    // Lets the task run on without a waiter.
    void Forget();
    // Like `Forget`, but logs an error if the task has not ended yet.
    void Drop();
    void SetContinuation(TaskPromise* continuation) { _continuation = continuation; }
    void RethrowError()
    {
        if (_error) [[unlikely]]
        {
            std::rethrow_exception(std::exchange(_error, nullptr));
        }
    }

protected:
    TaskPromise(std::coroutine_handle<> self, const Object* owner, const CancellationToken* token);
    ~TaskPromise();

private:
    friend class Wait;
    friend class TaskRuntime;

    struct Hook final : CancelHook
    {
        void OnCancelled() override { Promise->CancelWait(); }
        TaskPromise* Promise = nullptr;
    };

    void CancelWait();
    std::coroutine_handle<> Finish() noexcept;

    std::coroutine_handle<> _self;
    TaskPromise* _continuation = nullptr;
    Wait* _wait = nullptr;
    const Object* _owner;
    CancelStatePtr _token;
    CancelStatePtr _ownerToken;
    Hook _tokenHook;
    Hook _ownerHook;
    std::exception_ptr _error;
    std::source_location _place;
    // The neighbors in the runtime's list of living tasks.
    TaskPromise* _previousLive = nullptr;
    TaskPromise* _nextLive = nullptr;
    TaskRuntime* _runtime;
    bool _isDone = false;
    bool _isForgotten = false;
};

// The wait for another task. Cancelling the waiter ends the wait at once, unless the awaited task has been cancelled as
// well or is a clean-up: then the wait lasts until that task has ended. If a cancelled task catches `Cancelled` and
// returns, its waiter goes on too.
class TaskWait : public Wait
{
public:
    TaskWait(TaskPromise* task, bool isShielded) : _task(task), _isShielded(isShielded) {}
    TaskWait(TaskWait&&) = default;

    bool await_ready() const { return (!_task || _task->IsDone()) && !IsRunaway(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        return Suspend();
    }

protected:
    bool Suspend();
    // Throws `Cancelled` if the waiter was cancelled meanwhile and the awaited task could not pass that on: only the
    // waiter's owner has ended, or the awaited task was a clean-up.
    void EndOutlastingWait() const;
    TaskPromise* _task;

private:
    bool Abandon() override;
    bool OutlastsCancellation() const;

    bool _isShielded;
    bool _hasSuspended = false;
};

template <class T>
struct TaskResult
{
    template <class U = T>
        requires std::is_constructible_v<T, U&&>
    void return_value(U&& value)
    {
        Value.emplace(std::forward<U>(value));
    }
    T Take() { return std::move(*Value); }

    std::optional<T> Value;
};

template <class T>
struct TaskResult<T&>
{
    void return_value(T& value) { Value = &value; }
    T& Take() { return *Value; }

    T* Value = nullptr;
};

template <>
struct TaskResult<void>
{
    void return_void() {}
    void Take() {}
};

// The object that a task belongs to. Only the declared type of the first parameter counts: a reference to an interface
// gives no owner, even if the object behind it is an `Object`.
template <class First, class... Rest>
const Object* FindOwner(const First& first, const Rest&...)
{
    if constexpr (std::is_base_of_v<Object, First>)
    {
        return &first;
    }
    else
    {
        return nullptr;
    }
}
inline const Object* FindOwner()
{
    return nullptr;
}

template <class... Args>
const CancellationToken* FindToken(const Args&... args)
{
    const CancellationToken* token = nullptr;
    auto look = [&token](const auto& arg)
    {
        if constexpr (std::is_same_v<std::remove_cvref_t<decltype(arg)>, CancellationToken>)
        {
            token = &arg;
        }
    };
    (look(args), ...);
    return token;
}

// An operation that runs flows of its own (`Race`, `WithCleanup`, `WhenAll`) and is started by being awaited.
template <class T>
concept Combinator = requires(T&& operation, CancellationToken token) { std::move(operation).Run(token); };

template <class T>
class Promise final : public TaskPromise, public TaskResult<T>
{
public:
    // The compiler passes the coroutine's parameters, and the object first if the coroutine is a member function.
    template <class... Args>
    explicit Promise(const Args&... args)
        : TaskPromise(std::coroutine_handle<Promise>::from_promise(*this), FindOwner(args...), FindToken(args...))
    {
    }

    Task<T> get_return_object();

    template <class Awaited>
    decltype(auto) await_transform(Awaited&& awaited, std::source_location place = std::source_location::current());
};
}

// A coroutine, which has run at once up to its first real wait. A default-constructed task has ended already.
//
// The task is cancelled with the token among its parameters, and with the object that it belongs to: `this`, or the
// first parameter of a free function if its declared type derives from `Object`.
template <class T>
class [[nodiscard]] Task
{
public:
    using promise_type = Detail::Promise<T>;
    using Result = T;

    Task() = default;
    explicit Task(promise_type& promise) : _promise(&promise) {}
    Task(Task&& other) noexcept : _promise(std::exchange(other._promise, nullptr)) {}
    Task& operator=(Task&& other) noexcept
    {
        std::swap(_promise, other._promise);
        return *this;
    }
    ~Task()
    {
        if (promise_type* promise = std::exchange(_promise, nullptr))
        {
            promise->Drop();
        }
    }

    bool IsDone() const { return !_promise || _promise->IsDone(); }

    // Lets the task run on without a waiter. Errors are logged, a cancellation is not.
    void Forget()
    {
        if (promise_type* promise = std::exchange(_promise, nullptr))
        {
            promise->Forget();
        }
    }

    promise_type* GetPromise() const { return _promise; }

private:
    promise_type* _promise = nullptr;
};

namespace Detail
{
template <class T>
T EmptyTaskResult()
{
    if constexpr (!std::is_void_v<T>)
    {
        throw std::logic_error("An empty task has no result.");
    }
}

// The wait of `co_await task`. If the task was moved into it, the wait owns it.
template <class T, class Holder>
class TypedTaskWait final : public TaskWait
{
public:
    explicit TypedTaskWait(Holder task, bool isShielded = false)
        : TaskWait(task.GetPromise(), isShielded), _holder(std::forward<Holder>(task))
    {
    }
    TypedTaskWait(TypedTaskWait&&) = default;
    ~TypedTaskWait()
    {
        if constexpr (!std::is_reference_v<Holder>)
        {
            std::move(_holder).Forget();
        }
    }

    T await_resume()
    {
        EndWait();
        if (!_task)
        {
            return EmptyTaskResult<T>();
        }
        _task->RethrowError();
        EndOutlastingWait();
        return static_cast<Promise<T>*>(_task)->Take();
    }

private:
    Holder _holder;
};

// Marks a task that is awaited to its end even if the waiter is cancelled.
template <class T>
struct Shielded
{
    Task<T> Inner;
};
template <class T>
Shielded(Task<T>) -> Shielded<T>;

template <class T>
struct IsTask : std::false_type
{
};
template <class T>
struct IsTask<Task<T>> : std::true_type
{
};
template <class T>
struct IsShielded : std::false_type
{
};
template <class T>
struct IsShielded<Shielded<T>> : std::true_type
{
};

template <class T>
Task<T> Promise<T>::get_return_object()
{
    return Task<T>(*this);
}

template <class T>
template <class Awaited>
decltype(auto) Promise<T>::await_transform(Awaited&& awaited, std::source_location place)
{
    using Kind = std::remove_cvref_t<Awaited>;
    SetPlace(place);
    if constexpr (IsTask<Kind>::value)
    {
        using Holder = std::conditional_t<std::is_lvalue_reference_v<Awaited>, Kind&, Kind>;
        TypedTaskWait<typename Kind::Result, Holder> wait(std::forward<Awaited>(awaited));
        wait.BelongTo(*this);
        return wait;
    }
    else if constexpr (IsShielded<Kind>::value)
    {
        using Inner = decltype(awaited.Inner);
        TypedTaskWait<typename Inner::Result, Inner> wait(std::move(awaited.Inner), IsShielded<Kind>::value);
        wait.BelongTo(*this);
        return wait;
    }
    else if constexpr (Combinator<Kind>)
    {
        auto task = std::move(awaited).Run(JoinedToken());
        TypedTaskWait<typename decltype(task)::Result, decltype(task)> wait(std::move(task));
        wait.BelongTo(*this);
        return wait;
    }
    else
    {
        awaited.BelongTo(*this);
        return std::forward<Awaited>(awaited);
    }
}
}
}
