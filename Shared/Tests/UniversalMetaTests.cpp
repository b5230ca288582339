/*
 * Tests the meta layer around a running game: the loop that ends with the next game, the pending
 * passes, the tutorial of the games button, the buttons and counters, and the cheats page. One
 * Features object takes the place of six neighbouring controllers in the game's container, notes
 * what is asked of it and keeps its views open until Close is raised. A test creates a MetaTest,
 * opens the screen if it needs one, starts a task, lets time pass and acts as the player. Then it
 * compares the requests, the input block, the log and what is shown. Other services, such as the
 * blocker and the rewards, are the application's own.
 */
#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/AppRatingFlow/IAppRatingFlowController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsPageUI.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenFlows.h"
#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassTweenedIconsExtension.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"
#include "Shared/Tests/KitTest.h"

#include <gmock/gmock.h>

namespace Corvalenta::Shared
{
using namespace Application;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
constexpr const char* GamesButton = "UniversalMetaUI/_gameSelectionButton";
constexpr const TweenedIconsSourceKey* MiddleOfScreen = nullptr; // where icons without a source start

// The features around the meta layer. They write down what is asked of them, and their views stay until `Close`.
class Features final : public Service,
                       public IGameSelectionController,
                       public IUniversalBottomMetaBarController,
                       public IDailyLoginRewardsController,
                       public IAppRatingFlowController,
                       public IMissionSystemController,
                       public IInterstitialAdsController
{
public:
    // Kept in order of arrival. The shop and a mission's claim are entered by their source, a
    // promoted path as it is, and the others by a fixed word.
    std::vector<std::string> Asked;
    // One raise ends all views that are open at that moment; a view opened later needs another.
    Event<> Close;
    // Rises with each block handed out and falls when its scope ends, so 0 means that none is
    // held.
    int AdBlocks = 0;
    bool HasDailyReward = false;
    bool IsTutorialDue = false;
    bool IsAvailable = true;
    bool IsPromoted = false;
    Property<bool> IsLocked{false};

    Event<GameId>& NextGameRequested() override { return _requested; }
    bool ShouldShowForcedSecondGameTutorial() const override { return false; }
    bool ShouldShowGameSelectionTutorial() const override { return IsTutorialDue; }
    bool IsGameSelectionAvailable() const override { return IsAvailable; }
    const ReadOnlyProperty<bool>& IsGameSelectionLocked() const override { return IsLocked; }
    bool IsPlayingPromotedGame() const override { return IsPromoted; }
    // Constantly true, so the flag in MetaScreenState can only be false because no refresh has
    // taken place yet.
    bool HasNewPromotedGames() const override { return true; }
    void SchedulePromotedGamePath(std::string path) override { Asked.push_back(path); }
    Task<> ShowGameSelection(CancellationToken ct) override { return Show("games", ct); }
    Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) override { return Show(source.ToString(), ct); }
    Task<> ShowStarRoad(CancellationToken ct) override { return Show("road", ct); }
    Task<> TryShowDailyRewardFlow(CancellationToken ct) override
    {
        // Without a reward the task is empty and already done, so a pass goes straight on and
        // nothing is noted.
        return HasDailyReward ? Show("daily", ct) : Task<>{};
    }
    Task<> TryShowAppRatingFlow(CancellationToken ct) override
    {
        // The rating needs no Close. It comes last in a pass, so its entry shows that the pass ran
        // through to its end.
        Asked.emplace_back("rating");
        return {};
    }
    const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& CurrentMission() const override
    {
        // Asks the application and not the game's container, where the same interface is bound to
        // this object and would lead back here.
        return ApplicationServices().Resolve<IMissionSystemController>().CurrentMission();
    }
    Task<> ClaimRewardAndRollNewMission(Utils::BreadCrumb source, CancellationToken ct) override
    {
        return Show(source.ToString(), ct);
    }
    Utils::Scope AddInterstitialAdBlock(InterstitialAdBlockType, std::source_location) override
    {
        ++AdBlocks;
        // The scope refers to this object, so it has to end before the object does.
        return Utils::Scope{[this] { --AdBlocks; }};
    }

    // Of no interest here.
    const ReadOnlyProperty<bool>& AreInterstitialsAllowedByRemoteConfig() const override { return _yes; }
    void NewGameStarted() override {}
    Task<bool> TryShowAdIfRulesAllow(CancellationToken, std::source_location) override { return {}; }
    Utils::Scope RegisterInterstitialAdWatchedHandler(AdWatchedHandler) override { return {}; }
    bool HasClaimeableReward() const override { return false; }
    Task<> ShowWindow(CancellationToken) override { return {}; }
    void AdvanceMission(const MissionTypeId&, MissionProgress, bool) override {}
    void AdvanceGlobalMission(const MissionTypeId&, MissionProgress, bool) override {}
    void FlushMissionState() override {}
    Task<> ShowClaimingTutorial(CancellationToken) override { return {}; }
    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<std::optional<GameId>> ShowGameSelectionUI(GameId, Utils::BreadCrumb, std::function<void()>, bool,
                                                    std::optional<std::string>, CancellationToken) override
    {
        return {};
    }
    Task<> TryShowGameCrossPromotionUI(GameId, CancellationToken) override { return {}; }
    void UpdateGameSelectionLockedState() override {}
    void LockInCurrentPromotedGamePath() override {}
    Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider&) override { return {}; }
    void ContinueCurrentGame() override {}
    void ForceUnhiddenFlag() override {}
    const ReadOnlyProperty<std::optional<BottomMetaBarState>>& OpenedTab() const override { return _tab; }
    Task<> InitializeBar(CancellationToken) override { return {}; }
    void ShowUI() override {}
    void HideUI() override {}
    Task<> ShowMissions(CancellationToken) override { return {}; }
    Task<std::optional<GameId>> ShowGameSelectionFirstTime(GameId, CancellationToken) override { return {}; }
    Task<> ShowDailyRewardWindow(CancellationToken) override { return {}; }

