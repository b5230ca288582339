#pragma once

#include "Engine/Core/Object.h"

#include <compare>
#include <stdexcept>
#include <string_view>
#include <type_traits>

namespace Corvalenta
{
// Thrown when an empty `Ref` is used.
class EmptyRefError final : public std::logic_error
{
public:
    using std::logic_error::logic_error;
};

namespace Detail
{
[[noreturn]] void ThrowEmptyRef(std::string_view type, const Lifeline* lifeline);

template <class T>
constexpr std::string_view TypeName()
{
    constexpr std::string_view text = __PRETTY_FUNCTION__; // "std::string_view ...TypeName() [T = Corvalenta::Node]"
    constexpr auto start = text.find("T = ") + 4;
    return text.substr(start, text.rfind(']') - start);
}

// The object behind one of its bases, which may be an interface that knows nothing of `Object`.
template <class T>
const Object& AsObject(const T& target)
{
    if constexpr (std::is_base_of_v<Object, T>)
    {
        return target;
    }
    else
    {
        return dynamic_cast<const Object&>(target);
    }
}
}

enum class RefState
{
    NeverSet,
    Destroyed,
    Alive,
};

namespace Detail
{
// The part of `Ref` that does not depend on its class, so that each further class costs little to compile.
class RefBase
{
public:
    RefBase() = default;
    // `target` is the object itself or one of its bases.
    RefBase(Lifeline& lifeline, void* target) : _lifeline(&lifeline), _target(target) { ++lifeline.Holders; }
    RefBase(const RefBase& other) : _lifeline(other._lifeline), _target(other._target)
    {
        if (_lifeline)
        {
            ++_lifeline->Holders;
        }
    }
    RefBase(RefBase&& other) noexcept
        : _lifeline(std::exchange(other._lifeline, nullptr)), _target(std::exchange(other._target, nullptr))
    {
    }
    RefBase& operator=(RefBase other) noexcept
    {
        std::swap(_lifeline, other._lifeline);
        std::swap(_target, other._target);
        return *this;
    }
    ~RefBase()
    {
        if (_lifeline)
        {
            _lifeline->Release();
        }
    }

    RefState State() const
    {
        return !_lifeline ? RefState::NeverSet : _lifeline->Target ? RefState::Alive : RefState::Destroyed;
    }
    explicit operator bool() const { return _lifeline && _lifeline->Target; }
    // The object, also where the reference is to one of its interfaces. Null if it has vanished.
    Object* TargetObject() const { return _lifeline ? _lifeline->Target : nullptr; }

protected:
    std::uint64_t Number() const { return _lifeline ? _lifeline->Number : 0; }

    Lifeline* _lifeline = nullptr;
    void* _target = nullptr;
};
}

// A checked weak reference to an object or to an interface of one. `T` may be incomplete.
template <class T>
class Ref : public Detail::RefBase
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U& target) : RefBase(Detail::AsObject(target).GetLifeline(), Address(&target))
    {
    }

    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U* target)
    {
        if (target)
        {
            *this = Ref(*target);
        }
    }

    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : RefBase(other)
    {
        _target = Address(static_cast<U*>(_target));
    }

    // The object, or null if it has vanished or the reference was never set.
    T* Get() const { return *this ? static_cast<T*>(_target) : nullptr; }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }

    // References are equal if they were set to the same object, even after that has vanished.
    bool operator==(const Ref& other) const { return _lifeline == other._lifeline; }
    bool operator==(const T* other) const { return Get() == other; }
    // Ordered by creation number, so that a map of references is walked in the same order in every run.
    std::strong_ordering operator<=>(const Ref& other) const { return Number() <=> other.Number(); }

private:
    static void* Address(T* target) { return const_cast<std::remove_const_t<T>*>(target); }
    T* Checked() const
    {
        if (!*this) [[unlikely]]
        {
            Detail::ThrowEmptyRef(Detail::TypeName<T>(), _lifeline);
        }
        return static_cast<T*>(_target);
    }
};

template <class T>
Ref(T&) -> Ref<T>;
}
