#pragma once

#include "Engine/Core/Log.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Tasks/Waits.h"

#include <tuple>
#include <variant>
#include <vector>

// Flows that are made of others. What callers use stands at the end, after `Detail`.
namespace Corvalenta
{
namespace Detail
{
template <class T>
concept FlowWithToken = std::is_invocable_v<T&, CancellationToken>;

// The type of the result that a side of a race yields. A side is a wait, or a function that takes a token.
template <class T>
struct SideResult
{
    using Type = decltype(std::declval<T&>().await_resume());
};
template <FlowWithToken T>
struct SideResult<T>
{
    using Type = typename std::invoke_result_t<T&, CancellationToken>::Result;
};
template <class T>
struct SideResult<Task<T>>
{
    using Type = T;
};
template <Combinator T>
    requires(!FlowWithToken<T>)
struct SideResult<T>
{
    using Type = typename decltype(std::declval<T>().Run(CancellationToken()))::Result;
};

template <class Side, class T = typename SideResult<Side>::Type>
Task<T> AwaitSide(Side side, CancellationToken token)
{
    if constexpr (FlowWithToken<Side>)
    {
        co_return co_await side(token);
    }
    else
    {
        co_return co_await std::move(side);
    }
}

template <class... T>
struct RaceResult;
template <class First, class... Rest>
struct RaceResult<First, Rest...>
{
    static constexpr bool IsValue = !std::is_void_v<First> && (std::is_same_v<First, Rest> && ...);
    using Type = std::conditional_t<IsValue, First, int>;
};

template <class Result>
struct RaceState
{
    std::optional<Result> Outcome;
    Completion<> Finish;
};

template <bool TakesValue, class Result, class Side>
Task<> RunSide(Side side, int index, std::shared_ptr<RaceState<Result>> race, CancellationToken token)
{
    std::exception_ptr error;
    try
    {
        if constexpr (TakesValue)
        {
            Result value = co_await AwaitSide(std::move(side), token);
            if (!race->Outcome)
            {
                race->Outcome = std::move(value);
            }
        }
        else
        {
            co_await AwaitSide(std::move(side), token);
            if (!race->Outcome)
            {
                race->Outcome = index;
            }
        }
    }
    catch (...)
    {
        error = std::current_exception();
    }
    if (!error)
    {
        race->Finish.SetResult();
    }
    else if (!race->Finish.SetError(error))
    {
        LogException(error, "the losing side of a race");
    }
}

template <bool TakesValue, class Result, class... Sides>
Task<Result> RunRace(std::tuple<Sides...> sides, CancellationToken token)
{
    CancellationSource run{token};
    auto race = std::make_shared<RaceState<Result>>();
    std::vector<Task<>> running;
    running.reserve(sizeof...(Sides));
    [&]<std::size_t... I>(std::index_sequence<I...>)
    {
        // If a side ends at once, it has won and the sides after it are not started.
        ((race->Finish.IsDone() ? void()
                                : running.push_back(RunSide<TakesValue>(std::move(std::get<I>(sides)),
                                                                        static_cast<int>(I), race, run.Token()))),
         ...);
    }(std::index_sequence_for<Sides...>{});

    std::exception_ptr error;
    try
    {
        co_await race->Finish.Wait();
    }
    catch (...)
    {
        error = std::current_exception();
    }
    run.Cancel();
    for (Task<>& side : running)
    {
        // A race that was itself cancelled ends when all its sides have unwound. Otherwise the losers finish their
        // clean-up without a waiter.
        if (token.IsCancelled())
        {
            co_await Shielded(std::move(side));
        }
        else
        {
            side.Forget();
        }
    }
    if (error)
    {
        std::rethrow_exception(error);
    }
    co_return std::move(*race->Outcome);
}

template <class... Sides>
class RaceOperation
{
public:
    using Outcome = RaceResult<typename SideResult<Sides>::Type...>;
    using Result = typename Outcome::Type;

    explicit RaceOperation(Sides... sides) : _sides(std::move(sides)...) {}
    Task<Result> Run(CancellationToken token) &&
    {
        return RunRace<Outcome::IsValue, Result>(std::move(_sides), std::move(token));
    }

private:
    std::tuple<Sides...> _sides;
};

template <class Body, class Cleanup>
class CleanupOperation
{
public:
    using Result = typename SideResult<Body>::Type;