private:
    Task<> Show(std::string view, CancellationToken ct)
    {
        // Noted before the wait, so a test can see the request while the view is still open.
        Asked.push_back(std::move(view));
        co_await Next(Close);
    }

    Event<GameId> _requested;
    ReadOnlyProperty<bool> _yes{true};
    Property<std::optional<BottomMetaBarState>> _tab;
};

class MetaTest : public KitTest
{
public:
    explicit MetaTest(ShellOptions options = {}) : KitTest(std::move(options))
    {
        // The game's container is asked before the application's, so the meta layer finds Features
        // under these six interfaces. Get still reaches the application's own controllers.
        Game->Bind<Features, IGameSelectionController, IUniversalBottomMetaBarController, IDailyLoginRewardsController,
                   IAppRatingFlowController, IMissionSystemController, IInterstitialAdsController>();
        Build<UniversalMetaInstaller>();
    }

    Features& Around() const { return Kit<Features>(); }
    IUniversalMetaController& Meta() const { return Kit<IUniversalMetaController>(); }
    // The screen lives until Screen is cancelled and follows IsInFocusMode, so a test can close it
    // or change its mode afterwards.
    void OpenScreen() { Finish(Meta().OpenUniversalMetaUI(IsInFocusMode, Screen.Token())); }
    void Request(const char* game) const { Around().NextGameRequested().Raise(GameId(game)); }
    UIBlockType Block() const { return Get<IUIBlockerController>().CurrentBlockType(); }
    // The first levels of the star pass take 5, 15 and 20 stars.
    Task<> GainStars(int amount) const { return Meta().GainStarPassPoints(amount, "test", MiddleOfScreen, {}); }
    Task<bool> SpendTokens(int count) const
    {
        return Meta().TrySpendBoostTokens(count, {}, "test", /*isForcedUsage=*/false, MiddleOfScreen, {});
    }
    // How often the tutorial of the games button has come to `moment`: "start", "press" or "return".
    int Highlights(const std::string& moment) const
    {
        // The line is compared together with the game's id, so moments logged for another game are
        // not counted.
        return CountLogged("s_um_highlight_game_selection_" + moment + R"( {"game_id":"examplegame"})");
    }

    void FinishMission() const
    {
        const IMissionState& mission = *Around().CurrentMission().Get();
        // Progress goes to the application's controller, because Features ignores it and only
        // passes on the current mission.
        Get<IMissionSystemController>().AdvanceGlobalMission(mission.Config().Type(),
                                                             MissionProgress{TimeSpan::FromSeconds(1000)}, SaveLater);
        // Guards the assumption that 1000 seconds are enough for whatever mission is current.
        ASSERT_TRUE(mission.IsComplete());
    }

    Property<bool> IsInFocusMode{false};
    CancellationSource Screen;
};

Task<> Play(double seconds, bool& isRunning, CancellationToken ct)
{
    isRunning = true;
    // Resets the flag however the coroutine ends, also when it is cancelled during the delay, so
    // false means that the loop has really gone.
    const Utils::Scope end{[&] { isRunning = false; }};
    co_await Delay(seconds);
}

Task<> Fail(CancellationToken ct)
{
    // Waits one frame, so that the error comes out of a loop that is already running and not out
    // of its start.
    co_await NextFrame();
    throw std::runtime_error("broken");
}
}

TEST(UniversalMetaRun, TheLoopPlaysOnUntilTheCoverOfTheFirstOtherGameIsUp)
{
    // Declared before the test object and so destroyed after it: a loop that is stopped only then
    // can still write to the flag.
    bool isRunning = false;
    MetaTest test;
    auto run = test.Meta().RunUntilNextGame([&](CancellationToken ct) { return Play(100, isRunning, ct); }, {});
    // The id matches in spite of the space, so this is a request for the game that is already
    // running and changes nothing.
    test.Request("Example Game");
    test.Advance(2);
    EXPECT_EQ(test.Block(), UIBlockType::None) << "this game is running already";

    test.Request("Home");
    // The first request counts, and this second one is dropped.
    test.Request("GameHub");
    test.Advance(0.05);
    // The loop still plays 0.05 seconds after the request. It is stopped only by the time the run
    // returns its result.
    EXPECT_TRUE(isRunning);
    EXPECT_EQ(test.Finish(std::move(run)), GameId("Home"));
    EXPECT_FALSE(isRunning);
}

