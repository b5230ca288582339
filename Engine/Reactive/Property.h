#pragma once

#include "Engine/Reactive/Subscription.h"
#include "Engine/Tasks/WaitList.h"

#include <concepts>
#include <utility>

namespace Corvalenta
{
namespace Detail
{
// Whether `Property::Set` need not call subscribers, because the new value equals the old one. A type without `==`
// always counts as changed, and so does one that declares `static constexpr bool NeverEqual = true`.
template <class T>
bool IsSameValue(const T& a, const T& b)
{
    if constexpr (requires { requires T::NeverEqual; })
    {
        return false;
    }
    else if constexpr (std::equality_comparable<T>)
    {
        return a == b;
    }
    else
    {
        return false;
    }
}

// Which value a new subscriber hears first.
enum class FirstHeard : std::uint8_t
{
    Current, // inside the call that subscribes; the next one if there is none yet
    Next,
};

// What a property and its views share, or the copies of a stream that an operator has made.
template <class T>
class ValueState : public SubscriberList
{
public:
    ValueState() = default;
    explicit ValueState(T value) : Value(std::move(value)) {}

    // Sets the value and calls all subscribers. If one of them publishes again meanwhile, those who have heard the
    // newer value are not called with the older one.
    void Publish(T value)
    {
        Value = std::move(value);
        const std::uint64_t version = ++Version;
        const Shared<ValueState> keepAlive(this);
        if (Count() > 0)
        {
            const T told = *Value;
            Delivery delivery(*this);
            while (auto* slot = delivery.Next())
            {
                if (slot->HeardVersion < version)
                {
                    slot->HeardVersion = version;
                    static_cast<HandlerSlot<const T&>*>(slot)->Call(told);
                }
            }
        }
        // If a subscriber has published again, that call has served the waits already.
        if (version == Version)
        {
            Waits.Serve([this]() -> const T& { return *Value; });
        }
    }

    // Without a lifetime the subscription ends with its handle.
    Shared<SubscriptionSlot> Listen(std::move_only_function<void(const T&)> handler, FirstHeard first,
                                    const Lifetime* lifetime = nullptr)
    {
        auto* handlerSlot = new HandlerSlot<const T&>(std::move(handler));
        Shared<SubscriptionSlot> slot(handlerSlot);
        slot->HeardVersion = Version;
        if (Add(slot, lifetime) && first == FirstHeard::Current && Value)
        {
            const T told = *Value;
            handlerSlot->Call(told);
        }
        return slot;
    }

    std::optional<T> Value;
    std::uint64_t Version = 0;
    ValueWaits<T> Waits;
    // The subscriptions of an operator to its sources. They end with the stream that it has made.
    std::vector<Subscription> Upstream;
};
}

// Values that arrive one after the other: a property, or what an operator such as `Map` makes of it. Copies share the
// same state.
template <class T>
class Stream
{
public:
    using Value = T;

    explicit Stream(Detail::Shared<Detail::ValueState<T>> state) : _state(std::move(state)) {}

    // Calls `handler` with the current value, if there is one, and with every later one. `handler` is a callable or a
    // member function of `owner`, with or without the value as parameter.
    template <class Owner, class Function>
        requires std::is_base_of_v<Object, Owner>
    void Subscribe(Owner* owner, Function handler) const
    {
        ListenWith(owner, std::move(handler), Detail::FirstHeard::Current);
    }
    template <class Function>
    void Subscribe(const CancellationToken& token, Function handler) const
    {
        const Lifetime lifetime(token);
        _state->Listen(Detail::MakeHandler<const T&>(this, std::move(handler)), Detail::FirstHeard::Current, &lifetime);
    }
    template <class Function>
    Subscription Subscribe(Function handler) const
    {
        return Subscription(
            _state->Listen(Detail::MakeHandler<const T&>(this, std::move(handler)), Detail::FirstHeard::Current));
    }

    // As `Subscribe`, but without the current value.
    template <class Owner, class Function>
        requires std::is_base_of_v<Object, Owner>
    void OnChange(Owner* owner, Function handler) const
    {
        ListenWith(owner, std::move(handler), Detail::FirstHeard::Next);
    }
    template <class Function>
    void OnChange(const CancellationToken& token, Function handler) const
    {
        const Lifetime lifetime(token);
        _state->Listen(Detail::MakeHandler<const T&>(this, std::move(handler)), Detail::FirstHeard::Next, &lifetime);
    }
    template <class Function>
    Subscription OnChange(Function handler) const
    {
        return Subscription(
            _state->Listen(Detail::MakeHandler<const T&>(this, std::move(handler)), Detail::FirstHeard::Next));
    }

    std::size_t SubscriberCount() const { return _state->Count(); }
    const Detail::Shared<Detail::ValueState<T>>& State() const { return _state; }

protected:
    template <class Owner, class Function>
    void ListenWith(Owner* owner, Function handler, Detail::FirstHeard first) const
    {
        const Lifetime lifetime(owner);
        _state->Listen(Detail::MakeHandler<const T&>(owner, std::move(handler)), first, &lifetime);
    }

    Detail::Shared<Detail::ValueState<T>> _state;
};

// A read-only view of a property, whose value it shares. It may outlive the property; then the value no longer changes.
template <class T>
class ReadOnlyProperty : public Stream<T>
{
public:
    using Stream<T>::Stream;
    // A value that never changes.
    explicit ReadOnlyProperty(T value) : Stream<T>(Detail::Shared(new Detail::ValueState<T>(std::move(value)))) {}

    const T& Get() const { return *this->_state->Value; }
    operator const T&() const { return Get(); }
    const T* operator->() const { return &Get(); }

    // Compares with a plain value. Texts and options need this, because their own `==` does not consider the conversion
    // above.
    template <class U>
        requires(!std::is_base_of_v<Stream<T>, U> && requires(const T& a, const U& b) { a == b; })
    friend bool operator==(const ReadOnlyProperty& property, const U& value)
    {
        return property.Get() == value;
    }
};

// A value that calls its subscribers when it changes, in the order in which they came and before the setter returns.
template <class T>
class Property final : public ReadOnlyProperty<T>
{
public:
    explicit Property(T value = T{}) : ReadOnlyProperty<T>(std::move(value)) {}
    Property(const Property&) = delete;
    Property& operator=(const Property&) = delete;
    ~Property() { this->_state->Close(); }

    // Setting an equal value calls nobody.
    void Set(T value)
    {
        if (!Detail::IsSameValue(this->Get(), value))
        {
            this->_state->Publish(std::move(value));
        }
    }
    void SetAndNotify(T value) { this->_state->Publish(std::move(value)); }
    Property& operator=(T value)
    {
        Set(std::move(value));
        return *this;
    }
};

// `co_await First(source, predicate)`: the first value that fits, the current one included.
template <class T, class Predicate>
auto First(const Stream<T>& source, Predicate predicate)
{
    const auto& state = source.State();
    return Detail::ValueWait<Detail::ValueState<T>, T>(state, std::move(predicate),
                                                       state->Value ? &*state->Value : nullptr);
}

// `co_await Next(source)`: the value of the next change.
template <class T>
auto Next(const Stream<T>& source)
{
    return Detail::ValueWait<Detail::ValueState<T>, T>(source.State());
}
template <class T, class Predicate>
auto Next(const Stream<T>& source, Predicate predicate)
{
    return Detail::ValueWait<Detail::ValueState<T>, T>(source.State(), std::move(predicate));
}
}