    CleanupOperation(Body body, Cleanup cleanup) : _body(std::move(body)), _cleanup(std::move(cleanup)) {}
    Task<Result> Run(CancellationToken token) &&
    {
        return RunBoth(std::move(_body), std::move(_cleanup), std::move(token));
    }

private:
    static Task<Result> RunBoth(Body body, Cleanup cleanup, CancellationToken token)
    {
        std::exception_ptr error;
        std::optional<std::conditional_t<std::is_void_v<Result>, std::monostate, Result>> result;
        try
        {
            if constexpr (std::is_void_v<Result>)
            {
                co_await body(token);
            }
            else
            {
                result = co_await body(token);
            }
        }
        catch (...)
        {
            error = std::current_exception();
        }
        try
        {
            co_await Shielded(cleanup(CancellationToken::ForCleanup()));
        }
        catch (...)
        {
            if (!error)
            {
                throw;
            }
            LogException(std::current_exception(), "a clean-up");
        }
        if (error)
        {
            std::rethrow_exception(error);
        }
        if constexpr (!std::is_void_v<Result>)
        {
            co_return std::move(*result);
        }
    }

    Body _body;
    Cleanup _cleanup;
};

class JoinWait;

// What `WhenAll` and the tasks that it waits for share.
class JoinState
{
public:
    explicit JoinState(std::size_t count) : Running(count), _isFinished(count == 0) {}

    void Report(std::size_t index, std::exception_ptr error);
    bool IsFinished() const { return _isFinished; }
    // Whether one of the running tasks has been cancelled. `WhenAll` then waits for the last task, even after a
    // failure.
    bool IsUnwinding() const;

    std::vector<const TaskPromise*> Running; // null for each task that has ended
    std::exception_ptr Error;

private:
    friend class JoinWait;
    JoinWait* _wait = nullptr;
    std::size_t _ended = 0;
    bool _isFinished;
};

// Ends with the last task or the first failure. Once one of the tasks has been cancelled, it ends with the last task
// only.
class JoinWait final : public Wait
{
public:
    explicit JoinWait(std::shared_ptr<JoinState> state) : _state(std::move(state)) {}
    JoinWait(JoinWait&&) = default;

    bool await_ready() const { return _state->IsFinished() && !IsRunaway(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        return Suspend();
    }
    void await_resume() const;
    void GoOn() { Resume(); }

private:
    bool Suspend();
    bool Abandon() override;

    std::shared_ptr<JoinState> _state;
};

template <class T>
using Stored = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

template <class T>
Task<> Join(Task<T> task, std::size_t index, std::shared_ptr<JoinState> state,
            std::shared_ptr<std::optional<Stored<T>>> result)
{
    std::exception_ptr error;
    state->Running[index] = task.GetPromise();
    try
    {
        if constexpr (std::is_void_v<T>)
        {
            co_await std::move(task);
            result->emplace();
        }
        else
        {
            result->emplace(co_await std::move(task));
        }
    }
    catch (...)
    {
        error = std::current_exception();
    }
    state->Report(index, error);
}

template <class T>
class JoinList
{
public:
    explicit JoinList(std::vector<Task<T>> tasks) : _tasks(std::move(tasks)) {}
    auto Run(CancellationToken token) && { return RunAll(std::move(_tasks), std::move(token)); }

private:
    using Results = std::conditional_t<std::is_void_v<T>, void, std::vector<Stored<T>>>;

    static Task<Results> RunAll(std::vector<Task<T>> tasks, CancellationToken token)
    {
        auto state = std::make_shared<JoinState>(tasks.size());
        auto results = std::make_shared<std::vector<std::optional<Stored<T>>>>(tasks.size());
        for (std::size_t i = 0; i < tasks.size(); ++i)
        {
            Join(std::move(tasks[i]), i, state, {results, &(*results)[i]}).Forget();
        }
        co_await JoinWait(state);
        if constexpr (!std::is_void_v<T>)
        {
            Results values;
            values.reserve(results->size());
            for (auto& result : *results)
            {
                values.push_back(std::move(*result));
            }
            co_return values;
        }
    }

    std::vector<Task<T>> _tasks;
};

template <class... T>
class JoinTuple
{
public:
    explicit JoinTuple(Task<T>... tasks) : _tasks(std::move(tasks)...) {}
    auto Run(CancellationToken token) && { return RunAll(std::move(_tasks), std::move(token)); }

private:
    using Results = std::conditional_t<(std::is_void_v<T> && ...), void, std::tuple<Stored<T>...>>;

    static Task<Results> RunAll(std::tuple<Task<T>...> tasks, CancellationToken token)
    {
        auto state = std::make_shared<JoinState>(sizeof...(T));
        auto results = std::make_shared<std::tuple<std::optional<Stored<T>>...>>();
        [&]<std::size_t... I>(std::index_sequence<I...>)
        {
            (Join(std::move(std::get<I>(tasks)), I, state, {results, &std::get<I>(*results)}).Forget(), ...);
        }(std::index_sequence_for<T...>{});
        co_await JoinWait(state);
        if constexpr (!std::is_void_v<Results>)
        {
            co_return std::apply([](auto&... values) { return Results(std::move(*values)...); }, *results);
        }
    }

