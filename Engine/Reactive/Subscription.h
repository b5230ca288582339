#pragma once

#include "Engine/Core/Object.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace Corvalenta
{
// What a subscription ends with: an object, or a token. A `TaskScope` converts to its token.
class Lifetime
{
public:
    Lifetime(const Object& owner) : _owner(&owner) {}
    Lifetime(const Object* owner) : _owner(owner) {}
    Lifetime(CancellationToken token) : _token(std::move(token)) {}

    const Object* Owner() const { return _owner; }
    const CancellationToken& Token() const { return _token; }
    bool HasEnded() const { return _owner ? _owner->IsDestroyed() : _token.IsCancelled(); }

private:
    const Object* _owner = nullptr;
    CancellationToken _token;
};

namespace Detail
{
class SubscriberList;

// A pointer with shared ownership. It counts without atomics, since everything runs on one thread.
template <class T>
class Shared
{
public:
    Shared() = default;
    explicit Shared(T* target) : _target(target)
    {
        if (_target)
        {
            _target->Retain();
        }
    }
    Shared(const Shared& other) : Shared(other._target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Shared(const Shared<U>& other) : Shared(other.Get())
    {
    }
    Shared(Shared&& other) noexcept : _target(std::exchange(other._target, nullptr)) {}
    Shared& operator=(Shared other) noexcept
    {
        std::swap(_target, other._target);
        return *this;
    }
    ~Shared()
    {
        if (_target)
        {
            _target->Release();
        }
    }

    explicit operator bool() const { return _target != nullptr; }
    T* Get() const { return _target; }
    T* operator->() const { return _target; }
    T& operator*() const { return *_target; }
    bool operator==(const Shared&) const = default;

private:
    T* _target = nullptr;
};

// A subscriber, which is shared by the list, the `Subscription` and a delivery in progress.
class SubscriptionSlot : private Attachment, private CancelHook
{
public:
    virtual ~SubscriptionSlot() = default;

    void Retain() { ++_holders; }
    void Release()
    {
        if (--_holders == 0)
        {
            delete this;
        }
    }

    // False also when the owner has been destroyed but its subscriptions have not ended yet.
    bool IsListening() const;
    void TieTo(const Lifetime& lifetime);
    void End();

    // The newest change this subscriber has heard.
    std::uint64_t HeardVersion = 0;

private:
    friend class SubscriberList;

    void OnOwnerEnded() override { End(); }
    void OnCancelled() override { End(); }

    std::uint32_t _holders = 0;
    // Keeps the list alive for as long as somebody listens.
    Shared<SubscriberList> _list;
    const Object* _owner = nullptr;
    CancellationToken _token;
};

// The subscribers of one event or value, in subscription order. It is shared by that and by everybody who listens.
class SubscriberList
{
public:
    SubscriberList() = default;
    SubscriberList(const SubscriberList&) = delete;
    SubscriberList& operator=(const SubscriberList&) = delete;
    virtual ~SubscriberList() = default;

    void Retain() { ++_holders; }
    void Release()
    {
        if (--_holders == 0)
        {
            delete this;
        }
    }

    // Returns false and adds nothing if the lifetime is over or the list has been closed.
    bool Add(const Shared<SubscriptionSlot>& slot, const Lifetime* lifetime);
    // Ends all current subscriptions.
    void EndAll();
    // Called when the event or property is destroyed: ends all subscriptions and takes no more.
    void Close();
    std::size_t Count() const { return _count; }
    // For leak tests: the number of subscribers of all lists.
    static int TotalCount();

    // Walks the current subscribers. Those that are removed meanwhile are skipped, and those that are added are not
    // visited.
    class Delivery
    {
    public:
        explicit Delivery(SubscriberList& list) : _list(&list), _end(list._slots.size()) { ++list._deliveries; }
        ~Delivery();
        Delivery(const Delivery&) = delete;
        Delivery& operator=(const Delivery&) = delete;

        SubscriptionSlot* Next()
        {
            while (_index < _end)
            {
                SubscriptionSlot* slot = _list->_slots[_index++].Get();
                if (slot->IsListening())
                {
                    return slot;
                }
            }
            return nullptr;
        }

    private:
        Shared<SubscriberList> _list;
        std::size_t _index = 0;
        std::size_t _end;
    };

private:
    friend class SubscriptionSlot;
    void Compact();

    std::uint32_t _holders = 0;
    std::uint32_t _deliveries = 0;
    bool _isClosed = false;
    std::size_t _count = 0;
    std::vector<Shared<SubscriptionSlot>> _slots;
};

inline bool SubscriptionSlot::IsListening() const
{
    return _list && !(_owner && _owner->IsDestroyed());
}

// Logs what a subscriber threw; the others still get their call.
void LogSubscriberError();

template <class... Args>
class HandlerSlot final : public SubscriptionSlot
{
public:
    explicit HandlerSlot(std::move_only_function<void(Args...)> handler) : _handler(std::move(handler)) {}
    void Call(Args... args)
    {
        try
        {
            _handler(args...);
        }
        catch (...)
        {
            LogSubscriberError();
        }
    }

private:
    std::move_only_function<void(Args...)> _handler;
};

// A member function of `owner`, or any callable, as a handler.
template <class... Args, class Owner, class Function>
std::move_only_function<void(Args...)> MakeHandler([[maybe_unused]] Owner* owner, Function function)
{
    if constexpr (std::is_member_function_pointer_v<Function>)
    {
        if constexpr (std::is_invocable_v<Function, Owner*, Args...>)
        {
            return [owner, function](Args... args) { (owner->*function)(args...); };
        }
        else
        {
            return [owner, function](const Args&...) { (owner->*function)(); };
        }
    }
    else if constexpr (std::is_invocable_v<Function&, Args...>)
    {
        return std::move_only_function<void(Args...)>(std::move(function));
    }
    else
    {
        return [function = std::move(function)](const Args&...) mutable { function(); };
    }
}
}

// Handle of a subscription. Destroying it ends the subscription.
class [[nodiscard]] Subscription
{
public:
    Subscription() = default;
    explicit Subscription(Detail::Shared<Detail::SubscriptionSlot> slot) : _slot(std::move(slot)) {}
    Subscription(Subscription&&) = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        End();
        _slot = std::move(other._slot);
        return *this;
    }
    ~Subscription() { End(); }

    void End()
    {
        if (auto slot = std::exchange(_slot, {}))
        {
            slot->End();
        }
    }

private:
    Detail::Shared<Detail::SubscriptionSlot> _slot;
};
}
