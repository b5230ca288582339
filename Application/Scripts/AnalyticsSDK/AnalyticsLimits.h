#pragma once

#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/TextLimit.h"

// The longest texts that the analytics service accepts, in UTF-16 code units. Longer ones are cut when they are sent,
// and a warning is logged. Callers whose texts may be longer cut them first, with `TruncateParameterValue`.
namespace Corvalenta::Application
{
namespace AnalyticsLimits
{
inline constexpr std::size_t EventName = 40;
inline constexpr std::size_t ParameterName = 40;
inline constexpr std::size_t ParameterValue = 100;
inline constexpr std::size_t UserPropertyName = 24;
inline constexpr std::size_t UserPropertyValue = 36;
}

inline std::string TruncateParameterValue(std::string_view value)
{
    return std::string(Utils::LimitText(value, AnalyticsLimits::ParameterValue));
}
// Keeps the end of the path, which says most about where something happened.
inline std::string TruncateParameterValue(const Utils::BreadCrumb& value)
{
    return value.ToTruncatedString(AnalyticsLimits::ParameterValue);
}
}
