#pragma once

#include <string>
#include <string_view>

// These know ASCII only, and so mean the same in every locale.
namespace Corvalenta::Utils
{
// Without the white space at both ends.
std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);
}
