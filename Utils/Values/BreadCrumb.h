#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Corvalenta::Utils
{
// A dot-joined path that tells analytics where an action came from, such as "bottom_bar.game-selection.shop".
class BreadCrumb
{
public:
    BreadCrumb() = default;
    template <std::convertible_to<std::string_view>... Elements>
        requires(sizeof...(Elements) > 0)
    BreadCrumb(const Elements&... elements) : _path(Join({std::string_view(elements)...}))
    {
    }

    const std::string& ToString() const { return _path; }
    // Puts a dot before `element` also when there is no path yet.
    BreadCrumb Append(std::string_view element) const { return {_path, element}; }
    // The end of the path, its most specific part. Lengths are those that analytics count, in UTF-16.
    std::string ToTruncatedString(std::size_t maximum) const;

    friend bool operator==(const BreadCrumb&, const BreadCrumb&) = default;

private:
    static std::string Join(std::initializer_list<std::string_view> elements);

    std::string _path;
};
}
