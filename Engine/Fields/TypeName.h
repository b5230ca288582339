#pragma once

#include <string_view>

namespace Corvalenta
{
// The compiler's text for this template. The name of T is taken out of it only where somebody needs it.
template <class T>
constexpr const char* DescribeType()
{
    return __PRETTY_FUNCTION__;
}

// "Corvalenta::Block"
std::string_view QualifiedName(const char* description);
// "Block"
std::string_view ShortName(const char* description);
}
