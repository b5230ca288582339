#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
// What features report: events with parameters, which the factories in AnalyticsParameters.h make, and properties of
// the player. Events, parameters and properties without a name are not sent, and neither are parameters without a
// value.
struct AnalyticsParameter
{
    std::optional<std::string> Name;
    // At most one of these three values is set.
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
