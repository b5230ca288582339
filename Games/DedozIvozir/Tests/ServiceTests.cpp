/*
 * Checks how the game passes its advertisements and reports on to the shell's services.
 * `EndlessAds` takes the place of the real advertisements: a test sets its readiness by hand and
 * reads from it which placements were asked for. The reports are collected as lines of text, so
 * that names and numbers can be compared exactly.
 */
#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Engine/Testing/GameTest.h"
#include "Games/DedozIvozir/Scripts/Ads/DedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/Analytics/DedozIvozirAnalyticsController.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Corvalenta::DedozIvozir
{
namespace
{
// An advertisement that has begun stays on the screen.
struct EndlessAds final : Application::IAdsController
{
    Task<> Initialize(CancellationToken) override { return {}; }
    Task<> TryPreloadRewardedAd(CancellationToken) override { return {}; }
    Task<> TryPreloadInterstitialAd(CancellationToken) override { return {}; }
    const ReadOnlyProperty<bool>& HasPreloadedRewardedAd() const override { return IsReady; }
    const ReadOnlyProperty<bool>& HasPreloadedInterstitialAd() const override { return IsReady; }
    Task<bool> ShowPreloadedRewardedAd(std::string placement, CancellationToken) override
    {
        Placements.push_back(placement);
        // Nothing sets this back, so from the first advertisement on one is showing for the rest
        // of the test.
        IsShowing.Set(true);
        co_return true;
    }
    Task<bool> ShowPreloadedInterstitialAd(std::string, CancellationToken) override { co_return false; }
    const ReadOnlyProperty<bool>& IsShowingAd() const override { return IsShowing; }
    Event<bool>& OnRewardedAdWatched() override { return Watched; }
    Event<bool>& OnInterstitialAdWatched() override { return Watched; }

    Property<bool> IsReady;
    Property<bool> IsShowing;
    Event<bool> Watched;
    std::vector<std::string> Placements;
};
}

TEST(DedozIvozirAds, AReadyOneIsNoticedAndNoneIsShownOverAnother)
{
    GameTest game;
    // The controller gets a reference to this, so it is declared first and outlives it.
    EndlessAds shared;
    const auto ads = MakeOwned<DedozIvozirAdsController>(shared);
    ads->AdLoadedCheckLoop({}).Forget();
    EXPECT_FALSE(ads->ADLoaded().Get());
    shared.IsReady.Set(true);
    // The loop notices readiness only when time passes, hence the short wait before the second
    // look.
    game.Advance(0.15);
    EXPECT_TRUE(ads->ADLoaded().Get());

    ads->ShowReviveAd({}).Forget();
    // The revive is still showing, so this request must not reach the shared service; otherwise a
    // second placement would be recorded.
    ads->ShowKickLevelUpAd({}).Forget();
    EXPECT_EQ(shared.Placements, std::vector<std::string>{"gr_revive"});
}

TEST(DedozIvozirAnalytics, LevelsAreSentFromOneAndSourcesByName)
{
    GameTest game;
    const auto reports = MakeOwned<Application::AnalyticsReports>();
    const auto analytics = MakeOwned<DedozIvozirAnalyticsController>(*reports);
    // The first two numbers count from 0 in the game and are sent one higher: 1 becomes count=2,
    // and 0 becomes level=1. The others are sent as they are.
    analytics->KickLevelUpgrade(1, 0, 3, 20, 7, DedozIvozirStatic::PurchaseSource::advertisement_watch);
    EXPECT_EQ(reports->Events,
              std::vector<std::string>{
                  "gr_kick_level_upgrade count=2 level=1 attempt=3 currency_cost=20 gc=7 source=advertisement_watch"});
}
}
