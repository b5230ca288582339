/*
 * Checks what the remote setup reports to analytics for each kind of server answer, and that a
 * slow server cannot hold it up beyond its limit. One class plays both the configuration server
 * and the fetch of the deep link, with a delay and an answer set for each case. The test runs
 * frames itself until the setup is done, then compares the clock and the recorded events.
 */
#include "Application/Scripts/Startup/RemoteSetup.h"

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsController.h"
#include "Application/Scripts/DeferredDeepLink/IDeferredDeepLinkController.h"
#include "Application/Scripts/Startup/ApplicationConfigs.h"
#include "Engine/Engine.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Tasks/Flows.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
class RecordingAnalytics final : public IAnalyticsController
{
public:
    // Kept as text, so a case can compare an event's name and parameters as one string.
    void SendEvent(const AnalyticsEvent& event) override { Events.push_back(event.ToString()); }
    void SetUserProperty(const AnalyticsUserProperty& property) override {}

    std::vector<std::string> Events;
};

// Both roles are in one object, which is why the test passes it to RemoteSetup twice.
class SlowServer final : public Service, public IRemoteConfigController, public IDeferredDeepLinkController
{
public:
    Task<> SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct) override { return {}; }
    Task<RemoteConfigSetupStatus> SetupRemoteConfigs(RemoteConfigDefaults defaults, CancellationToken ct) override
    {
        // The answer is read after the delay, so the test has to run frames before the setup can
        // see it.
        co_await Delay(Seconds);
        co_return Answer;
    }
    std::vector<std::string> GetAllKeys() const override { return {}; }
    std::optional<std::string> GetStringValue(std::string_view, bool) const override { return {}; }
    std::optional<double> GetDoubleValue(std::string_view, bool) const override { return {}; }
    std::optional<bool> GetBooleanValue(std::string_view, bool) const override { return {}; }

    // This does not end by itself, and the time limit it receives goes unused. A run that finishes
    // shows that the setup does not hang on this fetch.
    Task<> TryFetchDeferredDeepLink(TimeSpan timeOut, CancellationToken ct) override { co_await Forever(); }
    std::optional<std::string> GetFetchedDeepLink() const override { return {}; }

    double Seconds = 0;
    // As it is made, it names neither a success, nor a pending setup, nor an exception. That is
    // the case reported as unknown.
    RemoteConfigSetupStatus Answer;
};
}

TEST(RemoteSetup, ReportsWhatTheServerSaidAndWaitsForItOnlySoLong)
{
    // With the default configuration, the setup waits for two seconds.
    const struct
    {
        const char* Name;
        double Seconds;
        RemoteConfigSetupStatus Answer;
        const char* Report;
    } cases[] = {
        {"success", 1.9, {.Success = true}, "remote_config_setup_success ()"},
        {"pending", 0.1, {.Pending = true}, "remote_config_setup_failed (AnalyticsParameter: id=pending)"},
        {"no answer in time", 2.1, {.Success = true}, "remote_config_setup_failed (AnalyticsParameter: id=timeout)"},
        {"error",
         0.1,
         {.Exception = "no route"},
         "remote_config_setup_failed (AnalyticsParameter: id=exception,AnalyticsParameter: error=no route)"},
        {"nothing", 0.1, {}, "remote_config_setup_failed (AnalyticsParameter: id=unknown)"},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Engine engine;
        RecordingAnalytics analytics;
        RecordingPlatform platform;
        const auto server = MakeOwned<SlowServer>();
        server->Seconds = c.Seconds;
        server->Answer = c.Answer;
        const auto applicationAnalytics = MakeOwned<ApplicationAnalyticsController>(analytics);
        const auto setup = MakeOwned<RemoteSetup>(*server, *applicationAnalytics, *server, platform);

        // The task is kept because the loop waits for its end. If the setup hangs, the bound of 5
        // ends the loop, and the check of the clock below fails instead of the test running on
        // forever.
        const Task<> run = setup->Run(ApplicationConfigs(), {});
        while (!run.IsDone() && engine.GetClock().Now() < 5)
        {
            engine.RunFrame();
        }
        EXPECT_LT(engine.GetClock().Now(), 2.1);
        // The whole list is compared, so a second outcome or any other event would fail the case.
        EXPECT_EQ(analytics.Events, (std::vector<std::string>{"AnalyticsEvent: remote_config_setup_start ()",
                                                              "AnalyticsEvent: " + std::string(c.Report)}));
    }
}
}
