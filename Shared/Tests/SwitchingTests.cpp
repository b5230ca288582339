/*
 * Plays whole sessions, moving between games and through the shell's screens, and checks what a
 * game leaves behind, which screen lies on top and which buttons can be reached. The saved state
 * given to a YardTest decides which games are unlocked and which passes are due. The test then
 * acts as the player with Tap, Back and LeaveForGame, or calls SwitchToHome to change games at a
 * moment when no button would allow it. Inventory puts scenes, screens, blocks, subscriptions,
 * tweens and tasks into one sorted list, so that two moments can be compared.
 */
#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/Popups/NoticeUI.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Testing/ShellScreens.h"
#include "Shared/Tests/YardTest.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
// A piece of a JSON object without its braces, so that further members can be appended, as Engaged
// is with its leading comma.
constexpr const char* BothGames = R"("UnlockedGames": ["examplegame", "home"])";
// So far that the tutorial of the games button is due, and then an offer.
constexpr const char* FarOnTheRoad =
    R"("UnlockedGames": ["examplegame", "home"], "MissionRoadSaveState": { "CompletedStepsCount": 6 })";

// Asked for a rating as soon as nothing else is due.
constexpr const char* Engaged = R"(, "MissionSystemSaveState": { "CompletedMissionsCount": 99 })";

// Any screen with a button will do for a game's own.
constexpr const char* Notice = "Application/CelebrationUI";
constexpr const char* NoticeButton = "CelebrationUI/_continueButton";

// Gives an empty string while no active context is found, so a wait for a game's name simply goes
// on during the change.
std::string RunningGame()
{
    const auto* const game = FindInScenes<YardContext>(Search::Active);
    return game ? *game->GetGameId().Value() : "";
}

// Goes to the other game at once, whatever is on the screen.
void SwitchToHome(const YardTest& yard)
{
    // Raising the request directly needs no button, so it also works under a covering screen or
    // while a game is still loading.
    yard.Get<IGameSelectionController>().NextGameRequested().Raise(GameId("Home"));
}

// All that a game could leave behind.
std::vector<std::string> Inventory(const YardTest& yard)
{
    std::vector<std::string> inventory;
    // The number of roots is part of the entry, so a stray node in a scene that stays is noticed
    // too.
    for (const Scene& scene : Scene::All())
    {
        inventory.push_back(fmt::format("scene {} with {} roots", scene.Name(), scene.Roots().size()));
    }
    // Search::All includes inactive screens, so one that was merely hidden still counts.
    for (const UIRootBase* screen : FindAllInScenes<UIRootBase>(Search::All))
    {
        inventory.push_back(screen->GetNode().Name());
    }
    inventory.push_back(
        fmt::format("block {}", static_cast<int>(yard.Get<IUIBlockerController>().CurrentBlockType().Get())));
    inventory.push_back(fmt::format("{} subscriptions", Corvalenta::Detail::SubscriberList::TotalCount()));
    inventory.push_back(fmt::format("{} tweens", RunningTweenCount()));
    // These include the handles that dress characters, because a task keeps each of them.
    inventory.push_back(fmt::format("{} tasks", Corvalenta::Detail::TaskRuntime::Current()->LiveTaskCount()));
    // The order in which scenes and screens are found may differ between two visits; once sorted,
    // equal lists mean equal contents.
    std::ranges::sort(inventory);
    return inventory;
}
}

