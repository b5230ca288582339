/*
 * Turns moments in a mission's life into analytics events and hands them to the analytics
 * controller. The senders build their events through `EventOf`, which lays down the common
 * parameters in a fixed order: mission id, optional cause, rank and, if the mission belongs to a
 * game, the id of that game. The cause is the breadcrumb for a roll or a claim and the price for a
 * discard; a completion has none.
 */
#include "Application/Scripts/MissionSystem/MissionSystemAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Engine/Fields/EnumType.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
// `cause` stands between the mission's id and its rank.
AnalyticsEvent EventOf(const char* name, const IMissionState& mission, std::optional<AnalyticsParameter> cause = {})
{
    AnalyticsEvent event{name, {Dimensions::Id(mission.ConfigId().ToString())}};
    if (cause)
    {
        event.Parameters.push_back(std::move(*cause));
    }
    event.Parameters.push_back(Dimensions::Rank(std::string{EnumName(mission.Difficulty())}));
    if (mission.Game())
    {
        event.Parameters.push_back(Dimensions::GameId(*mission.Game()));
    }
    return event;
}
}

void MissionSystemAnalyticsController::SendMissionRolled(const IMissionState& mission, const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(EventOf("a_ms_mission_rolled", mission, Dimensions::Source(TruncateParameterValue(source))));
}

void MissionSystemAnalyticsController::SendMissionCompleted(const IMissionState& mission)
{
    _analytics.SendEvent(EventOf("a_ms_mission_completed", mission));
}

void MissionSystemAnalyticsController::SendMissionRewardClaimed(const IMissionState& mission,
                                                                const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(EventOf("a_ms_reward_claimed", mission, Dimensions::Source(TruncateParameterValue(source))));
}

void MissionSystemAnalyticsController::SendMissionDiscarded(const IMissionState& mission, RerollPrice priceType)
{
    AnalyticsEvent event =
        EventOf("a_ms_mission_discarded", mission, Dimensions::Type(std::string{EnumName(priceType)}));
    // Added after `EventOf` has returned, so the progress comes last, behind the game's id if
    // there is one. It is read from the mission at this moment, so the call belongs before the
    // mission is replaced.
    event.Parameters.push_back(Metrics::Progress(mission.Progress()));
    _analytics.SendEvent(event);
}
}