TEST(UniversalMetaRun, ALoopThatEndsReturnsItsOwnGameUnlessAnotherWasChosen)
{
    bool isRunning = false;
    MetaTest test;
    const auto run = [&](double seconds)
    {
        // The number of seconds is copied, because the outer lambda has returned long before the
        // loop ends.
        return test.Meta().RunUntilNextGame([&, seconds](CancellationToken ct) { return Play(seconds, isRunning, ct); },
                                            {});
    };
    EXPECT_EQ(test.Finish(run(0), 0), GameId("ExampleGame"));
    EXPECT_THROW(test.Finish(test.Meta().RunUntilNextGame(Fail, {})), std::runtime_error);

    // A loop of 0.02 seconds ends by itself before the cover is up, since the test above still
    // sees one running after 0.05. The request was made in time all the same, so Home is returned
    // and not ExampleGame.
    auto overtaken = run(0.02);
    test.Request("Home");
    EXPECT_EQ(test.Finish(std::move(overtaken)), GameId("Home"));
}

TEST(UniversalMetaBusy, LastsUntilTheLastViewAndTheAdHaveEnded)
{
    std::vector<bool> blocked;
    MetaTest test;
    test.Meta().IsGameBlocked().Subscribe(test.Lifetime(), [&](bool isBlocked) { blocked.push_back(isBlocked); });
    // Each block is taken away in the statement that adds it, so each gives two entries. Together
    // with the first value that makes 1 + 2 + 2 = 5, and repeated values are not left out.
    test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::Overlay).reset();
    test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::Blocked).reset();
    EXPECT_THAT(blocked, ElementsAre(false,        // at first
                                     false, false, // the overlay does not count
                                     true, false));

    auto& ads = test.Get<IAdsController>();
    // Only a preloaded ad can be shown below.
    test.Finish(ads.TryPreloadRewardedAd({}));
    test.Meta().OpenShop("game");
    EXPECT_TRUE(test.Meta().IsBusy());
    EXPECT_TRUE(blocked.back());
    // The ad begins while the shop is open, so the two overlap. Closing the shop first must not
    // free the game.
    auto ad = ads.ShowPreloadedRewardedAd("test", {});
    test.Advance(0.5);
    test.Around().Close.Raise();
    EXPECT_TRUE(test.Meta().IsBusy());
    test.Finish(std::move(ad));
    EXPECT_FALSE(test.Meta().IsBusy());
    EXPECT_FALSE(blocked.back());
}

TEST(UniversalMetaPass, BlocksWhileItShowsSomethingAndRefreshesOnlyWhenItWasNotCancelled)
{
    MetaTest test;
    test.Around().HasDailyReward = true;
    // A reference, so the checks below see the flag as it is at their time.
    const auto& hasNewGames = test.Kit<MetaScreenState>().IsGameSelectionNotificationRequired;

    CancellationSource level;
    // The daily reward keeps this pass waiting until Close is raised or the token is cancelled.
    Task<> cancelled = test.Meta().HandleAnyPendingProcess(level.Token());
    EXPECT_EQ(test.Block(), UIBlockType::Blocked);
    // Finishes within a limit of 0 although the first pass still waits. A second ad block would
    // show that it had begun work of its own.
    test.Finish(test.Meta().HandleAnyPendingProcess({}), 0);
    EXPECT_EQ(test.Around().AdBlocks, 1) << "a second pass does nothing meanwhile";
    level.Cancel();
    // The block is given back during Cancel itself, before another frame has run.
    EXPECT_EQ(test.Around().AdBlocks, 0);
    EXPECT_THROW(test.Finish(std::move(cancelled)), Cancelled);
    EXPECT_EQ(test.Block(), UIBlockType::None);
    EXPECT_FALSE(test.Meta().IsBusy());
    EXPECT_FALSE(hasNewGames);

    Task<> whole = test.Meta().HandleAnyPendingProcess({});
    // Ends the second daily view. The pass goes on to the rating and then refreshes the flag,
    // which the cancelled one never reached.
    test.Around().Close.Raise();
    test.Finish(std::move(whole), 0);
    EXPECT_TRUE(hasNewGames);

    test.IsInFocusMode.Set(true);
    test.OpenScreen();
    // A daily reward is still due, but in focus mode the pass asks for nothing, so the list below
    // gains no entry.
    test.Finish(test.Meta().HandleAnyPendingProcess({}), 0);
    EXPECT_THAT(test.Around().Asked, ElementsAre("daily", "daily", "rating")) << "the last pass was in focus mode";
}

