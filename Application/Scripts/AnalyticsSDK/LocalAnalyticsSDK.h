#pragma once

#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ServiceLog;

// Stands in for the outside service: writes every event to a log file that the player can read.
class LocalAnalyticsSDK final : public Service, public IAnalyticsSDK
{
public:
    explicit LocalAnalyticsSDK(ServiceLog& log) : _log(log) {}

    void SetCollectionEnabled(bool isEnabled) override { _isCollecting = isEnabled; }
    Task<std::string> FindMissingDependency(CancellationToken ct) override { co_return ""; }
    void SetReportsUncaughtExceptionsAsFatal(bool isEnabled) override {}
    void LogEvent(std::string name, Json::Object parameters) override;
    void SetUserProperty(std::string name, std::string value) override;

private:
    ServiceLog& _log;
    bool _isCollecting = false;
};
}
