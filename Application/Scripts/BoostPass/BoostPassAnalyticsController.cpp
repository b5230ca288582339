/*
 * Turns what happens in the boost pass into analytics events and hands them to the analytics
 * controller. The helpers at the top build the parameters, so that a pass, a step or a source is
 * written alike wherever it appears; the send methods choose the event's name and the parameters
 * that go with it. Nothing is remembered between calls, so paired events such as open and close
 * match only as far as the caller sends both with matching values.
 */
#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/BoostPass/IBoostPassStep.h"

#include <cstdint>
#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
using namespace AnalyticsParameters;
using Metrics::Count;

// Index 0 is reported as "Boost Pass 1". The index is widened to 64 bits before 1 is added,
// because the sum would overflow an `int` at its largest value.
AnalyticsParameter Pass(int passIndex)
{
    return Dimensions::Id(fmt::format("Boost Pass {}", std::int64_t{passIndex} + 1));
}

// The step with index 0 is reported as "Step 1", in line with the numbers of the passes.
AnalyticsParameter Rank(const IBoostPassStep& step)
{
    return Dimensions::Rank(fmt::format("Step {}", step.Index() + 1));
}

// A breadcrumb gets longer with each part appended to it, so it is shortened here to what
// analytics accepts as a parameter value.
AnalyticsParameter Source(const Utils::BreadCrumb& source)
{
    return Dimensions::Source(TruncateParameterValue(source));
}

// An upgrade outranks `isPlus`: with `isUpgrade` set the result is "premium_plus_upgrade" whatever
// `isPlus` says. Without it, true gives "premium_plus" and false gives "premium".
AnalyticsParameter PaidTier(bool isPlus, bool isUpgrade = false)
{
    return Dimensions::Type(isUpgrade ? "premium_plus_upgrade" : isPlus ? "premium_plus" : "premium");
}

// Where points came from: the game, if there is one, and the source.
void AddOrigin(AnalyticsEvent& event, const std::optional<GameId>& gameId, const Utils::BreadCrumb& source)
{
    // Without a game the parameter is left out altogether, rather than sent with an empty value.
    if (gameId)
    {
        event.Parameters.push_back(Dimensions::GameId(*gameId));
    }
    event.Parameters.push_back(Source(source));
}
}

void BoostPassAnalyticsController::SendPointsGained(int passIndex, int amount, const std::optional<GameId>& gameId,
                                                    const Crumb& source)
{
    AnalyticsEvent event{"a_bp_points_gained", {Pass(passIndex), Count(amount)}};
    AddOrigin(event, gameId, source);
    _analytics.SendEvent(event);
}

// `completedStep` is the step that the gain has just finished, not the one that follows it. Its
// rank is appended after the origin.
void BoostPassAnalyticsController::SendStepComplete(int passIndex, const std::optional<GameId>& gameId,
                                                    const Crumb& source, const IBoostPassStep& completedStep)
{
    AnalyticsEvent event{"a_bp_step_complete", {Pass(passIndex)}};
    AddOrigin(event, gameId, source);
    event.Parameters.push_back(Rank(completedStep));
    _analytics.SendEvent(event);
}

void BoostPassAnalyticsController::SendPassUIOpen(int passIndex, const GameId& gameId, const Crumb& source,
                                                  const IBoostPassStep& currentStep)
{
    _analytics.SendEvent(
        {"a_bp_ui_open", {Pass(passIndex), Dimensions::GameId(gameId), Source(source), Rank(currentStep)}});
}

// The caller passes the step that is current at closing, so the rank can be higher than in the
// matching open event if the player made progress in between.
void BoostPassAnalyticsController::SendPassUIClose(int passIndex, const GameId& gameId, const Crumb& source,
                                                   const IBoostPassStep& currentStep)
{
    _analytics.SendEvent(
        {"a_bp_ui_close", {Pass(passIndex), Dimensions::GameId(gameId), Source(source), Rank(currentStep)}});
}

// The rank names the step whose reward is claimed, while the count tells how far the player has
// come. Claiming the second step's reward with five steps completed sends "Step 2" and the count
// 5.
void BoostPassAnalyticsController::SendClaimReward(int passIndex, const IBoostPassStep& step, bool isPremium,
                                                   const Crumb& source, int completedStepCount)
{
    // A premium reward is reported with the tier that its step demands, not with the one that the
    // player has bought. Someone with premium plus who claims an ordinary premium reward is
    // reported with "premium".
    const AnalyticsParameter type = isPremium ? PaidTier(step.Config().IsPremiumPlus()) : Dimensions::Type("free");
    _analytics.SendEvent(
        {"a_bp_claim_reward", {Pass(passIndex), Rank(step), type, Source(source), Count(completedStepCount)}});
}

