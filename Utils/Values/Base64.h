#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::Utils
{
// The standard alphabet with "+", "/" and "=" padding, without line breaks.
std::string ToBase64(std::span<const std::uint8_t> bytes);
// Empty if `text` is not valid Base64 of that form.
std::optional<std::vector<std::uint8_t>> FromBase64(std::string_view text);
}
