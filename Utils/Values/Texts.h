#pragma once

#include <string>
#include <string_view>

// These functions handle ASCII only, so their results do not depend on the locale.
namespace Corvalenta::Utils
{
// Returns `text` without white space at both ends.
std::string_view Trim(std::string_view text);
std::string ToLower(std::string_view text);
}