void BoostPassAnalyticsController::SendPurchasePopupOpen(int passIndex, const IBoostPassStep& step, const Crumb& source,
                                                         int completedStepCount)
{
    _analytics.SendEvent(
        {"a_bp_purchase_open", {Pass(passIndex), Rank(step), Source(source), Count(completedStepCount)}});
}

// The result "purchase" only says that the popup closed in favour of buying. Whether the purchase
// went through is the matter of `SendPurchaseSuccess`.
void BoostPassAnalyticsController::SendPurchasePopupClose(int passIndex, const IBoostPassStep& step,
                                                          const Crumb& source, int completedStepCount,
                                                          bool isPurchasing)
{
    _analytics.SendEvent({"a_bp_purchase_close",
                          {Pass(passIndex), Rank(step), Source(source), Count(completedStepCount),
                           Dimensions::Result(isPurchasing ? "purchase" : "close")}});
}

void BoostPassAnalyticsController::SendInfoPopupOpen(int passIndex, const IBoostPassStep& step, const Crumb& source,
                                                     int completedStepCount)
{
    _analytics.SendEvent({"a_bp_info_open", {Pass(passIndex), Rank(step), Source(source), Count(completedStepCount)}});
}

void BoostPassAnalyticsController::SendInfoPopupClose(int passIndex, const IBoostPassStep& step, const Crumb& source,
                                                      int completedStepCount)
{
    _analytics.SendEvent({"a_bp_info_close", {Pass(passIndex), Rank(step), Source(source), Count(completedStepCount)}});
}

void BoostPassAnalyticsController::SendPurchaseStart(int passIndex, bool isPlus, bool isUpgrade, const Crumb& source,
                                                     int completedStepCount)
{
    _analytics.SendEvent({"a_bp_purchase_start",
                          {Pass(passIndex), PaidTier(isPlus, isUpgrade), Source(source), Count(completedStepCount)}});
}

// Takes the same parameters as the start event, so that the two can be compared by tier, source
// and progress.
void BoostPassAnalyticsController::SendPurchaseSuccess(int passIndex, bool isPlus, bool isUpgrade, const Crumb& source,
                                                       int completedStepCount)
{
    _analytics.SendEvent({"a_bp_purchase_success",
                          {Pass(passIndex), PaidTier(isPlus, isUpgrade), Source(source), Count(completedStepCount)}});
}

void BoostPassAnalyticsController::SendNewPassPopupOpen(int passIndex)
{
    _analytics.SendEvent({"a_bp_new_pass_popup_open", {Pass(passIndex)}});
}

void BoostPassAnalyticsController::SendNewPassPopupClose(int passIndex)
{
    _analytics.SendEvent({"a_bp_new_pass_popup_close", {Pass(passIndex)}});
}

// The controller sends this after it has completed the old pass, so the number is that of the new
// one.
void BoostPassAnalyticsController::SendNewPassGenerated(int passIndex)
{
    _analytics.SendEvent({"a_bp_new_pass_generated", {Pass(passIndex)}});
}

void BoostPassAnalyticsController::SendCompletePassConfirmationOpen(int passIndex)
{
    _analytics.SendEvent({"a_bp_complete_confirmation_open", {Pass(passIndex)}});
}

// "confirm" means that the player leaves the finished pass, "cancel" that the player stays in it.
void BoostPassAnalyticsController::SendCompletePassConfirmationClose(int passIndex, bool isLeaving)
{
    _analytics.SendEvent(
        {"a_bp_complete_confirmation_close", {Pass(passIndex), Dimensions::Result(isLeaving ? "confirm" : "cancel")}});
}

// The tutorial overlay is reported by its source alone, without a pass or a step.
void BoostPassAnalyticsController::SendPassTutorialOverlayOpen(const Crumb& source)
{
    _analytics.SendEvent({"a_bp_tutorial_popup_open", {Source(source)}});
}

void BoostPassAnalyticsController::SendPassTutorialOverlayClose(const Crumb& source)
{
    _analytics.SendEvent({"a_bp_tutorial_popup_close", {Source(source)}});
}
}
