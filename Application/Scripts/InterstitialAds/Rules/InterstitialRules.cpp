/*
 * Implements the conditions under which an advertisement may interrupt the game. `ProcessRules`
 * asks each rule of a set, and a single refusal decides the result. Two base classes take over the
 * lookup of data: one finds the record of the running game, the other reads the time of an event
 * common to all games, and both answer `NotProcessed` when there is nothing to read. A conditional
 * rule holds two further sets and passes one of them back to `ProcessRules`, so rules can be
 * nested.
 */
#include "Application/Scripts/InterstitialAds/Rules/InterstitialRules.h"

#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Fields/Fields.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
// Gives a definite answer. Rules that can lack data must return `NotProcessed` themselves before
// they come here.
RuleResponse AllowIf(bool isAllowed)
{
    return isAllowed ? RuleResponse::Allow : RuleResponse::NotAllowed;
}

std::string Describe(const char* name, float seconds)
{
    return fmt::format("{}: {}", name, Utils::ToShortenedTimerString(TimeSpan::FromSeconds(seconds)));
}

// Puts one rule on each line, with no line break at the end. An empty set gives an empty text.
std::string Describe(const InterstitialRules& rules)
{
    std::string text;
    for (const auto& rule : rules)
    {
        text += (text.empty() ? "" : "\n") + rule->ToString();
    }
    return text;
}

// If the device's clock was set back, the interval is negative, and the answer is false until the clock has caught up.
bool HasPassed(DateTime now, DateTime since, float seconds)
{
    // The limit itself counts as passed: with 60 seconds, the answer is false after 59 and true
    // after 60.
    return now - since >= TimeSpan::FromSeconds(seconds);
}

// Null in two cases: no game is running, or the running game has no record yet. Callers needn't
// tell them apart.
const GameSpecificInterstitialsSaveState* FindCurrentGame(const ApplicationSaveState& state)
{
    const auto game = state.GetCurrentGame();
    return game ? state.InterstitialAds->FindGame(*game) : nullptr;
}
}

RuleResponse ProcessRules(const InterstitialRules& rules, const ApplicationSaveState& state,
                          const ITimeController& time)
{
    // Unlike `none_of`, this asks all rules, even after a refusal. None of the present rules needs that.
    const auto refusals = std::ranges::count_if(rules, [&](const auto& rule)
                                                { return rule->ProcessRule(state, time) == RuleResponse::NotAllowed; });
    // An empty set gives `Allow`, and so does one where each rule answers `NotProcessed`. The
    // result of a whole set is therefore never `NotProcessed`.
    return AllowIf(refusals == 0);
}

RuleResponse GameInterstitialRule::ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const
{
    // The record is looked up once here, so `IsAllowed` in the derived rules can rely on a
    // reference that exists.
    const auto* const game = FindCurrentGame(state);
    return game ? AllowIf(IsAllowed(*game, time)) : RuleResponse::NotProcessed;
}

RuleResponse TimeInterstitialRule::ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const
{
    const Interval interval = GetInterval();
    // `interval.Last` names the member to read, which lets one comparison serve all rules of this
    // base. `Exists()` has to come first, as it keeps the saved state from being read when there
    // is none. The events are kept in UTC, hence `UtcNow`.
    return state.InterstitialAds.Exists()
               ? AllowIf(HasPassed(time.UtcNow(), (*state.InterstitialAds).*interval.Last, interval.Minimum))
               : RuleResponse::NotProcessed;
}

std::string TimeInterstitialRule::ToString() const
{
    const Interval interval = GetInterval();
    return Describe(interval.Name, interval.Minimum);
}

// This rule has no settings, so there are no fields to visit.
void ForbidInterstitialAdsByPurchaseRule::Fields(FieldVisitor& visit) {}
REGISTER(ForbidInterstitialAdsByPurchaseRule)

RuleResponse ForbidInterstitialAdsByPurchaseRule::ProcessRule(const ApplicationSaveState& state,
                                                              const ITimeController& time) const
{
    // The flag applies to all games, and this rule gives a definite answer even when no game is
    // running.
    return AllowIf(!state.InterstitialAds->AreInterstitialsAdsForbiddenByPurchase);
}

FIELDS(GracePeriodRuleBehaviour, _gracePeriodInSeconds)
REGISTER(GracePeriodRuleBehaviour)

bool GracePeriodRuleBehaviour::IsAllowed(const GameSpecificInterstitialsSaveState& game,
                                         const ITimeController& time) const
{
    // Both times are local, because the first start of the day is saved in local time; a UTC time
    // here would shift the interval by the time zone's offset. The comparison is strict, unlike
    // `HasPassed`: with 60 seconds, exactly 60 is still refused.
    return time.LocalNow() - game.FirstStartLocalToday > TimeSpan::FromSeconds(_gracePeriodInSeconds);
}

