/*
 * Calls the steps of the funnel too early, twice and too often, and expects one clean sequence of
 * events from it. The same list has to reach all three receivers: analytics and the social
 * recorder, which the funnel gets directly, and the attribution recorder, which it reaches through
 * the events controller.
 */
#include "Application/Scripts/AttributionSDK/AttributionEventsController.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/UserFunnel/UserFunnelAnalyticsController.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Application/Testing/RecordingAttribution.h"
#include "Engine/Engine.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(UserFunnel, ReportsEachStepOnceAndInOrderToEverybody)
{
    Engine engine;
    const auto saveState = MakeOwned<SaveStateController>(engine.GetFiles(), engine.GetPlatform());
    const auto analytics = MakeOwned<AnalyticsReports>();
    const auto attribution = MakeOwned<RecordingAttribution>();
    const auto social = MakeOwned<RecordingAttribution>();
    const auto events = MakeOwned<AttributionEventsController>(*attribution);
    const auto funnel = MakeOwned<UserFunnelAnalyticsController>(*events, *social, *analytics, *saveState);

    // A step whose predecessor is missing is dropped and not made up for later: the start is still
    // the first event.
    funnel->HandleMissionRoadStepCompleted(); // too early
    funnel->HandleStartGame();
    funnel->HandleStartGame();
    funnel->HandleMissionRoadFirstStep50Percent(); // too early
    funnel->HandleMissionRoadFirstStep25Percent();
    funnel->HandleMissionRoadFirstStep50Percent();
    funnel->HandleMissionRoadFirstStep75Percent();
    // The first ten calls give the events 01 to 10, the last two give none.
    for (int step = 0; step < 12; ++step) // more than are reported
    {
        funnel->HandleMissionRoadStepCompleted();
    }

    std::vector<std::string> expected{"f_start_game", "f_mission_road_first_step_25", "f_mission_road_first_step_50",
                                      "f_mission_road_first_step_75"};
    for (int step = 1; step <= 10; ++step)
    {
        // The number is padded to two digits: 1 gives "f_mission_road_step_01" and 10 gives
        // "f_mission_road_step_10".
        expected.push_back(fmt::format("f_mission_road_step_{:02}", step));
    }
    EXPECT_EQ(analytics->Events, expected);
    EXPECT_EQ(attribution->Events, expected);
    EXPECT_EQ(social->Events, expected);
}
}
