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

// One wait of a coroutine, living in its frame. A wait ends by its occurrence (`Resume`) or by cancellation.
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

    // Begins to wait. False when the coroutine has been cancelled: it goes on at once, into `EndWait`.
    bool BeginWait();
    // Begins to wait even if the coroutine has been cancelled.
    void BeginShieldedWait();
    // After `IsRunaway` was asked: takes a frame if that is due, otherwise begins to wait and calls `enter`, which
    // joins what is waited for.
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
    // Lets the coroutine go on, at this very moment.
    void Resume();
    // Throws where the wait was ended by cancellation.
    void EndWait() const
    {
        if (_isCancelled) [[unlikely]]
        {
            throw Cancelled{};
        }
    }
    // Counts a wait that was satisfied at once. True for one too many in a frame, in a loop that would never let it
    // end: that one then takes a frame (`TakeFrame`).
    bool IsRunaway() const;
    bool MustTakeFrame() const { return _mustTakeFrame; }
    bool TakeFrame();
    TaskPromise& Waiter() const { return *_waiter; }

private:
    friend class TaskPromise;

    // The waiter was cancelled: leave the source. False: stay, because what is waited for is ending by itself.
    virtual bool Abandon() = 0;

    void DropForcedFrame();

    TaskPromise* _waiter = nullptr;
    FrameCall* _forcedFrame = nullptr;
    bool _isCancelled = false;
    mutable bool _mustTakeFrame = false;
};

// What all coroutine promises share: tokens, owner, the present wait.
class TaskPromise
{
public:
    TaskPromise(const TaskPromise&) = delete;
    TaskPromise& operator=(const TaskPromise&) = delete;

    bool IsCancelled() const;
    // Its object was destroyed in this frame. Others that it works with may be gone too: no frame lets it go on.
    bool IsEnding() const;
    // Runs with the token of a clean-up, which nothing cancels.
    bool IsCleanup() const;
    bool HasOwnerEnded() const;
    bool IsDone() const { return _isDone; }
    // Ends with the task's token and with its object: what combinators hand to the flows they start.
    CancellationToken JoinedToken() const;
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

    // Lets the task run on without anybody waiting for it.
    void Forget(bool logsDrop);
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
    TaskPromise* _previousLive = nullptr;
    TaskPromise* _nextLive = nullptr;
    TaskRuntime* _runtime;
    bool _isDone = false;
    bool _isForgotten = false;
};

// Waits for a task. Cancelling the waiter ends the wait at once, unless the task is ending too or is a clean-up: these
// are waited for. A task that has dealt with its cancellation lets its waiter go on.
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
    // Throws where the waiter was cancelled meanwhile and nobody but itself can tell it.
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
    // Called with the coroutine's object, if it is a member function, and its parameters.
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

// A coroutine that started at once and ran up to its first real wait. A default one has ended already.
// It ends with the token it was given and with the object it belongs to: its `this`, or the first parameter of a free
// function where that is an `Object`.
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
    ~Task() { Drop(true); }

    bool IsDone() const { return !_promise || _promise->IsDone(); }

    // Runs on without a waiter: errors are logged, cancellation is quiet.
    void Forget() && { Drop(false); }
    void Forget() & { Drop(false); }

    promise_type* GetPromise() const { return _promise; }

private:
    void Drop(bool logsDrop)
    {
        if (promise_type* promise = std::exchange(_promise, nullptr))
        {
            promise->Forget(logsDrop);
        }
    }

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

// `co_await task`: owns the task for as long as the wait takes where it was handed over.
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

// Marks a task whose end is awaited even when the waiter is cancelled.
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
        TypedTaskWait<typename Inner::Result, Inner> wait(std::move(awaited.Inner), true);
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
