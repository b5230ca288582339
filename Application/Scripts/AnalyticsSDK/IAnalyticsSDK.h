#pragma once

#include "Engine/Json/Json.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
// The outside service that collects events and reports of crashes. It answers every call, and drops what it is sent
// while collection is off.
class IAnalyticsSDK
{
public:
    virtual void SetCollectionEnabled(bool isEnabled) = 0;
    // Empty if the service can be used, else what is missing.
    virtual Task<std::string> FindMissingDependency(CancellationToken ct) = 0;

    virtual void SetReportsUncaughtExceptionsAsFatal(bool isEnabled) = 0;
    // Parameters are texts and numbers.
    virtual void LogEvent(std::string name, Json::Object parameters) = 0;
    virtual void SetUserProperty(std::string name, std::string value) = 0;

protected:
    ~IAnalyticsSDK() = default;
};
}
