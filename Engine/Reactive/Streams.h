#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/TaskScope.h"
#include "Engine/Tasks/Waits.h"

#include <memory>
#include <tuple>

// Operators on properties and other streams. Each gives a new stream. Only `Distinct` and `ToProperty` leave a value
// out because it equals the one before.
namespace Corvalenta
{
namespace Detail
{
template <class T>
Stream<T> MakeStream()
{
    return Stream<T>(Shared(new ValueState<T>));
}

// Calls `function` with the state of `result` and each value of `source`, for as long as somebody holds `result` or
// subscribes to it.
template <class T, class U, class Function>
void Feed(const Stream<U>& result, const Stream<T>& source, Function function, FirstHeard first = FirstHeard::Current)
{
    auto* target = result.State().Get();
    auto handler = [target, function = std::move(function)](const T& value) mutable { function(*target, value); };
    target->Upstream.push_back(first == FirstHeard::Current ? source.Subscribe(std::move(handler))
                                                            : source.OnChange(std::move(handler)));
}
}

// The arguments of an event: a single one as it is, otherwise a tuple. Between two events the stream has no value.
template <class... Args>
auto ToStream(const Event<Args...>& event)
{
    // The `int` stands in where the event has no arguments, because an empty tuple has no element 0.
    using Value =
        std::conditional_t<sizeof...(Args) == 1, std::tuple_element_t<0, std::tuple<std::decay_t<Args>..., int>>,
                           std::tuple<std::decay_t<Args>...>>;
    auto result = Detail::MakeStream<Value>();
    auto* target = result.State().Get();
    target->Upstream.push_back(event.Subscribe(
        [target](const Args&... args)
        {
            // A subscriber may drop the last copy of the stream.
            const Detail::Shared keepAlive(target);
            target->Publish(Value(args...));
            target->Value.reset();
        }));
    return result;
}

template <class T, class Function>
auto Map(const Stream<T>& source, Function function)
{
    using Result = std::decay_t<std::invoke_result_t<Function&, const T&>>;
    auto result = Detail::MakeStream<Result>();
    Detail::Feed(result, source, [function = std::move(function)](auto& target, const T& value) mutable
                 { target.Publish(std::invoke(function, value)); });
    return result;
}

template <class T, class Predicate>
Stream<T> Where(const Stream<T>& source, Predicate predicate)
{
    auto result = Detail::MakeStream<T>();
    Detail::Feed(result, source,
                 [predicate = std::move(predicate)](auto& target, const T& value) mutable
                 {
                     if (std::invoke(predicate, value))
                     {
                         target.Publish(value);
                     }
                 });
    return result;
}

template <class T>
Stream<T> SkipCurrent(const Stream<T>& source)
{
    auto result = Detail::MakeStream<T>();
    Detail::Feed(result, source, [](auto& target, const T& value) { target.Publish(value); }, Detail::FirstHeard::Next);
    return result;
}

// Leaves out each value that equals the one before it.
template <class T>
Stream<T> Distinct(const Stream<T>& source)
{
    auto result = Detail::MakeStream<T>();
    Detail::Feed(result, source,
                 [](auto& target, const T& value)
                 {
                     if (!target.Value || !Detail::IsSameValue(*target.Value, value))
                     {
                         target.Publish(value);
                     }
                 });
    return result;
}

template <class T, class... Others>
Stream<T> Merge(const Stream<T>& first, const Others&... others)
{
    auto result = Detail::MakeStream<T>();
    auto pass = [](auto& target, const T& value) { target.Publish(value); };
    Detail::Feed(result, first, pass);
    (Detail::Feed(result, static_cast<const Stream<T>&>(others), pass), ...);
    return result;
}

// Passes on `function` of the latest values of all sources, anew for each value that arrives. It is silent until every
// source has had one.
template <class Function, class... T>
auto CombineLatest(Function function, const Stream<T>&... sources)
{
    static_assert(sizeof...(T) >= 2);
    using Result = std::decay_t<std::invoke_result_t<Function&, const T&...>>;
    auto result = Detail::MakeStream<Result>();
    struct Shared
    {
        std::tuple<std::optional<T>...> Values;
        Function Combine;
    };
    auto shared = std::make_shared<Shared>(Shared{{}, std::move(function)});
    [&]<std::size_t... I>(std::index_sequence<I...>)
    {
        (Detail::Feed(result, sources,
                      [shared](auto& target, const T& value)
                      {
                          std::get<I>(shared->Values) = value;
                          const bool isComplete = std::apply([](const auto&... values)
                                                             { return (values.has_value() && ...); }, shared->Values);
                          if (isComplete)
                          {
                              target.Publish(std::apply([&](const auto&... values)
                                                        { return std::invoke(shared->Combine, *values...); },
                                                        shared->Values));
                          }
                      }),
         ...);
    }(std::index_sequence_for<T...>{});
    return result;
}

template <class... Flags>
Stream<bool> AndLatest(const Flags&... flags)
{
    return CombineLatest([](auto... values) { return (values && ...); }, static_cast<const Stream<bool>&>(flags)...);
}
template <class... Flags>
Stream<bool> OrLatest(const Flags&... flags)
{
    return CombineLatest([](auto... values) { return (values || ...); }, static_cast<const Stream<bool>&>(flags)...);
}
inline Stream<bool> NotLatest(const Stream<bool>& flag)
{
    return Map(flag, [](bool value) { return !value; });
}

// Passes each value on after `seconds`, or in the next frame if they are 0.
template <class T>
Stream<T> Delayed(const Stream<T>& source, double seconds, TimeBase time = TimeBase::Scaled)
{
    auto result = Detail::MakeStream<T>();
    auto run = std::make_shared<TaskScope>();
    Detail::Feed(result, source,
                 [seconds, time, run](auto& target, const T& value)
                 {
                     run->Run(
                         [&target, value, seconds, time](CancellationToken) -> Task<>
                         {
                             if (seconds > 0)
                             {
                                 co_await Delay(seconds, time);
                             }
                             else
                             {
                                 co_await NextFrame();
                             }
                             target.Publish(value);
                         });
                 });
    return result;
}

// Passes a value on when no other one has followed it for `seconds`.
template <class T>
Stream<T> Quiet(const Stream<T>& source, double seconds, TimeBase time = TimeBase::Scaled)
{
    auto result = Detail::MakeStream<T>();
    auto run = std::make_shared<std::unique_ptr<TaskScope>>();
    Detail::Feed(result, source,
                 [seconds, time, run](auto& target, const T& value)
                 {
                     *run = std::make_unique<TaskScope>();
                     (*run)->Run(
                         [&target, value, seconds, time](CancellationToken) -> Task<>
                         {
                             co_await Delay(seconds, time);
                             target.Publish(value);
                         });
                 });
    return result;
}

// A property that has the stream's latest value, and `initial` as long as there is none.
template <class T>
ReadOnlyProperty<T> ToProperty(const Stream<T>& source, std::type_identity_t<T> initial = T{})
{
    Detail::Shared state(new Detail::ValueState<T>(std::move(initial)));
    Detail::Feed(Stream<T>(state), source,
                 [](auto& target, const T& value)
                 {
                     if (!Detail::IsSameValue(*target.Value, value))
                     {
                         target.Publish(value);
                     }
                 });
    return ReadOnlyProperty<T>(std::move(state));
}
}
