#pragma once

#include "Engine/Reactive/Subscription.h"
#include "Engine/Tasks/WaitList.h"

#include <tuple>

namespace Corvalenta
{
namespace Detail
{
template <class... Args>
class EventState final : public SubscriberList
{
public:
    ValueWaits<std::tuple<std::decay_t<Args>...>> Waits;
};
}

// Something that happens. Subscribers are called inside `Raise`, in subscription order. Later subscribers are not told.
template <class... Args>
class Event
{
public:
    using Value = std::tuple<std::decay_t<Args>...>;

    Event() : _state(new Detail::EventState<Args...>) {}
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;
    ~Event() { _state->Close(); }

    void Raise(const std::type_identity_t<Args>&... args) const
    {
        auto state = _state;
        {
            Detail::SubscriberList::Delivery delivery(*state);
            while (auto* slot = delivery.Next())
            {
                static_cast<Slot*>(slot)->Call(args...);
            }
        }
        state->Waits.Serve([&] { return Value(args...); });
    }

    // Calls `handler`, a callable or a member function of `owner`, until the owner ends. A handler may leave out the
    // arguments.
    template <class Owner, class Function>
        requires std::is_base_of_v<Object, Owner>
    void Subscribe(Owner* owner, Function handler) const
    {
        const Lifetime lifetime(owner);
        Add(Detail::MakeHandler<const Args&...>(owner, std::move(handler)), &lifetime);
    }
    template <class Function>
    void Subscribe(const CancellationToken& token, Function handler) const
    {
        const Lifetime lifetime(token);
        Add(Detail::MakeHandler<const Args&...>(this, std::move(handler)), &lifetime);
    }
    template <class Function>
    Subscription Subscribe(Function handler) const
    {
        return Subscription(Add(Detail::MakeHandler<const Args&...>(this, std::move(handler))));
    }

    void RemoveSubscribers() { _state->EndAll(); }
    std::size_t SubscriberCount() const { return _state->Count(); }

    Detail::Shared<Detail::EventState<Args...>> State() const { return _state; }

private:
    using Slot = Detail::HandlerSlot<const Args&...>;

    // Without a lifetime the subscription ends with its handle.
    Detail::Shared<Detail::SubscriptionSlot> Add(std::move_only_function<void(const Args&...)> handler,
                                                 const Lifetime* lifetime = nullptr) const
    {
        Detail::Shared<Detail::SubscriptionSlot> slot(new Slot(std::move(handler)));
        _state->Add(slot, lifetime);
        return slot;
    }

    Detail::Shared<Detail::EventState<Args...>> _state;
};

// `co_await Next(event)` waits until the event is raised the next time, and yields its arguments. The waiter goes on
// after all subscribers have been called, before `Raise` returns.
template <class... Args>
auto Next(const Event<Args...>& event)
{
    return Detail::ValueWait<Detail::EventState<Args...>, typename Event<Args...>::Value>(event.State());
}
template <class... Args, class Predicate>
auto Next(const Event<Args...>& event, Predicate predicate)
{
    using Value = typename Event<Args...>::Value;
    return Detail::ValueWait<Detail::EventState<Args...>, Value>(
        event.State(), [predicate = std::move(predicate)](const Value& value) mutable
        { return static_cast<bool>(std::apply(predicate, value)); });
}
}