TEST(Switching, NothingOfAGameIsLeftHoweverItWasLeft)
{
    // No mission of play time, which would be finished sooner or later and show its panel.
    YardTest yard{
        {.SavedState = std::string(FarOnTheRoad) + R"(, "MissionSystemSaveState": { "CurrentMissionIndex": 1 })",
         .Engine = {.HasDeveloperTools = true}}};
    const auto there = [&]
    {
        LeaveForGame(yard, "Home");
        yard.AwaitYard();
    };
    const auto back = [&]
    {
        LeaveForGame(yard, "ExampleGame");
        yard.AwaitYard();
        // The mission's panel has gone by then.
        yard.Advance(4);
    };

    // The player leaves by the button that the tutorial highlights.
    yard.Kit<YardController>().RunsPendingPasses = true;
    there();
    EXPECT_EQ(yard.CountLogged("s_um_highlight_game_selection_press"), 1);
    back();
    // Taken after one trip there and back, so whatever the first visit sets up for good is already
    // in the list and doesn't count as left behind.
    const std::vector<std::string> before = Inventory(yard);

    for (int round = 0; round < 3; ++round)
    {
        SCOPED_TRACE(round);
        there();
        back();
        EXPECT_EQ(Inventory(yard), before);

        // The player leaves while stars are flying.
        yard.OnTouch = [&]
        { yard.Kit<IUniversalMetaController>().GainStarPassPoints(1, "test", FromMiddleOfScreen, {}).Forget(); };
        // The handler starts a flight of stars when the player touches something on his way out.
        // It is removed afterwards so that the later trips of this round are free of stars.
        there();
        yard.OnTouch = nullptr;

        // The game ends while its scene is still loading, after a different number of frames in each round. No finger
        // is as quick as that.
        LeaveForGame(yard, "ExampleGame");
        // Waits 0, 0.05 and 0.1 seconds in the three rounds, so the request meets the load at
        // different stages.
        yard.Advance(round * 0.05);
        SwitchToHome(yard);
        // The request must win over the game that was still loading, because back() sets out from
        // Home.
        yard.Await([] { return RunningGame() == "Home"; }, "the other game runs");
        yard.AwaitYard();
        back();
        EXPECT_EQ(Inventory(yard), before);
    }
}

TEST(Switching, NothingMoreOfAGamesPassComesOverTheNextGame)
{
    for (const int frameRate : {30, 60})
    {
        SCOPED_TRACE(frameRate);
        // The tutorial, the offer and the rating are all due, so each of them would show up in
        // Home if the old game's pass went on.
        YardTest yard{{.SavedState = std::string(FarOnTheRoad) + Engaged}};
        // A frame lasts about 0.033 seconds at 30 and 0.017 at 60, so the same switch is cut into
        // different steps.
        yard.GetEngine().GetClock().SetFrameTime(1.0 / frameRate);
        yard.Kit<YardController>().RunsPendingPasses = true;
        LeaveForGame(yard, "Home");
        yard.AwaitYard();
        yard.Advance(2);
        EXPECT_EQ(yard.CountLogged("s_um_highlight_game_selection_press"), 1);
        EXPECT_EQ(yard.CountLogged("s_um_highlight_game_selection_return"), 0);
        EXPECT_EQ(yard.CountLogged("shop_upsell_open"), 0);
        EXPECT_EQ(std::ranges::count(Inventory(yard), "AppRatingFlow"), 0);
    }
}

TEST(Switching, AScreenOfTheShellThatOutlivesAGameLiesAboveTheNext)
{
    YardTest yard{{.SavedState = BothGames}};
    // Get resolves from the application and Kit from the running game. This notice therefore
    // outlives the game, unlike the one in AGamesScreenEndsWithItWhateverItsToken.
    yard.Get<IUIController>()
        .ShowUI(std::make_shared<NoticeUIHandle>(Notice, /*isBlockingLowerUI=*/false), {})
        .Forget();
    yard.Get<ISettingsController>().ShowSettingsUI({}).Forget();
    yard.Advance(1);
    SwitchToHome(yard);
    yard.Await([] { return RunningGame() == "Home"; }, "the other game runs", 2);
    yard.AwaitYard();

    // The taps follow the stack from the top: the settings opened last, then the notice, then the
    // new game's own button below both.
    yard.Tap("SettingsUI/_closeButton");
    yard.Tap(NoticeButton);
    yard.Tap("UniversalMetaUI/_settingsButton");
}

