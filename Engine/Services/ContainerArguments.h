#pragma once

#include <type_traits>

// How a container finds out what a constructor wants: it offers arguments that turn into whatever is asked for.
// Hundreds of services are bound, so every template here is kept as small as it gets.
namespace Corvalenta
{
class Container;

namespace Detail
{
// Stands for a type, which may be incomplete, and yields a text that contains its name.
using TypeKey = const char* (*)();

template <class T>
const char* TypeText()
{
    return __PRETTY_FUNCTION__;
}

template <class T>
inline constexpr TypeKey KeyOf = &TypeText<std::remove_const_t<T>>;

// A service under construction. `User` is the service that needs it, or null if it was asked for directly.
struct Need
{
    Container& Source;
    TypeKey Type;
    const Need* User = nullptr;

    void* Resolve(TypeKey type) const;
};

// A plain struct of references: it can be copied, but not assigned.
template <class T>
concept ServiceStruct = requires { sizeof(T); } && std::is_aggregate_v<T> && std::is_copy_constructible_v<T> &&
                        !std::is_copy_assignable_v<std::remove_const_t<T>>;

struct Argument;
template <ServiceStruct T, class... Given>
T FillStruct(const Argument& argument, const Given&... given);

struct Argument
{
    const Need& User;

    template <class T>
        requires(!ServiceStruct<T>)
    operator T&() const
    {
        return *static_cast<T*>(User.Resolve(KeyOf<T>));
    }

    template <ServiceStruct T>
    operator T() const
    {
        return FillStruct<T>(*this);
    }
};

// A single argument must not turn into the service itself: that would call its copy constructor.
template <class Service>
struct FirstArgument
{
    const Need& User;

    template <class T>
        requires(!std::is_same_v<const T, const Service> && !ServiceStruct<T>)
    operator T&() const
    {
        return Argument{User};
    }

    template <ServiceStruct T>
    operator T() const
    {
        return Argument{User};
    }
};

// Ends the search of `FillStruct` and `Construct` if no number of arguments fits.
inline constexpr int MaxParameters = 40;

// Adds arguments until there is one for each member of the struct, since a reference cannot be left out.
template <ServiceStruct T, class... Given>
T FillStruct(const Argument& argument, const Given&... given)
{
    if constexpr (requires { T{given...}; })
    {
        return T{given...};
    }
    else
    {
        static_assert(sizeof...(Given) < MaxParameters, "The struct may hold references and copyable values only");
        return FillStruct<T>(argument, given..., argument);
    }
}

// Adds arguments to the given ones until a constructor takes them.
template <class T, class... Given>
T* Construct(const Need& need, Given&&... given)
{
    static_assert(!std::is_abstract_v<T>, "The service lacks a function of one of its interfaces");
    // In braces the arguments are resolved from left to right.
    if constexpr (requires { T{static_cast<Given&&>(given)...}; })
    {
        return new T{static_cast<Given&&>(given)...};
    }
    else if constexpr (sizeof...(Given) == 0)
    {
        return Construct<T>(need, FirstArgument<T>{need});
    }
    else
    {
        static_assert(sizeof...(Given) < MaxParameters,
                      "The service needs one public constructor that takes references or copyable values");
        return Construct<T>(need, static_cast<Given&&>(given)..., Argument{need});
    }
}
}
}
