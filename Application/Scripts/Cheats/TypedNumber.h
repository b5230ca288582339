#pragma once

#include "Utils/Values/Texts.h"

#include <charconv>
#include <optional>
#include <string_view>

namespace Corvalenta::Application
{
// Reads a number that a developer has typed. Empty if the text is anything else than one number of this type.
template <class Number = int>
std::optional<Number> TypedNumber(std::string_view text)
{
    text = Utils::Trim(text);
    Number number = 0;
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc{} && stop == end ? std::optional{number} : std::nullopt;
}
}