TEST(Switching, TheNextGameDoesNotAskForARatingThatIsStillAskedFor)
{
    YardTest yard{{.SavedState = std::string(BothGames) + Engaged}};
    yard.Kit<YardController>().RunsPendingPasses = true;
    // The rating is left unanswered, so it is still open when the next game begins its passes.
    yard.AwaitShown("AppRatingFlow/_yesButton");
    SwitchToHome(yard);
    yard.Await([] { return RunningGame() == "Home"; }, "the other game runs", 3);
    yard.AwaitYard();
    // The flag belongs to one game's controller, so it has to be set again for Home.
    yard.Kit<YardController>().RunsPendingPasses = true;
    yard.Advance(1);
    // A count of 2 would mean that Home had asked again while the first question was still open.
    EXPECT_EQ(std::ranges::count(Inventory(yard), "AppRatingFlow"), 1);

    DealWithMetaLayer(yard);
    yard.Tap("UniversalMetaUI/_settingsButton");
}

TEST(Switching, WhatAGameOpensWhileTheListIsShownWaitsBelowIt)
{
    YardTest yard{{.SavedState = BothGames}};
    yard.Back();
    yard.Await(IsSelectionReady, "the games are shown");
    // Kit makes this a screen of the game. It is asked for with the list already shown and must
    // slip in below it.
    yard.Kit<IUIController>().ShowUI(std::make_shared<NoticeUIHandle>(Notice, /*isBlockingLowerUI=*/true), {}).Forget();
    yard.Advance(1);
    yard.Kit<IHighlightController>().Highlight({}, {*UISystem::Find(NoticeButton)}).Forget();
    yard.Advance(1);
    yard.SavePicture("ListByTheBackKey");

    // The list must stay usable while the game's notice and highlight wait: a game's page is
    // opened and closed again, and only then does the player continue.
    yard.Tap("_allGamesContainer/home");
    yard.Tap("SingleGameUI/_closeButton");
    yard.Tap("UniversalBottomMetaBar/_continueButton");
    yard.Advance(1);
    EXPECT_FALSE(yard.IsShown("UniversalBottomMetaBar/_continueButton"));
    // With the list gone, the highlight is on top and lets the notice's button through.
    EXPECT_EQ(TopShellScreen()->ShownHandle()->AddressableKey(), "Application/HighlightUtilityUI");
    yard.Tap(NoticeButton);
}

TEST(Switching, TheListHasItsContinueAlsoOverAReward)
{
    const BoostTokensRewardConfig tokens{2};
    YardTest yard{{.SavedState = BothGames}};
    // The task lasts until its reward has been dealt with, so it is finished at the very end,
    // after the purchase and the list.
    Task<> claim = yard.Get<IRewardsController>().ClaimReward(tokens, "test", {}, {});
    yard.Advance(2);
    yard.Back();
    yard.Await(IsSelectionReady, "the games are shown");
    // What the player gets above the list ends before the reward below it.
    const PremiumCurrencyRewardConfig gems{3};
    Task<> purchase = yard.Get<IRewardsController>().ClaimReward(gems, "test", {}, {});
    yard.Tap("PremiumCurrencyRewardsUI/_continueButton");
    yard.Finish(std::move(purchase));
    yard.Tap("UniversalBottomMetaBar/_continueButton");
    DealWithMetaLayer(yard);
    yard.Finish(std::move(claim));
}

TEST(Switching, TheDaysGiftLiesAboveTheListThatHasClosedItsCalendar)
{
    // Daily rewards begin when seven steps of the road are completed.
    YardTest yard{{.SavedState = std::string(BothGames) + R"(, "MissionRoadSaveState": { "CompletedStepsCount": 7 })"}};
    yard.Kit<YardController>().RunsPendingPasses = true;
    yard.AwaitShown("DailyLoginRewardsUI/_claimButton");
    // The list closes the calendar, but the day's gift still comes and lies above the list. That
    // is why its Continue is tapped before the one of the bar.
    yard.Back();
    yard.Tap("PremiumCurrencyRewardsUI/_continueButton");
    yard.Tap("NotificationPermissionsWindow/_declineNotificationButton");
    yard.Tap("UniversalBottomMetaBar/_continueButton");
}

