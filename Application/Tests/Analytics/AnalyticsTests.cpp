/*
 * Runs the real analytics services over a temporary folder and compares the log of outgoing
 * messages with what the player allowed. One pass never has consent; the other starts with it and
 * loses it before the last event. Direct reports of the SDK and events of the analytics controller
 * end up in the same file, so one comparison covers both.
 */
#include "Application/Scripts/Analytics/AnalyticsInstaller.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKInstaller.h"
#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/OutsideServices/ServiceLog.h"
#include "Application/Testing/FixedConsent.h"
#include "Engine/Engine.h"
#include "Engine/Services/Container.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(Analytics, NothingLeavesTheGameWithoutConsent)
{
    for (const bool hasConsentAtStart : {false, true})
    {
        SCOPED_TRACE(hasConsentAtStart);
        const TemporaryFolder folder;
        // No frame runs in this test, so the clock stays at noon and all lines carry the same
        // time.
        Engine engine{{.Clock = {.Start = DateTime(2024, 2, 29, 12)}}};
        Files files{folder.Path()};
        const ContainerPtr services = Container::Create();
        services->BindInstance(files);
        services->BindInstance(engine.GetClock());
        services->Bind<FixedConsent, IUserConsentController>();
        services->Install<AnalyticsInstaller>();
        services->Install<AnalyticsSDKInstaller>();
        services->Build();

        // The same object that the services ask, so changes to it take effect while they run.
        auto& consent = services->Resolve<FixedConsent>();
        consent.Analytics = hasConsentAtStart;
        services->Resolve<IAnalyticsSDKController>().Setup({}).Forget();
        // That the remote values cannot be read is reported straight to the SDK, and needs the consent too.
        files.Write("remote_config.json", "no JSON");
        services->Resolve<IRemoteConfigController>().SetupRemoteConfigs({}, {}).Forget();

        auto& analytics = services->Resolve<IAnalyticsController>();
        analytics.SendEvent({"start_game", {AnalyticsParameters::Metrics::Count(1)}});
        analytics.SetUserProperty({UserProperties::Sounds, "true"});
        // Consent has to be checked for each event and not just at setup: the event below is in
        // neither expected log.
        consent.Analytics = false;
        analytics.SendEvent({"after the player has revoked"});

        // Without consent there may be no file at all, which counts as empty.
        EXPECT_EQ(files.Read(ServiceLog::FileName).value_or(""),
                  hasConsentAtStart
                      ? "2024-02-29T12:00:00Z Analytics: remote_config_setup_failure {\"error\":\"Invalid\"}\n"
                        "2024-02-29T12:00:00Z Analytics: start_game {\"count\":1}\n"
                        "2024-02-29T12:00:00Z Analytics: user property {\"sounds\":\"true\"}\n"
                      : "");
    }
}
}