TEST(UniversalMetaTutorial, LeadsToTheGamesButtonAndWaitsForTheReturn)
{
    MetaTest test;
    test.OpenScreen();
    // Set once the screen is open, because the tutorial highlights a button of that screen.
    test.Around().IsTutorialDue = true;
    Task<> pass = test.Meta().HandleAnyPendingProcess({});
    test.Advance(1);
    test.SavePicture("MetaTutorial");
    // Some obstacle over the settings shows that the highlight leaves the player only the games
    // button.
    EXPECT_NE(Spot("UniversalMetaUI/_settingsButton").Look().Obstacle, "");
    test.Tap(GamesButton);
    test.Advance(1);
    // The press is noted with the tap. The return has to wait, because the games view stays open
    // until Close.
    EXPECT_EQ(test.Highlights("press"), 1);
    EXPECT_EQ(test.Highlights("return"), 0);

    test.Around().Close.Raise();
    test.Finish(std::move(pass));
    EXPECT_EQ(test.Highlights("return"), 1);

    {
        // While this object lives, time passes as it does under an advertisement. The five seconds
        // don't count as play, so the next pass belongs to the same break and shows no tutorial.
        // The 1.1 seconds after that pass do count, and the tutorial comes again.
        const Standstill advertisement;
        test.Advance(5);
    }
    test.Finish(test.Meta().HandleAnyPendingProcess({}));
    EXPECT_EQ(test.Highlights("start"), 1) << "whoever comes back may play on";
    test.Advance(1.1);
    pass = test.Meta().HandleAnyPendingProcess({});
    test.Advance(1);
    EXPECT_EQ(test.Highlights("start"), 2) << "in the next break";
    test.Tap(GamesButton);
    test.Advance(1);
    test.Around().Close.Raise();
    test.Finish(std::move(pass));

    // No pass is running, so the path is noted as organic-button and not as forced-button.
    test.Tap(GamesButton);
    EXPECT_THAT(test.Around().Asked, ElementsAre("forced-button", "games", "rating", // the first pass
                                                 "rating",                           // the second, in the same break
                                                 "forced-button", "games", "rating", // the third
                                                 "organic-button", "games"));        // of his own accord
}

TEST(UniversalMetaTutorial, LeavesALessonOfTheGameToComeAfterIt)
{
    constexpr const char* lesson = "UniversalMetaUI/_boostTokensButton";
    MetaTest test;
    test.OpenScreen();
    test.Around().IsTutorialDue = true;
    Task<> pass = test.Meta().HandleAnyPendingProcess({});
    test.Advance(1);
    // A second highlight is asked for while the tutorial's is on the screen. It has to wait and
    // must not cover the games button, which is tapped next.
    test.Kit<IHighlightController>().Highlight({}, {*UISystem::Find(lesson)}).Forget();
    test.Advance(1);
    test.Tap(GamesButton);
    test.Advance(1);
    test.Around().Close.Raise();
    test.Finish(std::move(pass));
    test.Advance(1);
    // Now the lesson's highlight is up: the games button is covered, and the lesson's own button
    // can be tapped.
    EXPECT_NE(Spot(GamesButton).Look().Obstacle, "");
    test.Tap(lesson);
}

