/*
 * Turns events on the road into named analytics events with parameters. The public methods choose
 * a name and the parameters that matter for it, and all of them end in Send, which puts the road's
 * id in front and passes the event on. The road's index and completed count are read at the moment
 * of sending, so a caller that changes the record must decide whether to report before or after
 * the change.
 */
#include "Application/Scripts/MissionRoad/MissionRoadAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/MissionRoad/CurrentMissionRoad.h"
#include "Engine/Fields/EnumType.h"

#include <fmt/format.h>
#include <ranges>

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
// Steps are counted from 1 in reports: index 0 becomes "Step 1".
AnalyticsParameter RankOf(const IMissionRoadStep& step)
{
    return Dimensions::Rank(fmt::format("Step {}", step.Index() + 1));
}

// Joins the names in the order of the span, with commas and no spaces. An empty span gives an
// empty text.
AnalyticsParameter TypeOfTiers(std::span<const MissionRoadTier> tiers)
{
    return Dimensions::Type(
        fmt::format("{}", fmt::join(tiers | std::views::transform(EnumName<MissionRoadTier>), ",")));
}

AnalyticsParameter TypeOfTier(MissionRoadTier tier)
{
    // The span points at the local parameter, which is fine because the text is complete before
    // this returns.
    return TypeOfTiers({&tier, 1});
}
}

MissionRoadAnalyticsController::MissionRoadAnalyticsController(IAnalyticsController& analytics,
                                                               CurrentMissionRoad& road)
    : _analytics(analytics), _road(road)
{
}

// The count here is the number of stars, while the events that use CompletedSteps report completed
// steps under the same metric.
void MissionRoadAnalyticsController::SendPointsGained(int amount, const GameId& gameId, const std::string& source)
{
    Send("a_mr_points_gained", {Dimensions::GameId(gameId), Dimensions::Source(source), Metrics::Count(amount)});
}

// The rank comes from the step that is passed in, not from the road's current step, which may
// already be a later one.
void MissionRoadAnalyticsController::SendStepComplete(const GameId& gameId, const std::string& source,
                                                      const IMissionRoadStep& step)
{
    Send("a_mr_step_complete", {Dimensions::GameId(gameId), Dimensions::Source(source), RankOf(step)});
}

// Opening and closing share SendRoadUI, so both events carry the same parameters and can be
// compared.
void MissionRoadAnalyticsController::SendRoadUIOpen(const GameId& gameId, const std::string& source,
                                                    const IMissionRoadStep& currentStep)
{
    SendRoadUI("a_mr_ui_open", gameId, source, currentStep);
}

void MissionRoadAnalyticsController::SendRoadUIClose(const GameId& gameId, const std::string& source,
                                                     const IMissionRoadStep& currentStep)
{
    SendRoadUI("a_mr_ui_close", gameId, source, currentStep);
}

// Combines the step's rank with the completed count. Claiming on step 2 with 5 steps complete
// sends "Step 2" and 5.
void MissionRoadAnalyticsController::SendClaimReward(const IMissionRoadStep& step, MissionRoadTier tier)
{
    Send("a_mr_claim_reward", {RankOf(step), TypeOfTier(tier), CompletedSteps()});
}

void MissionRoadAnalyticsController::SendClaimAll(int pendingRewardsCount)
{
    // Here the attempt is the number of pending rewards, because the count is that of completed steps.
    Send("a_mr_claim_all", {Metrics::Attempt(pendingRewardsCount), CompletedSteps()});
}

void MissionRoadAnalyticsController::SendTierPurchasePopupOpen(const IMissionRoadStep& step, MissionRoadTier tier)
{
    Send("a_mr_purchase_tier_open", {RankOf(step), TypeOfTier(tier), CompletedSteps()});
}

// The result is one of two fixed words, so that leaving the prompt without buying is reported too.
void MissionRoadAnalyticsController::SendTierPurchasePopupClose(const IMissionRoadStep& step, MissionRoadTier tier,
                                                                bool isPurchasingTier)
{
    Send("a_mr_purchase_tier_close", {RankOf(step), TypeOfTier(tier),
                                      Dimensions::Result(isPurchasingTier ? "purchase" : "discard"), CompletedSteps()});
}

// Start and success take the same parameters, and `source` tells which button led to the purchase.
void MissionRoadAnalyticsController::SendTierPurchaseStart(MissionRoadTier tier, const std::string& source)
{
    Send("a_mr_purchase_tier_start", {TypeOfTier(tier), Dimensions::Source(source), CompletedSteps()});
}

void MissionRoadAnalyticsController::SendTierPurchaseSuccess(MissionRoadTier tier, const std::string& source)
{
    Send("a_mr_purchase_tier_success", {TypeOfTier(tier), Dimensions::Source(source), CompletedSteps()});
}

// The locked tiers go into one event as a joined list, not into one event for each tier.
void MissionRoadAnalyticsController::SendCompleteRoadConfirmationOpen(std::span<const MissionRoadTier> lockedTiers)
{
    Send("a_mr_complete_confirmation_open", {TypeOfTiers(lockedTiers)});
}

// The tiers come from the caller again, which should pass the list it opened with so that the two
// events match.
void MissionRoadAnalyticsController::SendCompleteRoadConfirmationClose(std::span<const MissionRoadTier> lockedTiers,
                                                                       bool isLeaving)
{
    Send("a_mr_complete_confirmation_close",
         {TypeOfTiers(lockedTiers), Dimensions::Result(isLeaving ? "leave" : "stay")});
}

// Carries nothing but the road's id. Whether that is the old or the new road depends on whether
// the record has advanced before the call.
void MissionRoadAnalyticsController::SendNewRoadGenerated()
{
    Send("a_mr_new_road", {});
}

void MissionRoadAnalyticsController::SendNewRoadPopupOpen()
{
    Send("a_mr_new_road_popup_open", {});
}

void MissionRoadAnalyticsController::SendNewRoadPopupClose()
{
    Send("a_mr_new_road_popup_close", {});
}

// Progress is that of the given step when the event is sent, so the values at opening and closing
// can differ.
void MissionRoadAnalyticsController::SendRoadUI(const char* name, const GameId& gameId, const std::string& source,
                                                const IMissionRoadStep& step)
{
    Send(name, {Dimensions::GameId(gameId), Dimensions::Source(source), RankOf(step),
                Metrics::Progress(step.Progress().Get())});
}

// The list is taken by value, so the id can be inserted without touching the caller's data. Index
// 0 gives "Mission Road 1".
void MissionRoadAnalyticsController::Send(const char* name, std::vector<AnalyticsParameter> parameters)
{
    // In 64 bits, because the index that a damaged file gives may be the largest `int`.
    parameters.insert(parameters.begin(),
                      Dimensions::Id(fmt::format("Mission Road {}", std::int64_t{_road.Index()} + 1)));
    _analytics.SendEvent({name, std::move(parameters)});
}

// Uses the road's count, which is capped at the number of steps: a record of 12 on a road of 10
// reports 10.
AnalyticsParameter MissionRoadAnalyticsController::CompletedSteps() const
{
    return Metrics::Count(_road.CompletedStepCount().Get());
}
}
