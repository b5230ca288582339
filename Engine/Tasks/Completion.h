#pragma once

#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/WaitList.h"

#include <functional>
#include <variant>

namespace Corvalenta
{
namespace Detail
{
// What a completion and its waiters share.
template <class T>
class CompletionState final
{
public:
    using Answer = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    class Link : public ListLink
    {
    public:
        virtual void GoOn() = 0;

    protected:
        ~Link() = default;
    };

    void Retain() { ++_holders; }
    void Release()
    {
        if (--_holders == 0)
        {
            delete this;
        }
    }

    bool IsDone() const { return Result || Error; }
    void GoOn()
    {
        const Shared<CompletionState> keepAlive(this);
        while (Link* wait = Waits.PopFront())
        {
            wait->GoOn();
        }
    }

    std::optional<Answer> Result;
    std::exception_ptr Error;
    LinkList<Link> Waits;

private:
    std::uint32_t _holders = 0;
};

template <class T>
class CompletionWait final : public Wait, private CompletionState<T>::Link
{
public:
    explicit CompletionWait(Shared<CompletionState<T>> state) : _state(std::move(state)) {}
    CompletionWait(CompletionWait&&) = default;

    bool await_ready() const { return _state->IsDone() && !IsRunaway(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        return BeginCountedWait([this] { _state->Waits.PushBack(*this); });
    }
    T await_resume() const
    {
        EndWait();
        if (_state->Error)
        {
            std::rethrow_exception(_state->Error);
        }
        if constexpr (!std::is_void_v<T>)
        {
            return *_state->Result;
        }
    }

private:
    void GoOn() override { Resume(); }
    bool Abandon() override
    {
        this->Leave();
        return true;
    }

    Shared<CompletionState<T>> _state;
};
}

// A result that somebody will provide later. The first result, error or cancellation counts; later ones are ignored,
// and the call returns false. Any number of coroutines can wait, also after the result is there. Those that wait go on
// before the call that sets the result returns. If a completion is destroyed without a result, its waiters are
// cancelled.
template <class T = void>
class Completion
{
public:
    using Answer = typename Detail::CompletionState<T>::Answer;

    Completion() : _state(new Detail::CompletionState<T>) {}
    Completion(const Completion&) = delete;
    Completion& operator=(const Completion&) = delete;
    ~Completion() { Cancel(); }

    bool IsDone() const { return _state->IsDone(); }

    bool SetResult(Answer answer = Answer{})
    {
        if (IsDone())
        {
            return false;
        }
        _state->Result = std::move(answer);
        _state->GoOn();
        return true;
    }
    bool SetError(std::exception_ptr error)
    {
        if (IsDone())
        {
            return false;
        }
        _state->Error = std::move(error);
        _state->GoOn();
        return true;
    }
    // The waiters get `Cancelled`.
    bool Cancel() { return !IsDone() && SetError(std::make_exception_ptr(Cancelled{})); }

    Detail::CompletionWait<T> Wait() const { return Detail::CompletionWait<T>(_state); }

private:
    Detail::Shared<Detail::CompletionState<T>> _state;
};

// A flow that starts when it is first awaited, runs once and serves any number of waiters, also late ones. Cancelling a
// waiter ends only that wait; the flow runs on. Copies share one flow.
template <class T = void>
class SharedTask
{
public:
    explicit SharedTask(std::move_only_function<Task<T>()> start) : _run(std::make_shared<RunOnce>())
    {
        _run->Start = std::move(start);
    }

    bool IsDone() const { return _run->Outcome.IsDone(); }

    Detail::CompletionWait<T> Wait() const
    {
        if (auto start = std::exchange(_run->Start, nullptr))
        {
            Serve(_run, std::move(start)).Forget();
        }
        return _run->Outcome.Wait();
    }

private:
    struct RunOnce
    {
        std::move_only_function<Task<T>()> Start;
        Completion<T> Outcome;
    };

    static Task<> Serve(std::shared_ptr<RunOnce> run, std::move_only_function<Task<T>()> start)
    {
        try
        {
            if constexpr (std::is_void_v<T>)
            {
                co_await start();
                run->Outcome.SetResult();
            }
            else
            {
                run->Outcome.SetResult(co_await start());
            }
        }
        catch (...)
        {
            run->Outcome.SetError(std::current_exception());
        }
    }

    std::shared_ptr<RunOnce> _run;
};
}
