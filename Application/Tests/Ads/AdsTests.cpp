/*
 * Tests how advertisements are loaded, shown, rewarded and reported, with the real controllers
 * running over an exchangeable service. A test starts a show and gets a reference to its answer at
 * once; the answer changes when the show's coroutine ends. In between, the test raises the events
 * of the scripted advertisement itself, or taps the local one, and advances the time. Tests that
 * need an advertisement ready from the beginning call the fixture's Initialize first, which also
 * drops the reports of the start.
 */
#include "Application/Scripts/Ads/AdsAnalyticsController.h"
#include "Application/Scripts/Ads/AdsController.h"
#include "Application/Scripts/Ads/SDK/AdsSDKAnalytics.h"
#include "Application/Scripts/Ads/SDK/AdsSDKController.h"
#include "Application/Scripts/Ads/SDK/LocalAdSDK.h"
#include "Application/Scripts/AttributionSDK/AttributionEventsController.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Application/Testing/FixedConsent.h"
#include "Application/Testing/RecordingAttribution.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Ads/ScriptedAdSDK.h"
#include "Engine/Scene/Scene.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

// The real controllers over `TService`, which stands in for the outside service.
template <class TService>
class AdsOver : public testing::Test, protected ScreenTest
{
protected:
    // None is kept apart from No, so that a test can tell a show that is still waiting or running
    // from one that ended without success.
    enum class Answer
    {
        None, // the show has not ended yet
        No,
        Yes
    };

    // Returns before the show has ended. Each answer has its own heap allocation, so the reference
    // held by the test and the coroutine stays valid when later shows make the vector grow. The
    // show is cancelled through `ct`; the token that Start passes in is not used.
    Answer& Show(AdKind kind, CancellationToken ct = {})
    {
        _answers.push_back(std::make_unique<Answer>(Answer::None));
        Answer& answer = *_answers.back();
        Start(*Controller,
              [this, kind, ct, &answer](CancellationToken) -> Task<>
              {
                  const bool isWatched = kind == AdKind::Rewarded
                                             ? co_await Controller->ShowPreloadedRewardedAd("place", ct)
                                             : co_await Controller->ShowPreloadedInterstitialAd("place", ct);
                  answer = isWatched ? Answer::Yes : Answer::No;
              });
        return answer;
    }

    void Initialize()
    {
        Controller->Initialize({}).Forget();
        // Gives the first loads time to arrive, so that a show right afterwards finds its
        // advertisement.
        Advance(1);
        Reports->Events.clear();
    }

    // The order of these members matters: each controller is built from objects declared above it,
    // and destruction in reverse order removes it before them.
    const ServiceSettings Settings;
    Owned<FixedConsent> Consent = MakeOwned<FixedConsent>();
    Owned<AnalyticsReports> Reports = MakeOwned<AnalyticsReports>();
    Owned<RecordingAttribution> Attribution = MakeOwned<RecordingAttribution>();
    Owned<AttributionEventsController> AttributionEvents = MakeOwned<AttributionEventsController>(*Attribution);
    Owned<TService> Service = MakeOwned<TService>();
    Owned<AdsSDKAnalytics> SDKAnalytics = MakeOwned<AdsSDKAnalytics>(*Reports);
    Owned<AdsSDKController> SDK =
        MakeOwned<AdsSDKController>(*Consent, *SDKAnalytics, *Attribution, *AttributionEvents, *Service, Settings);
    Owned<AdsAnalyticsController> Analytics = MakeOwned<AdsAnalyticsController>(*Reports, *AttributionEvents);
    Owned<AdsController> Controller = MakeOwned<AdsController>(*Analytics, *SDK, Blocker, CancellationToken());

private:
    std::vector<std::unique_ptr<Answer>> _answers;
};

using Ads = AdsOver<ScriptedAdSDK>;
using LocalAds = AdsOver<LocalAdSDK>;
}