TEST(UniversalMetaTutorial, NeverWaitsForAButtonThatCannotBePressed)
{
    // Before sets the state ahead of the pass. Meanwhile, where it is not null, acts one second
    // into it. IsBegun tells whether the tutorial is seen to start at all.
    const struct
    {
        const char* Name;
        bool IsBegun;
        void (*Before)(MetaTest&);
        void (*Meanwhile)(MetaTest&);
    } cases[] = {
        {"no screen", false, [](MetaTest&) {}, nullptr},
        {"locked in a promoted game", false,
         [](MetaTest& test)
         {
             test.OpenScreen();
             test.Around().IsPromoted = true;
             test.Around().IsLocked.Set(true);
         },
         nullptr},
        {"a screen without the button", false,
         [](MetaTest& test)
         {
             // The screen leaves the button out if the selection is not available when it opens.
             // Making it available afterwards lets the tutorial be due although there is nothing
             // to highlight.
             test.Around().IsAvailable = false;
             test.OpenScreen();
             test.Around().IsAvailable = true;
         },
         nullptr},
        {"the screen closes", true, [](MetaTest& test) { test.OpenScreen(); },
         [](MetaTest& test) { test.Screen.Cancel(); }},
        {"focus mode begins", true, [](MetaTest& test) { test.OpenScreen(); },
         [](MetaTest& test) { test.IsInFocusMode.Set(true); }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        MetaTest test;
        test.Around().IsTutorialDue = true;
        c.Before(test);
        Task<> pass = test.Meta().HandleAnyPendingProcess({});
        if (c.Meanwhile)
        {
            test.Advance(1);
            c.Meanwhile(test);
        }
        // A pass that still waited for the button would overrun this tenth of a second.
        test.Finish(std::move(pass), 0.1);
        test.Advance(1);
        EXPECT_EQ(test.Highlights("start"), c.IsBegun ? 1 : 0);
        EXPECT_EQ(test.Highlights("press") + test.Highlights("return"), 0);
        // Giving up the tutorial does not end the pass, which goes on to the rating in all five
        // cases.
        EXPECT_THAT(test.Around().Asked, ElementsAre("rating"));
        EXPECT_FALSE(test.IsShown("HighlightUtilityUI"));
        EXPECT_EQ(test.Block(), UIBlockType::None);
    }
}

TEST(UniversalMetaButtons, OpenTheirViewsButNotInFocusMode)
{
    MetaTest test{{.SavedState = R"("GameSelectionSaveState": { "HasSeenGameSelectionTutorial": true })"}};
    auto& flows = test.Kit<MetaScreenFlows>();
    test.OpenScreen();
    for (const char* const button : {"_starPassDisplay/_button", "_boostTokensButton", "_premiumCurrencyButton"})
    {
        // Features shows nothing on the screen, so the buttons stay within reach although none of
        // the views has been closed.
        test.Tap(std::string("UniversalMetaUI/") + button);
    }
    // The back key is pressed once with three views open and once after they have closed, and only
    // one of the two presses opens the list of games.
    flows.OnBackButton();
    test.Around().Close.Raise();
    flows.OnBackButton();
    test.Around().Close.Raise();
    // The exchange empties the list, so the check in focus mode starts from nothing.
    EXPECT_THAT(std::exchange(test.Around().Asked, {}),
                ElementsAre("road", "um_ui.bt_button", "um_ui.pc_button", "games"));

    test.IsInFocusMode.Set(true);
    flows.OnBackButton();
    EXPECT_THAT(test.Around().Asked, IsEmpty());
    for (const char* const button :
         {"_gameSelectionButton", "_settingsButton", "_boostTokensButton", "_premiumCurrencyButton"})
    {
        // The button itself is the obstacle: it is still in its place but cannot be pressed.
        EXPECT_EQ(Spot(std::string("UniversalMetaUI/") + button).Look().Obstacle, "is not interactable") << button;
    }

    test.IsInFocusMode.Set(false);
    // The settings are a real screen of the application and not a view of Features, so the test
    // can wait until they are shown.
    test.Tap("UniversalMetaUI/_settingsButton");
    test.AwaitShown("SettingsUI/_closeButton");
    EXPECT_TRUE(test.Meta().IsBusy());
}

TEST(UniversalMetaButtons, AFinishedMissionComesBackToBeClaimedOnceButNotOverThePlay)
{
    constexpr const char* panel = "UniversalMetaUI/_missionSystemDisplay";
    MetaTest test;
    test.OpenScreen();
    // The mission is not finished yet, so this tap claims nothing and leaves no entry in Asked.
    test.Tap("_missionSystemDisplay/_button");
    EXPECT_EQ(test.TextOf("_missionSystemDisplay/_gameTitleLabel"), "Global");
    test.Advance(1.4);
    EXPECT_FALSE(test.IsShown(panel)) << "a new mission is shown for a second";

    // Focus mode begins before the mission is finished, so the panel has to hold itself back until
    // the play is over.
    test.IsInFocusMode = true;
    test.FinishMission();
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(panel));

    test.IsInFocusMode = false;
    test.Advance(2);
    test.SavePicture("MetaMissionDone");
    EXPECT_TRUE(test.IsShown("_missionSystemDisplay/_missionProgressLabel"));
    const UIElement& claim = *UISystem::Find("_missionSystemDisplay/_claimState");
    // Noted while the panel is still large and compared after it has shrunk, eight seconds later.
    const Vector2 place = claim.ScreenCenter();
    test.Advance(8);
    test.SavePicture("MetaMission");
    EXPECT_TRUE(test.IsShown("_missionSystemDisplay/_claimState"));
    EXPECT_EQ(claim.ScreenCenter(), place) << "it would slip from under the finger";
    EXPECT_FALSE(test.IsShown("_missionSystemDisplay/_missionTaskLabel")) << "it would hide what he plays with";

    // Leaving and entering focus mode again must not unfold the panel a second time for the same
    // mission.
    test.IsInFocusMode = true;
    test.Advance(1);
    test.FinishMission(); // a finished mission goes on counting
    test.IsInFocusMode = false;
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("_missionSystemDisplay/_missionTaskLabel")) << "he has already seen it";
    test.Tap("_missionSystemDisplay/_button");
    // The claim of the first tap is still open, so the second adds nothing, and a single entry is
    // expected.
    test.Tap("_missionSystemDisplay/_button");
    EXPECT_THAT(test.Around().Asked, ElementsAre("universal-meta-ui"));
}

TEST(UniversalMetaButtons, AFinishedMissionDoesNotShrinkUnderTheFinger)
{
    MetaTest test;
    test.OpenScreen();
    test.FinishMission();
    // Without a reaction time the finger comes down at the chosen moment and not some time after
    // it.
    test.Reaction = 0;
    test.Advance(3.1); // the panel is about to shrink
    // The finger rests on the button for half a second, during which the panel was due to shrink.
    // The touch has to count as a claim nevertheless.
    test.Hold("_missionSystemDisplay/_button", 0.5);
    EXPECT_THAT(test.Around().Asked, ElementsAre("universal-meta-ui"));
}

