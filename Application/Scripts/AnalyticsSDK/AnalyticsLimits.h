#pragma once

#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/TextLimit.h"

// What analytics accept, in UTF-16. Longer texts are cut when they are sent, with a warning: whoever expects them cuts
// them before.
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
// Keeps the end, which says most.
inline std::string TruncateParameterValue(const Utils::BreadCrumb& value)
{
    return value.ToTruncatedString(AnalyticsLimits::ParameterValue);
}
}
