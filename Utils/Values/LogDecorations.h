#pragma once

#include "Engine/Math/Color.h"

#include <string_view>

// Mark parts of a log line as bold, colored and so on. Our log is plain text, so these functions return `text`
// unchanged.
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