std::string GracePeriodRuleBehaviour::ToString() const
{
    return Describe("Grace Period Rule", _gracePeriodInSeconds);
}

FIELDS(IntervalFromAppRating, _minimumIntervalFromAppRatingInSeconds)
REGISTER(IntervalFromAppRating)

RuleResponse IntervalFromAppRating::ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const
{
    if (!state.AppRatingFlowSaveState.Exists())
    {
        return RuleResponse::NotProcessed;
    }
    const auto& lastShown = state.AppRatingFlowSaveState->LastShown;
    return AllowIf(lastShown && HasPassed(time.UtcNow(), *lastShown, _minimumIntervalFromAppRatingInSeconds));
}

std::string IntervalFromAppRating::ToString() const
{
    return Describe("Interval From App rating", _minimumIntervalFromAppRatingInSeconds);
}

FIELDS(IntervalFromFocusRegained, _minimumIntervalFromFocusRegainedInSeconds)
REGISTER(IntervalFromFocusRegained)

TimeInterstitialRule::Interval IntervalFromFocusRegained::GetInterval() const
{
    // The values must stay in the order of the members of `Interval`: name, minimum, and the saved
    // time to measure from.
    return {"Interval From Focus regained rule", _minimumIntervalFromFocusRegainedInSeconds,
            &InterstitialAdsSaveState::LastFocusReturned};
}

FIELDS(IntervalFromLastBoostTokenUsed, _minimumIntervalFromLastBoostTokenUsedInSeconds)
REGISTER(IntervalFromLastBoostTokenUsed)

TimeInterstitialRule::Interval IntervalFromLastBoostTokenUsed::GetInterval() const
{
    return {"Interval From Last Boost Token Used Rule", _minimumIntervalFromLastBoostTokenUsedInSeconds,
            &InterstitialAdsSaveState::LastBoostTokenUsedUtc};
}

FIELDS(IntervalFromLastIAP, _minimumIntervalFromLastIAPInSeconds)
REGISTER(IntervalFromLastIAP)

TimeInterstitialRule::Interval IntervalFromLastIAP::GetInterval() const
{
    // With a minimum of 60, a purchase noted at 12:00:00 UTC holds advertisements back until
    // 12:01:00, whichever game is running then.
    return {"Interval From Last IAP Rule", _minimumIntervalFromLastIAPInSeconds, &InterstitialAdsSaveState::LastIAPUtc};
}

FIELDS(IntervalFromLastPremiumCurrencyUsed, _minimumIntervalFromLastPremiumCurrencyUsedInSeconds)
REGISTER(IntervalFromLastPremiumCurrencyUsed)

TimeInterstitialRule::Interval IntervalFromLastPremiumCurrencyUsed::GetInterval() const
{
    return {"Interval From Last Premium Currency Used Rule", _minimumIntervalFromLastPremiumCurrencyUsedInSeconds,
            &InterstitialAdsSaveState::LastPremiumCurrencyUsedUtc};
}

FIELDS(IntervalFromLastInterstitialAd, _minimumIntervalFromLastInterstitialAdInSeconds)
REGISTER(IntervalFromLastInterstitialAd)

bool IntervalFromLastInterstitialAd::IsAllowed(const GameSpecificInterstitialsSaveState& game,
                                               const ITimeController& time) const
{
    // The time comes from the running game's own record, so an advertisement seen in another game
    // doesn't delay one here.
    return HasPassed(time.UtcNow(), game.LastViewedInterstitialAdUtc, _minimumIntervalFromLastInterstitialAdInSeconds);
}

std::string IntervalFromLastInterstitialAd::ToString() const
{
    return Describe("Interval From Last Interstitial Ad Rule", _minimumIntervalFromLastInterstitialAdInSeconds);
}

FIELDS(IntervalFromLastRewardedAd, _minimumIntervalFromLastRewardedAdInSeconds)
REGISTER(IntervalFromLastRewardedAd)

bool IntervalFromLastRewardedAd::IsAllowed(const GameSpecificInterstitialsSaveState& game,
                                           const ITimeController& time) const
{
    // A rewarded advertisement also delays the next interruption, with a minimum of its own,
    // separate from the one after an interstitial.
    return HasPassed(time.UtcNow(), game.LastViewedRewardedAdUtc, _minimumIntervalFromLastRewardedAdInSeconds);
}

std::string IntervalFromLastRewardedAd::ToString() const
{
    return Describe("Interval From Last Rewarded Ad Rule", _minimumIntervalFromLastRewardedAdInSeconds);
}

FIELDS(MaximumDailyInterstitialsRule, _maximumInterstitialAdsDaily)
REGISTER(MaximumDailyInterstitialsRule)

bool MaximumDailyInterstitialsRule::IsAllowed(const GameSpecificInterstitialsSaveState& game,
                                              const ITimeController& time) const
{
    // The views so far are compared, before the next one is counted: with a maximum of 20, the
    // answer is yes at 19 and no at 20. A maximum of 0 refuses from the start. The rule doesn't
    // look at the date, so it relies on the counter being restarted for a new day.
    return game.DailyAdViews < _maximumInterstitialAdsDaily;
}