TEST(Switching, AGamesScreenEndsWithItWhateverItsToken)
{
    YardTest yard{{.SavedState = BothGames}};
    const auto notice = std::make_shared<NoticeUIHandle>(Notice, /*isBlockingLowerUI=*/false);
    // The token is an empty one that nobody can cancel, so only the end of the game can bring the
    // handle to Cancelled.
    yard.Kit<IUIController>().ShowUI(notice, {}).Forget();
    SwitchToHome(yard);
    yard.Await([] { return RunningGame() == "Home"; }, "the other game runs", 2);
    EXPECT_EQ(notice->State(), UIState::Cancelled);
}

TEST(Switching, AGameThatIsChosenAfterTheBackKeyRunsToo)
{
    YardTest yard{{.SavedState = BothGames}};
    // The back key has to open the list in focus mode as well, and the game chosen there has to
    // run.
    yard.Kit<YardController>().IsInFocusMode.Set(true);
    yard.Back();
    yard.Advance(1.5);
    yard.Tap("_allGamesContainer/home");
    yard.Tap("SingleGameUI/_playButton");
    yard.Await([] { return RunningGame() == "Home"; }, "the other game runs", 2);
}

TEST(Switching, TheProgramEndsWithoutAnErrorWhileAScreenOfTheGameIsLoading)
{
    // The yard is destroyed at the end of each turn, 0 to 3 frames after the shop was asked for.
    // Ending without an error is the whole check, so nothing else is asserted.
    for (int frames = 0; frames < 4; ++frames)
    {
        YardTest yard{{.SavedState = BothGames}};
        yard.Kit<IUniversalMetaController>().OpenShop("test");
        for (int i = 0; i < frames; ++i)
        {
            yard.GetEngine().RunFrame();
        }
    }
}

TEST(PendingPasses, ShowAllThatWaitsAndInEveryFrameLeaveButtonsAndAHeldJoystickAlive)
{
    int releases = 0;
    YardTest yard{{.SavedState = FarOnTheRoad}};
    DealWithMetaLayer(yard);
    yard.Kit<YardController>().RunsPendingPasses = true;
    // `Advance` would not do: the player answers the shell's screens only while he waits for something.
    yard.AdvanceUntil([] { return false; }, 20);
    // Passes run again and again during these 20 seconds, yet the tutorial and the offer come only
    // once each.
    EXPECT_EQ(yard.CountLogged("s_um_highlight_game_selection_return"), 1);
    EXPECT_EQ(yard.CountLogged("shop_upsell_open"), 1);
    EXPECT_EQ(RunningGame(), "ExampleGame");
    yard.SavePicture("MetaOffers");

    // From here on nobody answers screens during a wait, so one that still came up would stay in
    // the way of the steps below.
    yard.OnWaiting = nullptr;
    // The limit is 0, because a pass with nothing left to show has to be over at once.
    yard.Finish(yard.Kit<IUniversalMetaController>().HandleAnyPendingProcess({}), 0);
    // A pass that took the input away even for one frame would let go of the joystick, and the
    // count would rise above 0.
    const Subscription listening = yard.Kit<IJoystickController>().Released().Subscribe([&] { ++releases; });
    yard.Steer(0, -1);
    yard.Advance(1);
    EXPECT_EQ(releases, 0);
    EXPECT_LT(yard.Place().z, -4);
    yard.Tap("UniversalMetaUI/_settingsButton");
    yard.AwaitShown("SettingsUI/_closeButton");
}

