/*
 * Turns the player's answers in the rating flow, and the claim of the reward, into one analytics
 * event each.
 */
#pragma once

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class AppRatingFlowAnalyticsController final : public Service
{
public:
    explicit AppRatingFlowAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void ClaimedReward() { _analytics.SendEvent({"app_rating_flow_claimed_reward"}); }
    void ConsentAccepted() { _analytics.SendEvent({"app_rating_flow_consent_accepted"}); }
    void ConsentDeclined() { _analytics.SendEvent({"app_rating_flow_consent_declined"}); }
    /* Gets the number that the player chose, even where the save state keeps 0 because the store
       could not ask. */
    void StarSelected(int stars)
    {
        _analytics.SendEvent({"app_rating_flow_stars_selected", {AnalyticsParameters::Metrics::Count(stars)}});
    }

private:
    IAnalyticsController& _analytics;
};
}