TEST_F(Ads, PayTheRewardOnlyForWhatWasWatched)
{
    // Happens plays the part of the service once the advertisement is open. The same event can
    // mean different things: Closed alone is a success for an interstitial, but a failure for a
    // rewarded advertisement, which needs RewardEarned.
    const struct
    {
        const char* Name;
        AdKind Kind;
        std::function<void(ScriptedAdSDK&, ScreenTest&)> Happens;
        Answer Result;
        const char* Report;
    } cases[] = {
        {"rewarded", AdKind::Rewarded, [](auto& sdk, auto&) { sdk.Shown().RewardEarned.Raise("coins", 1); },
         Answer::Yes, "ads_rewarded_view_complete source=place"},
        {"reward just after the end", AdKind::Rewarded,
         [](auto& sdk, auto& test)
         {
             // The reward follows 0.3 seconds after the end, inside the half second in which it
             // still counts.
             sdk.Shown().Closed.Raise();
             test.Advance(0.3);
             sdk.Shown().RewardEarned.Raise("coins", 1);
         },
         Answer::Yes, "ads_rewarded_view_complete source=place"},
        {"closed early", AdKind::Rewarded, [](auto& sdk, auto&) { sdk.Shown().Closed.Raise(); }, Answer::No,
         "ads_rewarded_view_fail source=place"},
        {"failed", AdKind::Rewarded, [](auto& sdk, auto&) { sdk.Shown().Failed.Raise("no video"); }, Answer::No,
         "admob_rewarded_video_failed error=no video"},
        {"interstitial", AdKind::Interstitial, [](auto& sdk, auto&) { sdk.Shown().Closed.Raise(); }, Answer::Yes,
         "ads_interstitial_view_complete source=place"},
    };
    Initialize();
    // A game may have stopped its time.
    Game.GetClock().SetTimeScale(0);
    // All cases run on one controller, so each also depends on the one before having loaded a new
    // advertisement, as the last check of the loop demands.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // A list instead of a flag, so that an event raised twice for one show would be noticed.
        std::vector<bool> watched;
        const Subscription subscriptions[] = {
            Controller->OnRewardedAdWatched().Subscribe([&](bool isWatched) { watched.push_back(isWatched); }),
            Controller->OnInterstitialAdWatched().Subscribe([&](bool isWatched) { watched.push_back(isWatched); })};
        const Answer& answer = Show(c.Kind);
        Advance(0.1);
        EXPECT_TRUE(Controller->IsShowingAd());
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::Blocked);
        c.Happens(*Service, *this);
        Advance(0.6); // a reward counts until half a second after the end
        EXPECT_EQ(answer, c.Result);
        EXPECT_THAT(watched, ElementsAre(c.Result == Answer::Yes));
        EXPECT_FALSE(Controller->IsShowingAd());
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);
        EXPECT_THAT(Reports->Events, Contains(c.Report));
        EXPECT_TRUE(c.Kind == AdKind::Rewarded ? Controller->HasPreloadedRewardedAd()
                                               : Controller->HasPreloadedInterstitialAd());
    }
}

TEST_F(Ads, AreShownOneAtATime)
{
    Initialize();
    const Answer& interstitial = Show(AdKind::Interstitial);
    const Answer& rewarded = Show(AdKind::Rewarded);
    Advance(0.1);
    // When a game ends meanwhile, the shell asks for the next advertisement. The one on the screen stays.
    Controller->TryPreloadInterstitialAd({}).Forget();
    // Shown() throws if the request above has destroyed the visible advertisement.
    Service->Shown().Closed.Raise();
    Advance(0.1);
    EXPECT_EQ(interstitial, Answer::Yes);
    EXPECT_EQ(rewarded, Answer::None) << "an interstitial pays no reward";

    // Three shows now depend on one rewarded advertisement: the one still waiting from before,
    // this one, and the interstitial that joins them. A single reward answers all three with Yes.
    const Answer& second = Show(AdKind::Rewarded);
    const Answer& joined = Show(AdKind::Interstitial);
    Service->Shown().RewardEarned.Raise("coins", 1);
    Advance(0.1);
    EXPECT_EQ(rewarded, Answer::Yes);
    EXPECT_EQ(second, Answer::Yes);
    EXPECT_EQ(joined, Answer::Yes);
}