TEST(MetaPlay, ScrollsToACardAtTheEndOfALongList)
{
    std::string games;
    for (const char* const game : {"RaraDuvavad", "GrowthEater", "DedozIvozir", "RovivOvoduze", "VerurAvivezer",
                                   "ZazerOrivuv", "DodorEvovuv", "RiviRuzozu", "ZiruvAridi", "TownMerge", "VarIvur"})
    {
        // The separator is empty for the first game and a comma for the others, so the pieces form
        // a valid array inside the brackets added below. Doubled braces are literal ones for fmt.
        games += fmt::format(
            R"({1}{{ "key": "{0}/Context", "template": {{ "base": "Home/Context", "YardContext": {{ "id": "{0}" }} }} }})",
            game, games.empty() ? "" : ",");
    }
    // VarIvur is the last of the added games and is unlocked, so the player has to scroll to reach
    // its card.
    YardTest yard{{.SavedState = R"("UnlockedGames": ["examplegame", "raraduvavad", "growtheater", "home", "varivur"])",
                   .Assets = "[" + games + "]"}};
    DealWithMetaLayer(yard);
    LeaveForGame(yard, "VarIvur");
    EXPECT_EQ(RunningGame(), "VarIvur");
}

TEST(MetaPlay, TakesWhatIsFreeAndBuysNothing)
{
    YardTest yard{{.SavedState = R"("PremiumCurrency": 5000)"}};
    DealWithMetaLayer(yard);
    auto& chests = yard.Get<IChestRewardsController>();
    constexpr int chestCount = 6; // more than fit into the three slots
    // Each turn adds the progress of a whole chest, so every one of them earns a chest even when
    // the slots are full.
    for (int chest = 0; chest < chestCount; ++chest)
    {
        yard.Finish(chests.ShowChestRewardProgress(
                        chests.IncreaseChestProgression(GameId("ExampleGame"), Utils::Permille::Whole),
                        /*openingDelay=*/0.5f, "test", {}),
                    2);
    }
    yard.Finish(yard.Get<IDailyLoginRewardsController>().ShowDailyRewardWindow({}), 2);
    EXPECT_TRUE(yard.Finish(yard.Get<IBoostTokensController>().TryProvideFreeTutorialTokens({}), 2));
    // More tokens than the player owns are asked for and he buys none, so the answer is false.
    EXPECT_FALSE(yard.Finish(yard.Kit<IUniversalMetaController>().TrySpendBoostTokens(
                                 500, {}, "test", /*isForcedUsage=*/false, FromMiddleOfScreen, {}),
                             2));
    yard.Finish(yard.Get<IPremiumIAPBundleController>().ShowUpsellPopupForNoAds("test", {}), 2);
    // Rewards may have added to the 5000, so the check is only that nothing was spent.
    EXPECT_GE(yard.Get<IPremiumCurrencyController>().CurrentAmount(), 5000);
}

TEST(MetaPlay, TimeUnderAnAdIsExcusedAndAStrangeScreenIsNamed)
{
    YardTest yard;
    DealWithMetaLayer(yard);
    auto& ads = yard.Get<IAdsController>();
    yard.Finish(ads.TryPreloadInterstitialAd({}));
    ads.ShowPreloadedInterstitialAd("test", {}).Forget();
    yard.Advance(0.5);
    // The walk begins half a second into the ad. Its limit of 1.5 seconds holds because the time
    // under the ad is not counted.
    yard.WalkTo({0, 0, -2}, {.Limit = 1.5});

    yard.Tap("UniversalMetaUI/_settingsButton");
    // The test opened the settings itself, and the walk has no answer to them, so it stops with an
    // error that names the screen.
    EXPECT_THAT([&] { yard.WalkTo({0, 0, 2}); },
                testing::ThrowsMessage<PlayerError>(testing::HasSubstr("what to do with SettingsUI")));
}
}
