/*
 * Sends a fixed series of events, one at a time, with the saved count as the only memory of
 * progress. The public handlers all end in `SendFunnelStep`, which compares the requested step
 * with the table entry at that count. On a match the event's name goes to three services and a
 * command raises the count; otherwise the request is dropped, not kept for later.
 */
#include "Application/Scripts/UserFunnel/UserFunnelAnalyticsController.h"

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Application/Scripts/UserFunnel/UserFunnelSaveState.h"

namespace Corvalenta::Application
{
namespace
{
using Step = UserFunnelAnalyticsController::Step;

struct FunnelEvent
{
    const char* Name;
    Step Step;
};
// The saved count is an index into this table, so moving, inserting or removing an entry changes
// what existing saves point at. Ten entries share one step: at count 4 a completed step sends
// `f_mission_road_step_01`, and at count 5 the next one sends `f_mission_road_step_02`.
constexpr FunnelEvent FunnelEvents[] = {
    {"f_start_game", Step::StartGame},
    {"f_mission_road_first_step_25", Step::MissionRoadFirstStep25},
    {"f_mission_road_first_step_50", Step::MissionRoadFirstStep50},
    {"f_mission_road_first_step_75", Step::MissionRoadFirstStep75},
    {"f_mission_road_step_01", Step::MissionRoadStepComplete},
    {"f_mission_road_step_02", Step::MissionRoadStepComplete},
    {"f_mission_road_step_03", Step::MissionRoadStepComplete},
    {"f_mission_road_step_04", Step::MissionRoadStepComplete},
    {"f_mission_road_step_05", Step::MissionRoadStepComplete},
    {"f_mission_road_step_06", Step::MissionRoadStepComplete},
    {"f_mission_road_step_07", Step::MissionRoadStepComplete},
    {"f_mission_road_step_08", Step::MissionRoadStepComplete},
    {"f_mission_road_step_09", Step::MissionRoadStepComplete},
    {"f_mission_road_step_10", Step::MissionRoadStepComplete},
};

struct IncreaseFunnelStepCommand
{
    void Execute(UserFunnelSaveState& record) const { ++record.FunnelStep; }
};
}

void UserFunnelAnalyticsController::SendFunnelStep(Step step)
{
    const int next = _saveState.GetCurrentState().FunnelSaveState->FunnelStep;
    // The range must be checked before the table is read. After the last of the 14 entries the
    // count is 14, and every further request ends here.
    if (next < 0 || next >= static_cast<int>(std::size(FunnelEvents)) || FunnelEvents[next].Step != step)
    {
        return;
    }
    const char* const name = FunnelEvents[next].Name;
    _attribution.SendFunnelEvent(name);
    _social.SendEvent(name);
    _analytics.SendEvent({name});
    // Comes last, so if a service throws above, the count stays and the same event can be
    // requested again.
    _saveState.ModifyState(IncreaseFunnelStepCommand{});
}
}
