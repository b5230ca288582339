/*
 * Checks when interstitial advertisements may appear, who is told of them and how they are
 * counted. The fixture starts the application for a saved player who has come far enough, and
 * takes the controller from the application's own container. Advertisements come in two ways: by
 * themselves, while a game allows them freely, or in a break that is asked for through
 * TryShowAdIfRulesAllow. Most tests first let the opening part of the session pass and then look
 * for the advertisement's close button.
 */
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
    // The container exists only once the application runs, so the pointers are set here and not
    // where they are declared. They point into what `Game` owns.
    InterstitialAdsTest()
    {
        Game.AwaitRuns(1);
        Services = &FindInScenes<ApplicationInstaller>(Search::All)->GetContainer();
        Ads = &Services->Resolve<IInterstitialAdsController>();
    }

    // Waits for an advertisement, and then until it has ended.
    void WatchAd(double limit)
    {
        Game.AwaitShown(Ad, limit);
        Game.Advance(5);
    }

    const InterstitialAdsSaveState& Saved() const
    {
        // Looks up the state at each call, so that a check sees what has changed since the one
        // before.
        return *Services->Resolve<ISaveStateController>().GetCurrentState().InterstitialAds;
    }
    int ViewsToday() const { return Saved().FindGame(GameId("ExampleGame"))->DailyAdViews; }

    // Longer than the first minute of a session, which the rules keep free from advertisements.
    static constexpr double SecondsUntilAllowed = 80;

    // The saved player has seen one interstitial before, because the first one is followed by an offer.
    StartupTest Game{{}, R"({"LastSavedVersion":"1.0.0","MissionRoadSaveState":{"CompletedRoadsCount":1},
                             "InterstitialAds":{"TotalInterstitialAdsWatched":1}})"};
    Container* Services = nullptr;
    IInterstitialAdsController* Ads = nullptr;
};
}

// A block lasts as long as the object returned for it, so those objects need names. Blocked
// outweighs FreelyAllowed while both exist, and 20 seconds cover two rounds of the ten-second
// check.
TEST_F(InterstitialAdsTest, ComeOnlyWhereTheGameAllowsThem)
{
    Game.Advance(SecondsUntilAllowed);
    EXPECT_FALSE(Game.IsShown(Ad)) << "no game has asked for them";
    const auto allowed = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    {
        const auto tutorial = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
        Game.Advance(20);
        EXPECT_FALSE(Game.IsShown(Ad));
    }
    WatchAd(12); // the rules are asked every ten seconds
    EXPECT_EQ(ViewsToday(), 1);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 2);

    // With the 5 seconds in WatchAd this is 285 seconds after the advertisement appeared, still
    // under 300. The 40 seconds that follow reach 325, which leaves room for the next check.
    Game.Advance(280);
    EXPECT_EQ(ViewsToday(), 1) << "the rules ask for 300 seconds since the last one";
    Game.AwaitShown(Ad, 40);
}

// The first handler removes itself and adds another while the handlers are being called. The new
// one must wait for the next advertisement, and the change must not disturb the calls under way.
TEST_F(InterstitialAdsTest, ComeInABreakAndTellWhoeverWaitsForThem)
{
    int callsOfFirst = 0;
    int callsOfSecond = 0;
    Utils::Scope second;
    Utils::Scope first = Ads->RegisterInterstitialAdWatchedHandler(
        [&](CancellationToken) -> Task<>
        {
            ++callsOfFirst;
            first.End();
            second = Ads->RegisterInterstitialAdWatchedHandler(
                [&](CancellationToken) -> Task<>
                {
                    ++callsOfSecond;
                    return {};
                });
            return {};
        });

    std::vector<bool> answers;
    const auto takeBreak = [&]
    {
        // The answer is stored only when the break is over, so a refusal arrives at once but a
        // "true" only after the advertisement has ended.
        Start(*Services,
              [&](CancellationToken ct) -> Task<> { answers.push_back(co_await Ads->TryShowAdIfRulesAllow(ct)); });
    };
    takeBreak();
    EXPECT_EQ(answers, std::vector{false}) << "the session has just begun";
    Game.Advance(SecondsUntilAllowed);
    takeBreak();
    WatchAd(2);
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_EQ(callsOfFirst, 1);
    EXPECT_EQ(callsOfSecond, 0) << "it came too late for this advertisement";
}

TEST_F(InterstitialAdsTest, ABreakBeginsWhenTheListOfGamesIsClosed)
{
    Game.Advance(SecondsUntilAllowed);
    // An optional lets the test end the standstill at a chosen moment. The break waits for that
    // moment instead of being refused.
    std::optional<Standstill> listOfGames{std::in_place};
    Ads->TryShowAdIfRulesAllow({}).Forget();
    Game.Advance(2);
    EXPECT_FALSE(Game.IsShown(Ad));
    listOfGames.reset();
    Game.AwaitShown(Ad, 2);
}

// Cancelling cannot take away an advertisement already on the screen. The task stays open until it
// has ended, so the caller does not carry on underneath it.
TEST_F(InterstitialAdsTest, ACancelledBreakLastsUntilItsAdvertisementHasEnded)
{
    Game.Advance(SecondsUntilAllowed);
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
    auto& watched = Services->Resolve<IAdsController>().OnInterstitialAdWatched();
    constexpr bool isWatched = true;
    // Only an advertisement that was really watched counts, so two events make one view.
    watched.Raise(isWatched);
    watched.Raise(!isWatched);
    Ads->NewGameStarted();
    EXPECT_EQ(ViewsToday(), 1);

    Clock& clock = Game.GetEngine().GetClock();
    // Without an offset the player's day changes at midnight UTC, which the next line moves the
    // clock to.
    clock.SetUtcOffset(TimeSpan::FromHours(0));
    clock.SetUtcNow(clock.UtcNow().Date() + TimeSpan::FromDays(1));
    EXPECT_EQ(ViewsToday(), 1) << "the day begins with the first start";
    // Only the start of a game looks at the date and clears the day's views. The total goes on,
    // from the saved 1 to 2.
    Ads->NewGameStarted();
    EXPECT_EQ(ViewsToday(), 0);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 2);
}

TEST_F(InterstitialAdsTest, CanBeBoughtOff)
{
    const auto handler = MakeOwned<RemoveAdsRewardHandler>(Services->Resolve<ISaveStateController>());
    // A claim before Load changes nothing, and the same handler works once it is loaded.
    handler->Claim("too early");
    EXPECT_FALSE(Saved().AreInterstitialsAdsForbiddenByPurchase);
    handler->Load({}).Forget();
    handler->Claim("shop");
    EXPECT_TRUE(Saved().AreInterstitialsAdsForbiddenByPurchase);

    const auto allowed = Ads->AddInterstitialAdBlock(InterstitialAdBlockType::FreelyAllowed);
    // Long enough for an advertisement, as 80 seconds and one check would do, and games allow it
    // freely; only the purchase holds it back.
    Game.Advance(100);
    EXPECT_EQ(Saved().TotalInterstitialAdsWatched, 1) << "none since the purchase";
}
}
