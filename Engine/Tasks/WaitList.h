#pragma once

#include "Engine/Reactive/Subscription.h"
#include "Engine/Tasks/Task.h"

#include <functional>
#include <optional>

namespace Corvalenta::Detail
{
// A coroutine that waits for a value that fits.
template <class Value>
class ValueWaitLink : public ListLink
{
public:
    virtual bool Accepts(const Value& value) = 0;
    virtual void GoOn() = 0;
    std::optional<Value> Result;

protected:
    ~ValueWaitLink() = default;
};

// The coroutines that wait for an event or a change. They are resumed after all subscribers have been called, never
// between two of them.
template <class Value>
class ValueWaits
{
public:
    void Add(ValueWaitLink<Value>& wait) { _waits.PushBack(wait); }

    template <class MakeValue>
    void Serve(MakeValue makeValue)
    {
        if (_waits.IsEmpty())
        {
            return;
        }
        const Value value = makeValue();
        // All waits are asked before the first coroutine goes on, because that may change what the other waits ask
        // about. Waits that begin meanwhile get the next value.
        LinkList<ValueWaitLink<Value>> asked;
        LinkList<ValueWaitLink<Value>> accepted;
        while (auto* wait = _waits.PopFront())
        {
            asked.PushBack(*wait);
        }
        while (auto* wait = asked.PopFront())
        {
            if (wait->Accepts(value))
            {
                wait->Result.emplace(value);
                accepted.PushBack(*wait);
            }
            else
            {
                _waits.PushBack(*wait);
            }
        }
        while (auto* wait = accepted.PopFront())
        {
            wait->GoOn();
        }
    }

private:
    LinkList<ValueWaitLink<Value>> _waits;
};

// The wait of `Next` and `First`. It shares the state of the event or property, so that it may outlive that; the wait
// then ends by cancellation only.
template <class State, class Value>
class ValueWait final : public Wait, private ValueWaitLink<Value>
{
public:
    using Predicate = std::move_only_function<bool(const Value&)>;

    // Without a predicate every value fits. `current` is a value that is there already and counts too, or null.
    explicit ValueWait(Shared<State> state, Predicate predicate = nullptr, const Value* current = nullptr)
        : _state(std::move(state)), _predicate(std::move(predicate))
    {
        if (current && Accepts(*current))
        {
            this->Result = *current;
        }
    }
    ValueWait(ValueWait&& other) noexcept
        : Wait(std::move(other)),
          _state(std::move(other._state)),
          _predicate(std::move(other._predicate)),
          _error(std::move(other._error))
    {
        this->Result = std::move(other.Result);
    }

    bool await_ready() const { return this->Result && !IsRunaway(); }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise>)
    {
        return BeginCountedWait([this] { _state->Waits.Add(*this); });
    }
    auto await_resume()
    {
        EndWait();
        if (_error)
        {
            std::rethrow_exception(_error);
        }
        return Unpack(std::move(*this->Result));
    }

private:
    template <class... Args>
    static auto Unpack(std::tuple<Args...> value)
    {
        if constexpr (sizeof...(Args) == 1)
        {
            return std::get<0>(std::move(value));
        }
        else if constexpr (sizeof...(Args) > 1)
        {
            return value;
        }
    }
    template <class T>
    static T Unpack(T value)
    {
        return value;
    }

    // An exception of the predicate is thrown in the waiting coroutine, not in the code that has changed the value.
    bool Accepts(const Value& value) override
    {
        try
        {
            return !_predicate || _predicate(value);
        }
        catch (...)
        {
            _error = std::current_exception();
            return true;
        }
    }
    void GoOn() override { Resume(); }
    bool Abandon() override
    {
        this->Leave();
        return true;
    }

    Shared<State> _state;
    Predicate _predicate;
    std::exception_ptr _error;
};
}
