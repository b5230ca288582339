#pragma once

#include "Engine/Math/Color.h"

#include <string_view>

// How parts of a log line look where a log can show it. This one shows plain text, and so they change nothing.
namespace Corvalenta::Utils
{
inline std::string_view DecorateDebugLogBold(std::string_view text)
{
    return text;
}
inline std::string_view DecorateDebugLogItalic(std::string_view text)
{
    return text;
}
inline std::string_view DecorateDebugLogColor(std::string_view text, Color /*color*/)
{
    return text;
}
inline std::string_view DecorateDebugLogSize(std::string_view text, int /*size*/)
{
    return text;
}
}