TEST(UniversalMetaButtons, AMissionsPanelGoesAlsoWhenThePlayerGoesOnTouchingItsPlace)
{
    // Touch is how long the finger stays down and Pause how long it is away, both in seconds.
    const struct
    {
        const char* Name;
        double Touch;
        double Pause;
    } cases[] = {{"taps", 0.05, 0.2}, {"swipes", 0.8, 0.1}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        MetaTest test;
        test.OpenScreen();
        test.AwaitShown("_missionSystemDisplay/_button");
        Input& input = test.GetEngine().Get<Input>();
        // Read once while the panel is shown. The touches go to this pixel even after the button
        // has left, which Tap could not do.
        const Vector2 place = Spot{"_missionSystemDisplay/_button"}.Look().Pixel;
        // A tap takes 0.25 seconds with its pause, so ten fill the 2.5 seconds; a swipe takes 0.9,
        // so three run to 2.7.
        for (double time = 0; time < 2.5; time += c.Touch + c.Pause)
        {
            input.Post(FingerDown{0, place});
            test.Advance(c.Touch);
            input.Post(FingerUp{0, place});
            test.Advance(c.Pause);
        }
        EXPECT_FALSE(test.IsShown("_missionSystemDisplay/_button"));
    }
}

TEST(UniversalMetaButtons, HisGameGoesOnOnceTheScreensOfAClaimHaveGone)
{
    MetaTest test;
    test.OpenScreen();
    test.FinishMission();
    // Features keeps the claim open until Close, so it lasts through everything that follows up to
    // the end.
    test.Tap("_missionSystemDisplay/_button");
    // Stands in for the block that the screens of a claim would hold, and is kept until the test
    // ends.
    const auto claim = test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::Blocked);
    EXPECT_TRUE(test.Meta().IsBusy());

    // The settings take the part of the reward's screen.
    auto freeInput = test.Get<IUIBlockerController>().AddUIBlock(UIBlockType::None);
    // The None block was added last and lets this tap through in spite of the older block.
    test.Tap("UniversalMetaUI/_settingsButton");
    freeInput.reset();
    test.Tap("SettingsUI/_closeButton");
    test.Advance(1);
    // The claim and its block both still exist, but the last screen has gone, and that is what
    // gives the play back.
    EXPECT_FALSE(test.Meta().IsBusy());
    EXPECT_EQ(test.Block(), UIBlockType::None);

    test.Around().Close.Raise();
    // With the claim over, nothing lifts the older block any more, and it takes effect again.
    EXPECT_EQ(test.Block(), UIBlockType::Blocked);
}

TEST(UniversalMetaServices, StarsAreBookedAtOnceAndTheCounterFollowsWhenTheyHaveLanded)
{
    MetaTest test;
    test.OpenScreen();
    const char* const progress = "UniversalMetaUI/_progressLabel";
    test.Advance(1.5);
    EXPECT_FALSE(test.IsShown(progress));

    Task<> flight = test.GainStars(3);
    // The saved state has the stars as soon as the call returns, before a single frame has run.
    EXPECT_EQ(test.State().MissionRoadSaveState->TryGetStarsGainedByGameId(GameId("ExampleGame")), 3);
    test.Advance(1.2);
    test.SavePicture("MetaStars");
    // After 1.2 seconds the stars are still under way, so the label has the old number. It changes
    // by the time the flight's task is done.
    EXPECT_EQ(test.TextOf(progress), "0/5");
    test.Finish(std::move(flight));
    EXPECT_EQ(test.TextOf(progress), "3/5");

    // 3 and 4 make 7. The first level takes 5, which leaves 2 of the 15 that the second takes.
    flight = test.GainStars(4);
    test.Advance(0.5);
    // The level has been gained in the books but not on the screen, because its stars are still
    // flying.
    EXPECT_EQ(test.TextOf("UniversalMetaUI/_levelLabel"), "Lv.1");
    test.Finish(std::move(flight));
    test.Advance(0.15);
    test.SavePicture("MetaFlash");
    test.Advance(3);
    // The counter stays, because a reward can be claimed.
    EXPECT_EQ(test.TextOf("UniversalMetaUI/_levelLabel"), "Lv.2");
    EXPECT_EQ(test.TextOf(progress), "2/15");
    EXPECT_TRUE(test.IsShown(progress));

    const auto opacityOf = [](const std::string& element)
    { return OpacityOfGroups(&UISystem::Find("UniversalMetaUI/" + element)->GetNode()); };
    EXPECT_EQ(opacityOf("_claimRewardCanvasGroup"), 1) << "the stars have landed";

    // This flight has a lead of 0.15 seconds on the next, so the second begins while the display
    // is already changing. The claim sign must be gone completely and not stop halfway.
    test.GainStars(1).Forget();
    test.Advance(0.15);
    flight = test.GainStars(1);
    test.Advance(0.5);
    EXPECT_EQ(opacityOf("_claimRewardCanvasGroup"), 0) << "it would lie half visible over the points";
    test.Finish(std::move(flight));
    test.Advance(2);

    // The counter is in view when focus mode begins. Its points and bar stay over the game, while
    // the level, the claim sign and the button go.
    test.IsInFocusMode = true;
    test.Advance(1);
    EXPECT_EQ(opacityOf("_claimRewardCanvasGroup"), 0);
    test.SavePicture("MetaStarsInFocusMode");
    EXPECT_EQ(opacityOf("_progressLabel"), 1) << "it was in view";
    EXPECT_EQ(opacityOf("_levelLabel"), 0) << "only its bar is left over the game";
    EXPECT_FALSE(test.IsShown("_starPassDisplay/_button")) << "it would take the game's touches";
    test.IsInFocusMode = false;
    test.Advance(2);
    EXPECT_EQ(opacityOf("_claimRewardCanvasGroup"), 1);
}

