/*
 * Runs the rules that decide whether an interstitial ad may come now, with a state and a clock
 * that the tests set by hand. A test writes a moment or a count into the saved state, hands state
 * and clock to `ProcessRule`, and compares the answer: `Allow`, `NotAllowed`, or `NotProcessed`
 * where nothing has been remembered yet. The rules are built without arguments, so the limits
 * checked here are their defaults. State is made anew for each table case, so no case sees what
 * another has remembered.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/InterstitialAds/Rules/InterstitialRules.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Time/ITimeController.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
using enum RuleResponse;

struct FixedTime final : ITimeController
{
    DateTime UtcNow() const override { return Now; }
    // Derived from `Now` at each call, so a test that moves `Now` moves both clocks. At the start,
    // 23:30 on 29 February in UTC is 01:30 on 1 March here.
    DateTime LocalNow() const override { return Now.ToLocal(Offset); }
    int SeedByDay() const override { return 0; }

    DateTime Now{2024, 2, 29, 23, 30}; // in local time the next day has begun
    TimeSpan Offset = TimeSpan::FromHours(2);
};

// Also makes "Home" the current game, so that what a test writes through the returned reference
// belongs to the game being played. The result is a reference into the state, which callers assign
// to directly.
GameSpecificInterstitialsSaveState& Game(ApplicationSaveState& state)
{
    state.CurrentGame = "Home";
    return state.InterstitialAds.Edit().EditGame(GameId("home"));
}
}

// Each of these rules has a minimum of 60 seconds.
TEST(InterstitialRules, LetTimePassAfterWhatHappenedLast)
{
    const struct
    {
        const char* Name;
        std::unique_ptr<InterstitialRule> Rule;
        // Gets both clocks, because the first start of the day is kept in local time and the other
        // moments in UTC. With two hours between them, a rule that compared the wrong pair would
        // give wrong answers below.
        std::function<void(ApplicationSaveState&, DateTime utc, DateTime local)> Remember;
        // Answer at exactly 60 seconds. The grace period still refuses then and allows at 60.1,
        // while the intervals already allow at 60.
        RuleResponse AtTheLimit = Allow;
    } cases[] = {
        {"first start of the day", std::make_unique<GracePeriodRuleBehaviour>(),
         [](auto& state, DateTime, DateTime local) { Game(state).FirstStartLocalToday = local; }, NotAllowed},
        {"interstitial", std::make_unique<IntervalFromLastInterstitialAd>(),
         [](auto& state, DateTime utc, DateTime) { Game(state).LastViewedInterstitialAdUtc = utc; }},
        {"rewarded ad", std::make_unique<IntervalFromLastRewardedAd>(),
         [](auto& state, DateTime utc, DateTime) { Game(state).LastViewedRewardedAdUtc = utc; }},
        {"focus", std::make_unique<IntervalFromFocusRegained>(),
         [](auto& state, DateTime utc, DateTime) { state.InterstitialAds.Edit().LastFocusReturned = utc; }},
        {"purchase", std::make_unique<IntervalFromLastIAP>(),
         [](auto& state, DateTime utc, DateTime) { state.InterstitialAds.Edit().LastIAPUtc = utc; }},
        {"boost tokens", std::make_unique<IntervalFromLastBoostTokenUsed>(),
         [](auto& state, DateTime utc, DateTime) { state.InterstitialAds.Edit().LastBoostTokenUsedUtc = utc; }},
        {"premium currency", std::make_unique<IntervalFromLastPremiumCurrencyUsed>(),
         [](auto& state, DateTime utc, DateTime) { state.InterstitialAds.Edit().LastPremiumCurrencyUsedUtc = utc; }},
        {"rating", std::make_unique<IntervalFromAppRating>(),
         [](auto& state, DateTime utc, DateTime) { state.AppRatingFlowSaveState.Edit().LastShown = utc; }},
        {"session", std::make_unique<MinimumIntervalFromSessionStartRule>(),
         [](auto& state, DateTime utc, DateTime) { state.CurrentSessionStartTime = utc; }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        FixedTime time;
        ApplicationSaveState state;
        // Has to come before `Remember`: without a remembered moment the rule gives no verdict,
        // which is different from allowing the ad.
        EXPECT_EQ(c.Rule->ProcessRule(state, time), NotProcessed);

        const DateTime start = time.Now;
        c.Remember(state, start, time.LocalNow());
        // The last moment lies before the start, because the clock has been set back.
        const std::pair<double, RuleResponse> moments[] = {{0, NotAllowed}, {59.9, NotAllowed}, {60, c.AtTheLimit},
                                                           {60.1, Allow},   {3600, Allow},      {-3600, NotAllowed}};
        for (const auto& [seconds, expected] : moments)
        {
            // Counted from `start`, not from the previous moment, so the moments don't add up.
            // They reach from 22:30 to 00:30 in UTC, which crosses midnight, but from 00:30 to
            // 02:30 on the same local day.
            time.Now = start + TimeSpan::FromSeconds(seconds);
            EXPECT_EQ(c.Rule->ProcessRule(state, time), expected) << seconds;
        }
    }
}

TEST(InterstitialRules, CountAndRememberWhatWasBought)
{
    FixedTime time;
    ApplicationSaveState state;
    const MaximumDailyInterstitialsRule interstitials;
    const MaximumDailyRewardedAdsRule rewarded;
    const ForbidInterstitialAdsByPurchaseRule purchase;
    // Without a record for the game there is no count to judge, so the rule has no verdict. The
    // purchase rule does have one: no purchase means that ads are allowed.
    EXPECT_EQ(interstitials.ProcessRule(state, time), NotProcessed);
    EXPECT_EQ(purchase.ProcessRule(state, time), Allow);

    // Both kinds may come 20 times a day.
    Game(state).DailyAdViews = 19;
    // The two counts differ on purpose: 19 leaves room for one more interstitial, 20 none for a
    // rewarded ad. If a rule read the other's count, both expectations would fail.
    Game(state).DailyRewardedAdViews = 20;
    EXPECT_EQ(interstitials.ProcessRule(state, time), Allow);
    EXPECT_EQ(rewarded.ProcessRule(state, time), NotAllowed);
    Game(state).DailyAdViews = 20;
    EXPECT_EQ(interstitials.ProcessRule(state, time), NotAllowed);

    state.InterstitialAds.Edit().AreInterstitialsAdsForbiddenByPurchase = true;
    EXPECT_EQ(purchase.ProcessRule(state, time), NotAllowed);
}

TEST(InterstitialRules, SpareNewPlayers)
{
    // The rule asks for one completed step of the mission road, and for ten stars on the way to the next.
    const struct
    {
        int Roads;
        int Steps;
        int Stars;
        // In the order of the cases: 99 stars don't replace the missing step; 9 stars are one
        // short; 10 are just enough; a second step needs no stars; and a completed road suffices
        // although the steps count from zero again.
        RuleResponse Response;
    } cases[] = {{0, 0, 99, NotAllowed}, {0, 1, 9, NotAllowed}, {0, 1, 10, Allow}, {0, 2, 0, Allow}, {1, 0, 0, Allow}};
    const MinimumStarsRule rule;
    for (const auto& c : cases)
    {
        ApplicationSaveState state;
        auto& road = state.MissionRoadSaveState.Edit();
        road.CompletedRoadsCount = c.Roads;
        road.CompletedStepsCount = c.Steps;
        road.StarCount = c.Stars;
        // The three numbers are printed without gaps, so a failure of the case with 0 roads, 1
        // step and 10 stars reads 0110.
        EXPECT_EQ(rule.ProcessRule(state, FixedTime()), c.Response) << c.Roads << c.Steps << c.Stars;
    }
}
}
