#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
// What features tell analytics: an event with its parameters, made by the factories of AnalyticsParameters.h, or a
// property of the player. What has no name or no value is not sent.
struct AnalyticsParameter
{
    std::optional<std::string> Name;
    // At most one of the three is set.
    std::optional<std::string> StringValue;
    std::optional<std::int64_t> LongValue;
    std::optional<double> DoubleValue;

    std::string ToString() const;
    bool operator==(const AnalyticsParameter&) const = default;
};

struct AnalyticsEvent
{
    std::optional<std::string> Name;
    std::vector<AnalyticsParameter> Parameters = {};

    std::string ToString() const;
    bool operator==(const AnalyticsEvent&) const = default;
};

struct AnalyticsUserProperty
{
    std::optional<std::string> Name;
    std::optional<std::string> Value;

    std::string ToString() const;
    bool operator==(const AnalyticsUserProperty&) const = default;
};
}
