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
    // Puts a dot before `element` even if the path is empty.
    BreadCrumb Append(std::string_view element) const { return {_path, element}; }
    // At most the last `maximum` characters of the path, since its end is the most specific part. Counted in UTF-16
    // units, as analytics do.
    std::string ToTruncatedString(std::size_t maximum) const;

    friend bool operator==(const BreadCrumb&, const BreadCrumb&) = default;

private:
    static std::string Join(std::initializer_list<std::string_view> elements);

    std::string _path;
};
}
