#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <ranges>
#include <utility>
#include <vector>

namespace Corvalenta::Utils
{
namespace Detail
{
template <class T>
auto AsOption(T&& element)
{
    using Value = std::remove_cvref_t<T>;
    if constexpr (requires { element == nullptr; })
    {
        if constexpr (std::copyable<Value>)
        {
            return Value(element);
        }
        else
        {
            return element.get();
        }
    }
    else if constexpr (std::is_lvalue_reference_v<T>)
    {
        return &element;
    }
    else
    {
        return std::optional<Value>(std::move(element));
    }
}
}

// The first element for which `matches` holds, as something to test and use like any option:
// - an element of a container is pointed at, so that it can be changed in place;
// - an element of a temporary or a computed sequence comes in a std::optional;
// - an element that is itself a pointer or a Ref is returned as such: a null that matches ends the search.
template <std::ranges::input_range Range, class Predicate>
auto FirstAsOption(Range&& range, Predicate matches)
{
    using Element = std::conditional_t<std::ranges::borrowed_range<Range>, std::ranges::range_reference_t<Range>,
                                       std::ranges::range_value_t<Range>>;
    using Option = decltype(Detail::AsOption(std::declval<Element>()));
    for (auto&& element : range)
    {
        if (std::invoke(matches, element))
        {
            return Detail::AsOption(static_cast<Element>(std::forward<decltype(element)>(element)));
        }
    }
    return Option{};
}

template <std::ranges::input_range Range>
auto FirstAsOption(Range&& range)
{
    return FirstAsOption(std::forward<Range>(range), [](const auto&) { return true; });
}

// Like `FirstAsOption`, from the end.
template <std::ranges::bidirectional_range Range, class... Predicate>
auto LastAsOption(Range&& range, Predicate... matches)
{
    return FirstAsOption(std::views::reverse(std::forward<Range>(range)), std::move(matches)...);
}

// The values of those options that have one, in their order.
template <std::ranges::input_range Range>
auto ExtractValues(Range&& options)
{
    std::vector<typename std::ranges::range_value_t<Range>::value_type> values;
    for (auto&& option : options)
    {
        if (option)
        {
            values.push_back(*std::forward<decltype(option)>(option));
        }
    }
    return values;
}
}