TEST_F(Ads, ThatCannotBeHadAreReportedAndAskedForAgain)
{
    Service->LoadError = "no fill";
    Controller->Initialize({}).Forget();
    // No frame has run yet. The start and the failed loads must end within the call to Initialize,
    // and a wait added to that path would break this check.
    EXPECT_THAT(Reports->Events, Contains("admob_preload_video_error error=no fill"));
    EXPECT_THAT(Reports->Events, Not(Contains("ads_rewarded_load_success")));

    Service->LoadError = "";
    // As no load is running, the show gives up at once instead of waiting, but it starts the load
    // that has arrived after the next line.
    EXPECT_EQ(Show(AdKind::Rewarded), Answer::No) << "nothing is loaded yet";
    Advance(0.1);
    EXPECT_TRUE(Controller->HasPreloadedRewardedAd());
}

TEST_F(Ads, ThatTakeLongToLoadLockNobodyInAndCanBeSeenLater)
{
    // Longer than a show waits. At 31 seconds the show has given up while the load goes on, and at
    // 31 + 10 = 41 seconds the load has arrived. The request in between joins it, so only one load
    // is reported.
    Service->SecondsToLoad = 40;
    Controller->Initialize({}).Forget();
    const Answer& answer = Show(AdKind::Rewarded);
    Advance(31);
    EXPECT_EQ(answer, Answer::No) << "nobody waits for longer than half a minute";
    EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);

    Controller->TryPreloadRewardedAd({}).Forget();
    Advance(10);
    EXPECT_TRUE(Controller->HasPreloadedRewardedAd());
    EXPECT_EQ(std::ranges::count(Reports->Events, "ads_rewarded_load"), 1);
}

TEST_F(Ads, StayOnTheScreenWhenAnEarlierLoadArrives)
{
    Service->SecondsToLoad = 1;
    CancellationSource first;
    Controller->Initialize(first.Token()).Forget();
    first.Cancel(); // the load that has begun goes on

    // A load reads this when it begins, so the first one still takes its full second, while the
    // second one ends at once.
    Service->SecondsToLoad = 0;
    Show(AdKind::Rewarded); // finds nothing to show, and starts a second load
    Advance(0.1);
    const Answer& answer = Show(AdKind::Rewarded);
    Advance(2); // meanwhile the first load arrives
    // The late arrival must not replace the advertisement on the screen: it has to be there still,
    // and its reward has to reach the waiting show.
    Service->Shown().RewardEarned.Raise("coins", 1);
    Advance(0.1);
    EXPECT_EQ(answer, Answer::Yes);
}

TEST_F(Ads, AreLoadedOnceHoweverManyAsk)
{
    Initialize();
    Show(AdKind::Rewarded);
    Advance(0.1);

    // Set before the reward is raised, because the reward ends the show and so begins the load
    // that should take a second.
    Service->SecondsToLoad = 1;
    Service->Shown().RewardEarned.Raise("coins", 1); // the next load begins
    Advance(0.1);
    // Loaded grows only when a load arrives, so the running one is not counted yet. It is still
    // under way after 0.1 + 0.5 = 0.6 seconds and done after 1.2. Exactly one more entry means
    // that neither the request nor the show started a load of its own.
    const std::size_t count = Service->Loaded.size();
    const Task<> asked = Controller->TryPreloadRewardedAd({});
    const Answer& answer = Show(AdKind::Rewarded);
    Advance(0.5);
    EXPECT_FALSE(asked.IsDone());
    Advance(0.6);
    EXPECT_TRUE(asked.IsDone());
    EXPECT_EQ(Service->Loaded.size(), count + 1);
    EXPECT_EQ(answer, Answer::None);
    EXPECT_TRUE(Service->Shown().IsShown);
}

TEST_F(Ads, TellTheirNetworksWhatThePlayerAllowsAndShowTheConsentForms)
{
    Consent->PersonalizedAds = false;
    // With two forms, consent is still required after the first, so the controller has to ask
    // again.
    Service->FormsToShow = 2;
    Controller->Initialize({}).Forget();
    EXPECT_EQ(Service->FormsToShow, 0);
    // The keys differ in sense: a refusal gives consent=false but do_not_sell=true.
    EXPECT_THAT(Service->Settings,
                IsSupersetOf({"network 0 has_user_consent=false", "network 0 is_age_restricted_user=false",
                              "network 0 do_not_sell=true", "network 1 consent=false", "network 1 do_not_sell=true",
                              "network 2 gdpr.consent=false", "network 2 privacy.consent=false"}));
    EXPECT_THAT(Reports->Events, Contains("ads_init_success"));
}

