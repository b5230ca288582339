/*
 * Checks a search that asks two sources, attribution and a social network, for a link within a
 * time limit. Each row of the table sets what the two answer and when; the test then runs frames
 * until the search ends and compares its duration, its two analytics events and whether a link was
 * kept. When both sources know a link, the one from attribution wins.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkController.h"

#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsController.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Application/Testing/RecordingAttribution.h"
#include "Engine/Engine.h"
#include "Engine/Platform/RecordingPlatform.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
TEST(DeferredDeepLink, IsAskedForOnceAndNoLongerThanTheTimeOut)
{
    // tooLong lies beyond the time-out and also beyond the 5 seconds at which the loop below gives
    // up, so such a source never answers within a case.
    constexpr double timeOut = 2, tooLong = 9; // seconds
    const DeferredDeepLink link{.Link = "quellmoor://games/a"};
    const DeferredDeepLink other{.Link = "quellmoor://games/b"};
    const DeferredDeepLink error{.Error = "not initialized"};
    const struct
    {
        const char* Name;
        bool HasNetwork;
        double AttributionSeconds;
        DeferredDeepLink Attribution;
        double SocialSeconds;
        DeferredDeepLink Social;
        const char* Event;
        double Seconds; // until both have answered or the time is out
    } cases[] = {
        {"only attribution answers", true, 0.5, link, tooLong, other,
         "deeplink_evaluation_success url=quellmoor://games/a source=AppsFlyer", timeOut},
        {"both know one", true, 0.1, link, 0.1, other,
         "deeplink_evaluation_success url=quellmoor://games/a source=AppsFlyer", 0.1},
        {"social network", true, tooLong, link, 0.1, other,
         "deeplink_evaluation_success url=quellmoor://games/b source=Facebook", timeOut},
        {"no consent", true, tooLong, link, 0, error, "deeplink_evaluation_fail error=timeout source=AppsFlyer",
         timeOut},
        {"neither knows anything", true, 0, {}, 0, {}, "deeplink_evaluation_fail error=no result source=none", 0},
        {"no network", false, 0, link, 0, other, "deeplink_evaluation_fail error=no connection source=none", 0},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // A new engine for each case starts the clock at zero, so Now() is the length of the
        // search. It is declared first and therefore destroyed last, after the objects that are
        // built on it.
        Engine engine;
        RecordingPlatform platform;
        platform.IsReachable = c.HasNetwork;
        const auto saveState = MakeOwned<SaveStateController>(engine.GetFiles(), platform);
        const auto analytics = MakeOwned<AnalyticsReports>();
        const auto applicationAnalytics = MakeOwned<ApplicationAnalyticsController>(*analytics);
        const auto attribution = MakeOwned<RecordingAttribution>();
        attribution->SecondsToAnswer = c.AttributionSeconds;
        attribution->Answer = c.Attribution;
        const auto social = MakeOwned<RecordingAttribution>();
        social->SecondsToAnswer = c.SocialSeconds;
        social->Answer = c.Social;
        // Both sources have the same type here, so swapping them would still compile: the social
        // network comes before attribution.
        const auto controller =
            MakeOwned<DeferredDeepLinkController>(*saveState, *applicationAnalytics, *social, *attribution, platform);

        const Task<> search = controller->TryFetchDeferredDeepLink(TimeSpan::FromSeconds(timeOut), {});
        while (!search.IsDone() && engine.GetClock().Now() < 5)
        {
            engine.RunFrame();
        }
        EXPECT_NEAR(engine.GetClock().Now(), c.Seconds, 0.05);
        EXPECT_THAT(analytics->Events, testing::ElementsAre("deeplink_evaluation_start", c.Event));
        EXPECT_EQ(controller->GetFetchedDeepLink().has_value(), std::string_view(c.Event).contains("success"));
        // A second call has to be done at once, without a frame being run, and must add no event,
        // so the count stays at 2.
        EXPECT_TRUE(controller->TryFetchDeferredDeepLink(TimeSpan::FromSeconds(timeOut), {}).IsDone());
        EXPECT_EQ(analytics->Events.size(), 2u);
    }
}
}
