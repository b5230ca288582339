/*
 * Lets a function take any callable without being a template itself, by keeping the callable's
 * address and a plain function that knows its type.
 */
#pragma once

#include <type_traits>
#include <utility>

namespace Corvalenta
{
template <class Signature>
class FunctionRef;

// A function handed down for the length of a call: neither copied nor kept.
template <class Result, class... Arguments>
class FunctionRef<Result(Arguments...)>
{
public:
    // Without this condition, copying a non-const FunctionRef would wrap the original and point to
    // it.
    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, FunctionRef>)
    FunctionRef(F&& function)
        : _function(const_cast<void*>(static_cast<const void*>(&function))),
          _call([](void* f, Arguments... arguments) -> Result
                { return (*static_cast<std::remove_reference_t<F>*>(f))(std::forward<Arguments>(arguments)...); })
    {
    }

    Result operator()(Arguments... arguments) const { return _call(_function, std::forward<Arguments>(arguments)...); }

private:
    // Not owned: the callable must outlive each call.
    void* _function;
    Result (*_call)(void*, Arguments...);
};
}