TEST_F(Ads, AreNoLongerPersonalizedOnceThePlayerHasSwitchedThatOff)
{
    Initialize();
    Show(AdKind::Rewarded);
    Advance(0.1);
    // The choice changes while an advertisement is on the screen. The networks must hear of it
    // with the next load, without another Initialize.
    Consent->PersonalizedAds = false;
    Service->Shown().RewardEarned.Raise("coins", 1); // the next load begins
    Advance(0.1);
    EXPECT_THAT(Service->Settings, Contains("network 1 consent=false"));
}

TEST_F(Ads, OfABrokenServiceKeepNobodyWaiting)
{
    // The first pass fails in the consent update, the second in the start of the service. Both use
    // the same controller, so a failed start must leave it able to try again.
    for (const bool isBroken : {false, true})
    {
        SCOPED_TRACE(isBroken ? "does not start" : "does not tell whether it needs consent");
        Reports->Events.clear();
        Service->IsBroken = isBroken;
        Service->ConsentError = isBroken ? std::nullopt : std::optional(AdFormError{.Code = 3, .Message = "no server"});
        EXPECT_TRUE(Controller->Initialize({}).IsDone());
        EXPECT_THAT(Reports->Events, Not(Contains("ads_init_success")));
        EXPECT_EQ(Errors.size(), 1u);
        // Emptied so that the second pass counts only its own error.
        Errors.clear();
    }
}

TEST_F(Ads, TellEverybodyWhatTheyEarned)
{
    Initialize();
    Show(AdKind::Rewarded);
    Advance(0.1);
    // Drops what was sent before the payment, since the exact list below allows no other events.
    Attribution->Events.clear();
    // A micro unit is a millionth: 2500 / 1,000,000 = 0.0025 USD. Attribution gets the amount in
    // whole units, analytics the 2500 as it is.
    Service->Shown().Paid.Raise({.Precision = AdPaidPrecision::Precise, .MicroUnits = 2500, .CurrencyCode = "USD"});
    EXPECT_THAT(Reports->Events,
                Contains("admob_rewarded_video_paid paid_ad_value=2500 currency_code=USD type=Precise"));
    EXPECT_THAT(Attribution->Events,
                ElementsAre("ad_paid 0.0025 USD", "rewarded_ad_paid af_currency=USD af_revenue=0.0025"));
}

TEST_F(LocalAds, AreSeenAndCanBeClosed)
{
    Initialize();
    const Answer& watched = Show(AdKind::Rewarded);
    // Of 3 seconds 1.5 are left, which the countdown shows as 2.
    Advance(1.5);
    SavePicture("LocalAd");
    EXPECT_EQ(Game.GetClock().Delta(), 0) << "the game stands still while nobody can see it";
    EXPECT_EQ(TextOf("LocalAd/_countdownText"), "Your reward comes in 2") << "the advertisement takes 3 seconds";
    // Goes frame by frame to stop in the very frame in which the button disappears. Only so can
    // the next check tell that the answer comes in that frame and not later. The limit of 200
    // keeps a button that stays from hanging the test.
    for (int frame = 0; IsShown("LocalAd/_closeButton") && frame < 200; ++frame)
    {
        Game.RunFrame();
    }
    ASSERT_FALSE(IsShown("LocalAd/_closeButton"));
    EXPECT_EQ(watched, Answer::Yes) << "otherwise the player would see the old game again until the caller goes on";
    EXPECT_GT(Game.GetClock().Delta(), 0);

    const Answer& closed = Show(AdKind::Rewarded);
    Advance(1);
    // After 1 of 3 seconds, so the reward has not been earned.
    Tap("LocalAd/_closeButton");
    EXPECT_EQ(closed, Answer::No);
}

TEST_F(LocalAds, OutliveTheSceneInWhichTheyBegan)
{
    Initialize();
    const Scene level = Scene::Create("Level");
    // The advertisement opens while this scene is the active one, and the scene is unloaded a
    // second later, in the middle of the show. It must still come to its end and release the
    // blocked input.
    level.MakeActive();
    const Answer& watched = Show(AdKind::Interstitial);
    Advance(1);
    level.Unload().Forget();
    Advance(4);
    EXPECT_EQ(watched, Answer::Yes);
    EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);
}
}
