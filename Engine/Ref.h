/*
 * A reference pairs a typed pointer with the lifeline of its object and counts itself among the
 * lifeline's holders. Access first asks the lifeline whether the object still exists, because the
 * typed pointer is not cleared when the object goes. Copies add a holder, moves hand theirs over,
 * and the destructor gives it back.
 */
#pragma once

#include "Engine/Object.h"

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
    // From a text ending in "[T = Corvalenta::Node]" this cuts "Corvalenta::Node": the 4 skips "T
    // = ", and the bracket is searched from the end, so that a type such as int[3] stays whole.
    constexpr std::string_view text = __PRETTY_FUNCTION__;
    constexpr auto start = text.find("T = ") + 4;
    return text.substr(start, text.rfind(']') - start);
}

template <class T>
const Object& AsObject(const T& target)
{
    if constexpr (std::is_base_of_v<Object, T>)
    {
        return target;
    }
    else
    {
        // An interface need not derive from Object, so the cast looks through the whole object at
        // run time; it throws std::bad_cast if there is no Object in it.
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

// A checked weak reference to an object or to an interface of one. `T` may be incomplete.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U& target) : Ref(Detail::AsObject(target).GetLifeline(), &target)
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
    Ref(const Ref<U>& other) : _lifeline(other._lifeline), _target(other._target)
    {
        Retain();
    }

    Ref(const Ref& other) : _lifeline(other._lifeline), _target(other._target) { Retain(); }
    Ref(Ref&& other) noexcept
        : _lifeline(std::exchange(other._lifeline, nullptr)), _target(std::exchange(other._target, nullptr))
    {
    }
    // The parameter already holds its own count, so after the swap its destructor releases the old
    // lifeline, and self-assignment needs no check.
    Ref& operator=(Ref other) noexcept
    {
        std::swap(_lifeline, other._lifeline);
        std::swap(_target, other._target);
        return *this;
    }
    ~Ref()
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

    // The object, or null where there is none any more.
    T* Get() const { return *this ? _target : nullptr; }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }

    // By identity: also references to objects that have vanished stay different.
    bool operator==(const Ref& other) const { return _lifeline == other._lifeline; }
    // A reference to a vanished object equals a null pointer here, yet differs from a never-set
    // reference in the comparison above.
    bool operator==(const T* other) const { return Get() == other; }
    // By creation number, so that a map of them is walked alike in every run.
    std::strong_ordering operator<=>(const Ref& other) const { return Number() <=> other.Number(); }

private:
    template <class U>
    friend class Ref;

    Ref(Detail::Lifeline& lifeline, T* target) : _lifeline(&lifeline), _target(target) { Retain(); }

    void Retain() const
    {
        if (_lifeline)
        {
            ++_lifeline->Holders;
        }
    }
    std::uint64_t Number() const { return _lifeline ? _lifeline->Number : 0; }
    T* Checked() const
    {
        if (!*this) [[unlikely]]
        {
            Detail::ThrowEmptyRef(Detail::TypeName<T>(), _lifeline);
        }
        return _target;
    }

    Detail::Lifeline* _lifeline = nullptr;
    // Dangles once the object is gone, so Get and Checked hand it out only after asking the
    // lifeline.
    T* _target = nullptr;
};

template <class T>
Ref(T&) -> Ref<T>;
}