    std::tuple<Task<T>...> _tasks;
};

template <class Flow>
Task<> RunOwned(const Object& owner, Flow flow, CancellationToken token)
{
    co_await flow(token);
}

template <class Function>
Task<> RunRepeatedly(const Object& owner, double interval, int count, Function function, CancellationToken token)
{
    const bool isEndless = count < 0;
    for (int i = 0; isEndless || i < count; ++i)
    {
        if (interval > 0)
        {
            co_await Delay(interval);
        }
        else if (isEndless)
        {
            co_await NextFrame();
        }
        if constexpr (FlowWithToken<Function>)
        {
            co_await function(token);
        }
        else
        {
            function();
        }
    }
}
}

// `co_await Race(sides...)`: each side is a wait, or a function that takes a token. Yields the winner's index, or the
// winner's result if all sides have results of the same type. The losers have been cancelled when it returns.
template <class... Sides>
auto Race(Sides... sides)
{
    return Detail::RaceOperation<Sides...>(std::move(sides)...);
}

// `co_await WithCleanup(body, cleanup)`: both are functions that take a token. However the body ends, also by an
// exception or by cancellation, `cleanup` then runs to its end with a token that nothing cancels. After that the body's
// result or exception is passed on.
template <class Body, class Cleanup>
auto WithCleanup(Body body, Cleanup cleanup)
{
    return Detail::CleanupOperation<Body, Cleanup>(std::move(body), std::move(cleanup));
}

// `co_await WhenAll(tasks)`: yields the results in the order of the tasks, as a vector or a tuple. The first failure
// ends the wait; the other tasks run on, and their errors are logged.
template <class T>
auto WhenAll(std::vector<Task<T>> tasks)
{
    return Detail::JoinList<T>(std::move(tasks));
}
template <class... T>
auto WhenAll(Task<T>... tasks)
{
    return Detail::JoinTuple<T...>(std::move(tasks)...);
}

// Yields the results of several tasks in the order in which the tasks end: `while (auto result = co_await
// arrivals.Next())`. If a task has failed, `Next` throws its error in its turn.
template <class T>
class InCompletionOrder
{
public:
    explicit InCompletionOrder(std::vector<Task<T>> tasks) : _state(std::make_shared<State>())
    {
        _state->Pending = tasks.size();
        for (Task<T>& task : tasks)
        {
            Collect(std::move(task), _state).Forget();
        }
    }

    Task<std::optional<T>> Next(CancellationToken token = {}) { return TakeNext(_state, std::move(token)); }

private:
    struct Arrival
    {
        std::optional<T> Value;
        std::exception_ptr Error;
    };
    struct State
    {
        std::vector<Arrival> Arrivals;
        std::size_t Taken = 0;
        std::size_t Pending = 0;
        Event<> Arrived;
    };

    static Task<> Collect(Task<T> task, std::shared_ptr<State> state)
    {
        Arrival arrival;
        try
        {
            arrival.Value = co_await std::move(task);
        }
        catch (...)
        {
            arrival.Error = std::current_exception();
        }
        --state->Pending;
        state->Arrivals.push_back(std::move(arrival));
        state->Arrived.Raise();
    }

    static Task<std::optional<T>> TakeNext(std::shared_ptr<State> state, CancellationToken token)
    {
        while (state->Taken == state->Arrivals.size())
        {
            if (state->Pending == 0)
            {
                co_return std::nullopt;
            }
            co_await Corvalenta::Next(state->Arrived);
        }
        Arrival& arrival = state->Arrivals[state->Taken++];
        if (arrival.Error)
        {
            std::rethrow_exception(arrival.Error);
        }
        co_return std::move(arrival.Value);
    }

    std::shared_ptr<State> _state;
};

// Starts `flow`, a function that takes a token, as a task that nobody waits for. It is cancelled when `owner` ends.
template <class Flow>
void Start(const Object& owner, Flow flow)
{
    Detail::RunOwned(owner, std::move(flow), owner.DestructionToken()).Forget();
}

// Calls `function` `count` times, with `interval` seconds before each call. If it takes a token it is a flow, and the
// next interval begins when the flow has ended. A `count` below 0 repeats until `owner` ends. With an interval of 0 all
// calls come at once, or one per frame if the repetition has no end.
template <class Function>
void Repeat(const Object& owner, double interval, int count, Function function)
{
    Detail::RunRepeatedly(owner, interval, count, std::move(function), owner.DestructionToken()).Forget();
}
}