std::string MaximumDailyInterstitialsRule::ToString() const
{
    return fmt::format("Maximum Daily Interstitials Rule: {} ads", _maximumInterstitialAdsDaily);
}

FIELDS(MaximumDailyRewardedAdsRule, _maximumRewardedAdsDaily)
REGISTER(MaximumDailyRewardedAdsRule)

bool MaximumDailyRewardedAdsRule::IsAllowed(const GameSpecificInterstitialsSaveState& game,
                                            const ITimeController& time) const
{
    // Counts rewarded advertisements, yet it limits interruptions: with a maximum of 20, a player
    // who has watched 20 of them in this game today is no longer interrupted.
    return game.DailyRewardedAdViews < _maximumRewardedAdsDaily;
}

std::string MaximumDailyRewardedAdsRule::ToString() const
{
    return fmt::format("Maximum Daily Rewarded Ads Rule: {} ads", _maximumRewardedAdsDaily);
}

FIELDS(MinimumIntervalFromSessionStartRule, _gracePeriodInSeconds)
REGISTER(MinimumIntervalFromSessionStartRule)

RuleResponse MinimumIntervalFromSessionStartRule::ProcessRule(const ApplicationSaveState& state,
                                                              const ITimeController& time) const
{
    // The start of the session is optional and must be tested before it is read. It belongs to the
    // application's state, so changing the game doesn't restart this interval.
    return state.CurrentSessionStartTime
               ? AllowIf(HasPassed(time.UtcNow(), *state.CurrentSessionStartTime, _gracePeriodInSeconds))
               : RuleResponse::NotProcessed;
}

std::string MinimumIntervalFromSessionStartRule::ToString() const
{
    return Describe("Minimum Interval From Session Start Rule", _gracePeriodInSeconds);
}

FIELDS(MinimumStarsRule, _minimumCompletedSteps, _minimumStars)
REGISTER(MinimumStarsRule)

RuleResponse MinimumStarsRule::ProcessRule(const ApplicationSaveState& state, const ITimeController& time) const
{
    const auto& road = *state.MissionRoadSaveState;
    // Steps weigh more than stars, and stars matter just at the minimum number of steps. With 1
    // step and 10 stars as minimum, 0 steps with 50 stars is refused, 1 step with 9 stars is
    // refused, 1 step with 10 is allowed, and 2 steps with 0 stars is allowed. A completed road is
    // enough whatever the other counters say.
    return AllowIf(road.CompletedRoadsCount > 0 || road.CompletedStepsCount > _minimumCompletedSteps ||
                   (road.CompletedStepsCount == _minimumCompletedSteps && road.StarCount >= _minimumStars));
}

std::string MinimumStarsRule::ToString() const
{
    return fmt::format("Minimum Stars Rule: {} stars and {} steps", _minimumStars, _minimumCompletedSteps);
}

FIELDS(LocalStartTimeBasedConditionalRule, _intersectionTimeInSeconds, _ruleBefore, _ruleAfter)
REGISTER(LocalStartTimeBasedConditionalRule)

const InterstitialRules& LocalStartTimeBasedConditionalRule::GetCurrentRuleSet(const ApplicationSaveState& state,
                                                                               const ITimeController& time) const
{
    // Without a record the first set is returned, so callers always get a valid reference, which
    // belongs to this rule.
    const auto* const game = FindCurrentGame(state);
    const bool isAfter =
        game && time.LocalNow() - game->FirstStartLocalToday > TimeSpan::FromSeconds(_intersectionTimeInSeconds);
    // The change comes after the limit, not at it: with 180 seconds, the first set still applies
    // at exactly 180 and the second from then on.
    return isAfter ? _ruleAfter : _ruleBefore;
}

RuleResponse LocalStartTimeBasedConditionalRule::ProcessRule(const ApplicationSaveState& state,
                                                             const ITimeController& time) const
{
    // The record is checked here as well, because `GetCurrentRuleSet` would fall back to the first
    // set and its rules could then refuse. Without a record this rule must not refuse.
    return FindCurrentGame(state) ? ProcessRules(GetCurrentRuleSet(state, time), state, time)
                                  : RuleResponse::NotProcessed;
}

std::string LocalStartTimeBasedConditionalRule::ToString() const
{
    const std::string time = Utils::ToShortenedTimerString(TimeSpan::FromSeconds(_intersectionTimeInSeconds));
    // Both sets are described, not just the one in force, since no state is at hand here to choose
    // by.
    return fmt::format("Local Start Time Based Conditional Rule:\nBefore {}: \n{}\nAfter {}: \n{}", time,
                       Describe(_ruleBefore), time, Describe(_ruleAfter));
}
}
