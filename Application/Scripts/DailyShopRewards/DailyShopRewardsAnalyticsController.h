/*
 * Declares the analytics for the daily shop offers, which follow a claim from its start, through
 * the advertisements watched for it, to the reward.
 */
#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Engine/Services/Service.h"
#include "Utils/Values/BreadCrumb.h"

#include <string>

namespace Corvalenta::Application
{
class IAnalyticsController;
class ISaveStateController;

// Reports claims of the shop's daily offers. Every event also names the game that is running.
class DailyShopRewardsAnalyticsController final : public Service
{
public:
    DailyShopRewardsAnalyticsController(IAnalyticsController& analytics, ISaveStateController& saveState)
        : _analytics(analytics), _saveState(saveState)
    {
    }

    // The watchCount must already include the view being reported, so save the view before calling
    // this. The adCost is the number of views that the offer needs.
    void SendOnAdWatched(const std::string& id, const Utils::BreadCrumb& source, int watchCount, int adCost);
    void SendOnStartClaimingReward(const std::string& id, const Utils::BreadCrumb& source);
    void SendRewardClaimed(const std::string& id, const Utils::BreadCrumb& source);

private:
    AnalyticsEvent EventOf(const char* name, const std::string& id, const Utils::BreadCrumb& source) const;

    IAnalyticsController& _analytics;
    ISaveStateController& _saveState;
};
}