TEST(UniversalMetaServices, TheStarBarNeverRunsBackwardsWithinALevel)
{
    // One completed step puts him on the level that takes 15 stars, and he has 12 of them.
    MetaTest test{{.SavedState = R"("MissionRoadSaveState": { "CompletedStepsCount": 1, "StarCount": 12 })"}};
    test.OpenScreen();
    constexpr float starsOfLevel = 15;
    float shown = 12;
    const auto watch = [&](double seconds)
    {
        for (double time = 0; time < seconds; time += 0.05)
        {
            test.Advance(0.05);
            // Each flight counts on a copy of the bar, and the last one lies on top.
            const auto* const bar = FindAllInScenes<UniversalMetaPassTweenedIconsExtension>(Search::Active)
                                        .back()
                                        ->GetNode()
                                        .GetBelow<Slider>(Search::All);
            // A bar of another level has another maximum and may start low again, so only bars of
            // this level are compared.
            if (bar->Max() == starsOfLevel)
            {
                // The exchange stores the new value and returns the old one, so each sample is
                // measured against the one before it.
                ASSERT_GE(bar->Value(), std::exchange(shown, bar->Value()));
            }
        }
    };
    // Both are more than the level has room for.
    test.GainStars(8).Forget();
    watch(1.5);
    test.GainStars(5).Forget();
    watch(5);
    // The last bar seen for this level was full, so the counting did not break off when the level
    // changed.
    EXPECT_EQ(shown, starsOfLevel);
    // 12 and 8 make 20, which fills the level of 15 and leaves 5. The other 5 bring that to 10 of
    // the 20 for the next level.
    EXPECT_EQ(test.TextOf("UniversalMetaUI/_progressLabel"), "10/20");
}

TEST(UniversalMetaServices, StarsThatWereHeldBackBringTheirCounterBackAndAreCountedThen)
{
    MetaTest test;
    test.OpenScreen();
    const auto& counter = test.Get<IMissionRoadController>().GenericTweenedIconsTargetKey();
    // Twice two stars stay below the 5 of the first level, so no reward keeps the counter in view
    // and it can leave after each round.
    for (const auto& [before, after] : {std::pair{"0/5", "2/5"}, std::pair{"2/5", "4/5"}})
    {
        SCOPED_TRACE(after);
        // While this scope is held, stars for the counter don't fly, and the counter stays away
        // even after five seconds.
        auto held = test.Get<ITweenedIconsController>().SuspendAnimationsFor(counter, {});
        test.GainStars(2).Forget();
        test.Advance(5);
        EXPECT_FALSE(test.IsShown("UniversalMetaUI/_levelLabel"));

        held.reset();
        test.Advance(0.5);
        EXPECT_TRUE(test.IsShown("UniversalMetaUI/_levelLabel"));
        // Read from the layer of the flying icons, because a flight counts on its own copy of the
        // counter. That copy has to start from the old number although the stars are booked
        // already.
        EXPECT_EQ(test.TextOf("TweenedIconsUIRoot/_progressLabel"), before);
        test.Advance(2);
        EXPECT_EQ(test.TextOf("UniversalMetaUI/_progressLabel"), after);
        test.Advance(3);
        EXPECT_FALSE(test.IsShown("UniversalMetaUI/_levelLabel"));
    }
}

TEST(UniversalMetaServices, TheStarsOfARewardAreCountedWhenTheyHaveLanded)
{
    MetaTest test;
    test.OpenScreen();
    // These stars come as a reward of the application and not through GainStarPassPoints, but they
    // have to count up in the same way.
    const AmountRewardConfig<IMissionRoadPointsRewardConfig> two{2};
    for (const auto& [before, after] : {std::pair{"0/5", "2/5"}, std::pair{"2/5", "4/5"}})
    {
        SCOPED_TRACE(after);
        Task<> claim = test.Get<IRewardsController>().ClaimReward(two, "chest", {}, {});
        test.AwaitShown("MissionRoadPointsRewardUI/_continueButton");
        // The reward's screen stays open for two seconds, during which the counter must not run
        // ahead of the stars.
        test.Advance(2);
        EXPECT_EQ(test.TextOf("UniversalMetaUI/_progressLabel"), before);
        test.Tap("MissionRoadPointsRewardUI/_continueButton");
        test.Finish(std::move(claim));
        EXPECT_EQ(test.TextOf("UniversalMetaUI/_progressLabel"), after);
    }
}

