#pragma once

#include "Engine/Json/Json.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The outside service that collects events and crash reports. While collection is off it drops what it is sent.
class IAnalyticsSDK
{
public:
    virtual void SetCollectionEnabled(bool isEnabled) = 0;
    // Empty if the service can be used on this device, otherwise the name of what is missing.
    virtual Task<std::string> FindMissingDependency(CancellationToken ct) = 0;

    virtual void SetReportsUncaughtExceptionsAsFatal(bool isEnabled) = 0;
    // The values of `parameters` are texts or numbers.
    virtual void LogEvent(std::string name, Json::Object parameters) = 0;
    virtual void SetUserProperty(std::string name, std::string value) = 0;

protected:
    ~IAnalyticsSDK() = default;
};
}
