/*
 * Stands in for the analytics service and turns collection, event and property calls into texts,
 * in the order in which they come, so that tests can compare whole lists. Two fields decide how
 * the search for a missing dependency ends.
 */
#pragma once

#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDK.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta::Application
{
class RecordingAnalyticsSDK final : public Service, public IAnalyticsSDK
{
public:
    void SetCollectionEnabled(bool isEnabled) override { Calls.push_back(isEnabled ? "collect" : "do not collect"); }
    Task<std::string> FindMissingDependency(CancellationToken ct) override
    {
        co_return IsBroken ? throw std::runtime_error("broken") : MissingDependency;
    }
    /* Leaves no entry in Calls, so lists of expected calls do not mention it. */
    void SetReportsUncaughtExceptionsAsFatal(bool isEnabled) override {}
    void LogEvent(std::string name, Json::Object parameters) override
    {
        Calls.push_back(name + " " + Json(std::move(parameters)).ToText());
    }
    void SetUserProperty(std::string name, std::string value) override { Calls.push_back(name + "=" + value); }

    std::string MissingDependency;
    bool IsBroken = false;
    std::vector<std::string> Calls;
};
}