TEST(UniversalMetaServices, StarsThatWereHeldBackEndWithTheirGame)
{
    MetaTest test;
    test.OpenScreen();
    // Taken from the application, as is the counter's key, so both can still be used once the
    // game's container is gone.
    auto& icons = test.Get<ITweenedIconsController>();
    const auto& counter = test.Get<IMissionRoadController>().GenericTweenedIconsTargetKey();
    test.GainStars(1).Forget(); // flies
    const auto held = icons.SuspendAnimationsFor(counter, {});
    test.GainStars(1).Forget(); // is held back

    // Ends the game with one flight in the air and another held back.
    test.Game.reset();
    EXPECT_FALSE(icons.IsPlayingAnimationFor(counter));
    // Resuming would start the held flight. Its game has gone, so it must be over at once and
    // without a search for a source or target.
    test.Finish(held->Resume(), 0);
    EXPECT_EQ(test.CountLogged("not found"), 0);

    // Nor do the road's own stars find the game's source any more.
    struct Nowhere final : ITweenedIconsTarget
    {
        ITweenedIconsTargetClone* Clone(Node&) const override { return nullptr; }
    } nowhere;
    // Registers a target for the key again, so that only the source is missing and the single log
    // entry can be put down to it.
    const Utils::Scope target = icons.RegisterTarget(counter, nowhere);
    test.Finish(icons.PlayAnimation(test.Get<IMissionRoadController>().GenericTweenedIconsSourceKey(), counter, 1, {}));
    EXPECT_EQ(test.CountLogged("not found"), 1);
}

TEST(UniversalMetaServices, TokensAreSpentAlthoughNoCounterIsThereForThem)
{
    MetaTest test{{.SavedState = R"("BoostTokens": { "TokenCount": 3 })"}};
    test.OpenScreen();
    EXPECT_TRUE(test.Finish(test.SpendTokens(2)));
    EXPECT_EQ(test.Get<IBoostTokensController>().TokensCount(), 1);

    // The task waits on the offer of more tokens and gives false once that is closed without a
    // purchase.
    auto declined = test.SpendTokens(2); // only one is left
    test.Tap("BoostTokensUpsellPopupUI/_closeButton");
    EXPECT_FALSE(test.Finish(std::move(declined)));
    // No counter is registered for the tokens, and the log shows that none was looked for in vain.
    EXPECT_EQ(test.CountLogged("not found"), 0);
}

TEST(UniversalMetaCheats, TheWindowStaysForThisGameAndComesBackOnlyIfItWasNotSwitchedOff)
{
    MetaTest test{
        {.SavedState = R"("GameSelectionSaveState": { "LastGameCrossPromotionTime": "2025-01-01T00:00:00Z" })",
         .Engine = {.HasDeveloperTools = true}}};
    const auto beginAnotherGame = [&]
    {
        // Replacing the container ends the old game. Features is not bound again, so the new meta
        // layer works with the application's own controllers.
        test.Game = Container::Create(&ApplicationServices());
        // The new container starts empty, so the game's id has to be there before the installer is
        // built.
        test.Game->BindValue(GameId("ExampleGame"));
        test.Build<UniversalMetaInstaller>();
        test.Advance(0.5);
    };
    const auto press = [&](const std::string& button)
    {
        // Chosen before the key opens the cheats, so that they come up with this page.
        test.Get<ICheatsController>().SetPreferredCheatsPageUI(ComponentTypeOf<UniversalMetaCheatsPageUI>());
        test.PressKey(Key::Q);
        test.Tap("Universal meta/" + button);
        test.SavePicture("MetaCheats");
        // The same key closes the cheats again, so that they don't cover the window in the checks
        // that follow.
        test.PressKey(Key::Q);
        test.Advance(0.5);
    };
    const char* const window = "CheatFloatingButtonWindow/_window";

    press("_skipGamePromotionCooldownButton");
    // The saved state had a time here, so an empty value proves that the button took effect.
    EXPECT_FALSE(test.State().GameSelectionSaveState->LastGameCrossPromotionTime);
    press("_showOverlayButton");
    beginAnotherGame();
    // The window was switched on in the previous game and comes up in this one without another
    // press.
    ASSERT_TRUE(test.IsShown(window));
    test.SavePicture("MetaCheatWindow");
    test.Tap("CheatFloatingButtonWindow/_minimizeButton");
    EXPECT_EQ(test.TextOf("CheatFloatingButtonWindow/_minimizeButton"), "Show");

    // The second press switches the window off for the games to come. It stays in view for this
    // one and is missing only after the next has begun.
    press("_showOverlayButton");
    EXPECT_TRUE(test.IsShown(window));
    beginAnotherGame();
    EXPECT_FALSE(test.IsShown(window));

    // The page belongs to the game, so without one the cheats open without it.
    test.Game.reset();
    test.PressKey(Key::Q);
    test.Advance(0.5);
    EXPECT_FALSE(test.IsShown("Universal meta/_showOverlayButton"));
}
}
