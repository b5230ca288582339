/*
 * Builds and sends the events for claims of the daily shop offers. One private helper makes the
 * part that the events share, and each public method gives it a name. The event for a watched
 * advertisement adds two numbers before it is sent.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void DailyShopRewardsAnalyticsController::SendOnAdWatched(const std::string& id, const Utils::BreadCrumb& source,
                                                          int watchCount, int adCost)
{
    AnalyticsEvent event = EventOf("daily_shop_reward_ad_watched", id, source);
    // Both numbers count advertisements, also the one sent as a currency cost: the second view for
    // an offer that needs three gives 2 and 3.
    event.Parameters.push_back(Metrics::Count(watchCount));
    event.Parameters.push_back(Metrics::CurrencyCost(adCost));
    _analytics.SendEvent(event);
}

void DailyShopRewardsAnalyticsController::SendOnStartClaimingReward(const std::string& id,
                                                                    const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(EventOf("daily_shop_reward_start_claiming", id, source));
}

void DailyShopRewardsAnalyticsController::SendRewardClaimed(const std::string& id, const Utils::BreadCrumb& source)
{
    _analytics.SendEvent(EventOf("daily_shop_reward_reward_claimed", id, source));
}

AnalyticsEvent DailyShopRewardsAnalyticsController::EventOf(const char* name, const std::string& id,
                                                            const Utils::BreadCrumb& source) const
{
    // With no current game, a default id is sent, so that the event keeps the same set of
    // parameters.
    const GameId game = _saveState.GetCurrentState().GetCurrentGame().value_or(GameId{});
    // A source grows with each step appended to it, so it is cut to the length allowed for a
    // parameter value.
    return {name, {Dimensions::Id(id), Dimensions::GameId(game), Dimensions::Source(TruncateParameterValue(source))}};
}
}
