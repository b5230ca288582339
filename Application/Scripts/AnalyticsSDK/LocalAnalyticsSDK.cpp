/*
 * Writes each event and user property as JSON text to the log under "Analytics", and drops them
 * until SetCollectionEnabled(true) is called, because collecting is off at first.
 */
#include "Application/Scripts/AnalyticsSDK/LocalAnalyticsSDK.h"

#include "Application/Scripts/OutsideServices/ServiceLog.h"

namespace Corvalenta::Application
{
void LocalAnalyticsSDK::LogEvent(std::string name, Json::Object parameters)
{
    if (_isCollecting)
    {
        _log.Write("Analytics", name + " " + Json(std::move(parameters)).ToText());
    }
}

void LocalAnalyticsSDK::SetUserProperty(std::string name, std::string value)
{
    if (_isCollecting)
    {
        _log.Write("Analytics", "user property " + Json(Json::Object{{std::move(name), std::move(value)}}).ToText());
    }
}
}
