#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"

#include <optional>

namespace Corvalenta::Application
{
class IAnalyticsController;

class DailyLoginRewardsAnalyticsController final : public Service
{
public:
    explicit DailyLoginRewardsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    // Reports a claimed reward. Both counts start at 1 and include this claim.
    void SendClaimReward(int dayInSequence, int totalClaimCount, std::optional<TimeSpan> timeSinceLastClaim);

private:
    IAnalyticsController& _analytics;
};
}
