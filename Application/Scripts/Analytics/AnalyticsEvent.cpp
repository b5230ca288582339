/*
 * Writes events, parameters and player properties as readable text, with placeholders for missing
 * names and values.
 */
#include "Application/Scripts/Analytics/AnalyticsEvent.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
std::string AnalyticsParameter::ToString() const
{
    // The first value that is set wins. An empty string counts as set, so the text then ends in
    // "=".
    const std::string value = StringValue   ? *StringValue
                              : LongValue   ? fmt::to_string(*LongValue)
                              : DoubleValue ? fmt::to_string(*DoubleValue)
                                            : "<no-value>";
    return "AnalyticsParameter: " + Name.value_or("<no-name>") + "=" + value;
}

std::string AnalyticsEvent::ToString() const
{
    std::string text = "AnalyticsEvent: " + Name.value_or("<no-name>") + " (";
    for (const AnalyticsParameter& parameter : Parameters)
    {
        // The first parameter is recognized by its address and gets no comma, which gives
        // "(AnalyticsParameter: a=1,AnalyticsParameter: b=2)" for two of them.
        text += (&parameter == Parameters.data() ? "" : ",") + parameter.ToString();
    }
    return text + ")";
}

std::string AnalyticsUserProperty::ToString() const
{
    return "AnalyticsUserProperty: " + Name.value_or("<no-name>") + " = " + Value.value_or("<no-value>");
}
}
