/*
 * Builds and sends the analytics event for a claimed daily reward.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void DailyLoginRewardsAnalyticsController::SendClaimReward(int dayInSequence, int totalClaimCount,
                                                           std::optional<TimeSpan> timeSinceLastClaim)
{
    AnalyticsEvent event{"daily_login_reward_claim"};
    // A first claim has no earlier one to measure from, so the parameter is left out instead of
    // being sent as zero.
    if (timeSinceLastClaim)
    {
        event.Parameters.push_back(Metrics::Duration(*timeSinceLastClaim));
    }
    // The third day of a sequence is sent as the text "Day 3".
    event.Parameters.push_back(Dimensions::Rank(fmt::format("Day {}", dayInSequence)));
    event.Parameters.push_back(Metrics::Count(totalClaimCount));
    _analytics.SendEvent(event);
}
}
