#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/InterstitialAds/RemoveAdsReward.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Startup/ApplicationInstaller.h"
#include "Application/Tests/Startup/StartupTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Standstill.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Ad = "LocalAd/_closeButton";

// Someone who has come far enough to see advertisements.
struct InterstitialAdsTest : testing::Test
{
    InterstitialAdsTest()
    {
        Game.AwaitRuns(1);
        Services = &FindInScenes<ApplicationInstaller>(Search::All)->GetContainer();
        Ads = &Services->Resolve<IInterstitialAdsController>();
    }

    const InterstitialAdsSaveState& Saved() const
    {
        return *Services->Resolve<ISaveStateController>().GetCurrentState().InterstitialAds;
    }
    int ViewsToday() const { return Saved().FindGame(GameId("ExampleGame"))->DailyAdViews; }

    // The saved player has seen one interstitial before, because the first one is followed by an offer.
    StartupTest Game{{}, R"({"LastSavedVersion":"1.0.0","MissionRoadSaveState":{"CompletedRoadsCount":1},
                             "InterstitialAds":{"TotalInterstitialAdsWatched":1}})"};
    Container* Services = nullptr;
    IInterstitialAdsController* Ads = nullptr;
};
}

TEST_F(InterstitialAdsTest, ComeOnlyWhereTheGameAllowsThem)
{
    Game.Advance(80);
    EXPECT_FALSE(Game.IsShown(Ad)) << "no game has asked for them";
    const auto allowed = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    {
        const auto tutorial = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
        Game.Advance(20);
        EXPECT_FALSE(Game.IsShown(Ad));
    }
    Game.AwaitShown(Ad, 12);
    Game.Advance(5);
    EXPECT_EQ(ViewsToday(), 1);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 2);

    Game.Advance(280);
    EXPECT_EQ(ViewsToday(), 1) << "too soon after the last one";
    Game.AwaitShown(Ad, 40);
}

TEST_F(InterstitialAdsTest, ComeInABreakAndTellWhoeverWaitsForThem)
{
    int calls = 0;
    Utils::Scope second;
    Utils::Scope first = Ads->RegisterInterstitialAdWatchedHandler(
        [&](CancellationToken) -> Task<>
        {
            ++calls;
            first.End();
            second = Ads->RegisterInterstitialAdWatchedHandler(
                [&](CancellationToken) -> Task<>
                {
                    calls += 10;
                    return {};
                });
            return {};
        });

    std::vector<bool> answers;
    const auto takeBreak = [&]
    {
        Start(*Services,
              [&](CancellationToken ct) -> Task<> { answers.push_back(co_await Ads->TryShowAdIfRulesAllow(ct)); });
    };
    takeBreak();
    EXPECT_EQ(answers, std::vector{false}) << "the session has just begun";
    Game.Advance(80);
    takeBreak();
    Game.AwaitShown(Ad, 2);
    Game.Advance(5);
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_EQ(calls, 1);
}

TEST_F(InterstitialAdsTest, ABreakBeginsWhenTheListOfGamesIsClosed)
{
    Game.Advance(80);
    std::optional<Standstill> listOfGames{std::in_place};
    Ads->TryShowAdIfRulesAllow({}).Forget();
    Game.Advance(2);
    EXPECT_FALSE(Game.IsShown(Ad));
    listOfGames.reset();
    Game.AwaitShown(Ad, 2);
}

TEST_F(InterstitialAdsTest, ACancelledBreakLastsUntilItsAdvertisementHasEnded)
{
    Game.Advance(80);
    CancellationSource caller;
    const Task<bool> pause = Ads->TryShowAdIfRulesAllow(caller.Token());
    Game.AwaitShown(Ad, 2);
    caller.Cancel();
    Game.Advance(0.5);
    EXPECT_FALSE(pause.IsDone());
    Game.Advance(5);
    EXPECT_TRUE(pause.IsDone());
}

TEST_F(InterstitialAdsTest, AreCountedByTheDaysOfEachGame)
{
    auto& rewarded = Services->Resolve<IAdsController>().OnInterstitialAdWatched();
    rewarded.Raise(true);
    rewarded.Raise(false);
    Ads->NewGameStarted();
    EXPECT_EQ(ViewsToday(), 1);

    Clock& clock = Game.GetEngine().GetClock();
    clock.SetUtcOffset(TimeSpan::FromHours(0));
    clock.SetUtcNow(clock.UtcNow().Date() + TimeSpan::FromDays(1));
    EXPECT_EQ(ViewsToday(), 1) << "the day begins with the first start";
    Ads->NewGameStarted();
    EXPECT_EQ(ViewsToday(), 0);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 2);
}

TEST_F(InterstitialAdsTest, CanBeBoughtOff)
{
    const auto handler = MakeOwned<RemoveAdsRewardHandler>(Services->Resolve<ISaveStateController>());
    handler->Claim("too early");
    EXPECT_FALSE(Saved().AreInterstitialsAdsForbiddenByPurchase);
    handler->Load({}).Forget();
    handler->Claim("shop");
    EXPECT_TRUE(Saved().AreInterstitialsAdsForbiddenByPurchase);

    const auto allowed = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    Game.Advance(100);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 1);
}
}
