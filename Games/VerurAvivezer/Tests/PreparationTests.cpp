/*
 * Plays through what happens between battles and compares the saved record, the reports and the
 * visible screens with what the player should have got. A test can start TussleTest from a
 * fragment of the record's JSON, from state of the shell, with replaced assets or with developer
 * tools, and then drives the game by taps and waits. The record is read after those steps, so a
 * check covers the path from the button to the save. The last test runs no game: it shows single
 * screens with hand-made values and reads their results or the presses they pass on.
 */
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Tasks/TaskScope.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleUI.h"
#include "Games/VerurAvivezer/Scripts/MainMenu/MainMenuUI.h"
#include "Games/VerurAvivezer/Scripts/ResultPhase/ResultUI.h"
#include "Games/VerurAvivezer/Tests/TussleTest.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include <gtest/gtest.h>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Six battles without any tutorial, and coins for everything that the tutorials make the player buy.
const std::string Untaught = R"("TotalBattlesCompletedCount": 6, "GameCurrency": 2400)";

// Keeps the presses of section buttons in their order and ignores the other buttons.
struct MenuPresses final : MainMenuUIHandle::ICallbacks
{
    void OnStartBattleButtonPressed() override {}
    void OnSectionButtonPressed(MainMenuSection section) override { Sections.push_back(section); }
    void OnPreviousAgeButtonPressed() override {}
    void OnNextAgeButtonPressed() override {}

    std::vector<MainMenuSection> Sections;
};
}

// Plays rounds until all lessons are reported and a second age is unlocked, or until time runs
// out. The conditions are looked at between rounds, so a round that begins in minute 19 may end
// after minute 20 and fail the last check.
TEST(VerurAvivezerCareer, ANewcomerLearnsEverythingAndEvolvesWithinTwentyMinutes)
{
    constexpr int allLessons = 9;
    TussleTest test;
    const auto minutes = [&] { return test.GetEngine().GetClock().Now(TimeBase::Unscaled) / 60; };
    const auto lessons = [&]
    {
        // Both parts must be in the line, so a tutorial's other reports do not count. A lesson
        // reported twice counts twice.
        return std::ranges::count_if(test.Reports(), [](const std::string& line)
                                     { return line.contains("td_tut_") && line.contains("_complete"); });
    };
    while (minutes() < 20 && (lessons() < allLessons || test.General.Record().UnlockedPlayerAgeIndex == 0))
    {
        test.General.PlayRound();
    }
    EXPECT_EQ(lessons(), allLessons);
    // This covers the evolution too: without it the loop ends only when the twenty minutes are
    // over.
    EXPECT_LT(minutes(), 20);
}

TEST(VerurAvivezerPreparation, AllSixTutorialsFollowEachOtherInOnePhase)
{
    TussleTest test(Untaught);
    test.BeginBattle();
    // An empty answer means that none of the six lines is missing.
    EXPECT_EQ(
        test.FirstMissing({"td_tut_food_complete {}", "td_tut_health_complete {}", "td_tut_evo_teaser_complete {}",
                           "td_tut_card_summon_complete {}", "td_tut_card_upgrade_complete {}",
                           R"(td_tut_evo_complete {"id":"age-1","attempt":0})"}),
        "");
    // The ten cards can be counted from the list below. Card 1 with two copies makes 3, card 2
    // with one makes 2, and card 3 makes 1. The other 4 are card 0: the card itself, the copy that
    // its upgrade used up, and two spare ones.
    const VerurAvivezerSaveState record = test.General.Record();
    // Index, level and spare copies of each card.
    EXPECT_EQ(*record.CardData, (std::vector{0, 1, 2, 1, 0, 2, 2, 0, 1, 3, 0, 0}))
        << "the ten free cards, after one upgrade of the first";
    // Evolving takes whatever coins are left, so 0 does not show that the purchases add up to
    // 2400.
    EXPECT_EQ(record.GameCurrency, 0);
    EXPECT_EQ(test.Battle().PlayerAge->DisplayName, "Wood");
}

// Each count of steps gets a game of its own, which is restarted right after that step. The next
// battle must still be reachable from there.
TEST(VerurAvivezerPreparation, AKillAtAnyStepOfTheTutorialsLeadsOnToABattleAndPaysNoCardTwice)
{
    constexpr int stepsToEvolveButton = 12;
    for (int steps = 1; steps <= stepsToEvolveButton; ++steps)
    {
        SCOPED_TRACE(steps);
        TussleTest test(Untaught);
        for (int step = 0; step < steps; ++step)
        {
            // The guide is tried again until it reports a step, so one turn of this loop is one
            // step of the tutorials.
            test.Await([&] { return test.General.FollowGuide(); }, "there is something to follow");
        }
        test.RestartApplication();
        test.BeginBattle();
        // The first summoning level takes 15 cards, so ten stay visible as progress. One card paid
        // twice would show as 11, and all ten paid twice would fill the level and leave 5.
        EXPECT_EQ(test.General.Record().CurrentSummoningProgress, 10) << "the free cards";
    }
}

TEST(VerurAvivezerPreparation, WhoClosesTheSummonedCardsAtOnceIsStillLedToOne)
{
    TussleTest test(R"("TotalBattlesCompletedCount": 5, "HasSeenEvolutionTeaseTutorial": true)");
    test.Tap("td-main-menu-cards-button");
    test.Tap("td-cards-multi-summon");
    test.Reaction = 0; // he does not look at the cards
    test.Tap("CardSummonResultUI/_closeButton");
    // The function itself is the condition: its pointer counts as true once the game highlights
    // something, and the next line reads the name from it.
    test.Await(Shared::HighlightedByGame, "a card is pointed at");
    EXPECT_EQ(Shared::HighlightedByGame()->Name(), "Card0");
}

// Each tutorial lacks something other than coins: there is no age after index 6, card 0 has no
// spare copy, and card 1 has 50 but no level left to gain.
TEST(VerurAvivezerPreparation, TutorialsThatCannotBeFinishedDoNotBegin)
{
    // In the last age, with one card without copies, and one at its highest level.
    TussleTest test(HalfTaught +
                    R"(, "UnlockedPlayerAgeIndex": 6, "GameCurrency": 2000000, "CardData": [0, 0, 0, 1, 9, 50])");
    test.BeginBattle();
    // The bare prefix matches any report of a tutorial, not just a finished one.
    EXPECT_EQ(test.CountLogged("td_tut_"), 0);
}

TEST(VerurAvivezerPreparation, AShortPurchaseOffersPacksAndNeedsASecondPress)
{
    // The second unit costs 150.
    const std::string oneCoinTooFew = R"(, "GameCurrency": 149)";
    TussleTest test(Veteran + oneCoinTooFew, {.SavedState = R"("PremiumCurrency": 30)"});
    test.General.ReachMenu();
    test.Tap("MainMenuUI/_progressionSectionButton");
    test.Tap("_secondUnitSlotDisplay/_purchaseButton");
    // This pack costs 25 of the 30 premium coins and brings 450 coins, which makes 599.
    test.Tap("_secondPack/_purchaseButton");
    test.SavePicture("packs");
    test.Tap("GameCurrencyPurchaseUI/_closeButton");
    // The pack does not complete the purchase that led to it, although the coins would now
    // suffice.
    EXPECT_FALSE(test.General.Record().HasSecondUnit);

    // With enough coins the same button now buys the unit instead of offering packs.
    test.Tap("_secondUnitSlotDisplay/_purchaseButton");
    test.Advance(1.5);
    EXPECT_TRUE(test.IsShown("ProgressionUI/_mainPanel"));
    EXPECT_EQ(test.General.Record().GameCurrency, 149 + 450 - 150) << "a pack came in, and the unit is paid";
    EXPECT_EQ(test.Get<IPremiumCurrencyController>().CurrentAmount().Get(), 30 - 25);
    // The source names both the purchase that fell short and the size of the pack.
    EXPECT_TRUE(test.HasReported(R"(td_buy_gc {"id":"age-1","source":"td.second-unit.large","attempt":0})"));
}

TEST(VerurAvivezerPreparation, HeBrowsesEnemiesSummonsAndOpensEveryPopup)
{
    TussleTest test(Veteran + R"(, "UnlockedEnemyAgeIndex": 2, "GameCurrency": 2200)",
                    {.SavedState = R"("PremiumCurrency": 10)"});
    // The text is read before the popup is closed, and the second beforehand gives it time to
    // appear.
    const auto readAndClose = [&](const std::string& popup, const std::string& text)
    {
        test.Advance(1);
        test.SavePicture(popup);
        const std::string shown = test.TextOf((popup + "/" + text).c_str());
        test.Tap(popup + "/_closeButton");
        return shown;
    };
    test.General.ReachMenu();
    EXPECT_FALSE(test.IsShown("MainMenuUI/_nextAgeButton")) << "the last unlocked enemy is selected";
    // The record unlocks enemies up to index 2, so one step back selects index 1, "Wood".
    test.Tap("MainMenuUI/_previousAgeButton");
    test.Tap("MainMenuUI/_cardsSectionButton");
    EXPECT_EQ(test.Battle().EnemyAge->DisplayName, "Wood");

    test.Tap("CardsUI/_singleSummonButton");
    test.AwaitShown("CardSummonResultUI/_closeButton");
    EXPECT_EQ(readAndClose("CardSummonResultUI", "_newTag"), "NEW");
    test.Tap("CardsUI/Card0");
    // 1.05 times 1.02 is 1.071, shown with two decimals.
    EXPECT_EQ(readAndClose("CardInfoUI", "_nextValue"), "1.07") << "1.05 at the first level, times 1.02";
    test.Tap("CardsUI/_summonInfoButton");
    EXPECT_EQ(readAndClose("CardSummonInfoUI", "_rareRateLabel"), "17%");

    test.Tap("MainMenuUI/_progressionSectionButton");
    test.Tap("_thirdUnitSlotDisplay/_infoButton");
    EXPECT_EQ(readAndClose("UnitInfoUI", "_enemyUnit/_name"), "Rocking Horse") << "the selected enemy's third unit";
    test.Tap("td-progression-evolution-tab");
    test.Tap("td-progression-evolve-button");
    EXPECT_EQ(readAndClose("EvolutionConfirmationUI", "_nextAgeName"), "Wood");
    // The confirmation was closed, not accepted. An evolution would have taken all 2200 coins.
    EXPECT_EQ(test.General.Record().GameCurrency, 2200);
}

TEST(VerurAvivezerPreparation, TheCoverLiftsAfterAnAgeThatFailsToLoad)
{
    // The replaced backdrop breaks the age at index 1. The game starts with index 2, "Tin", so the
    // failure comes only with the press on the previous age.
    TussleTest test(Veteran + R"(, "UnlockedEnemyAgeIndex": 2)",
                    {.Assets = R"({ "key": "VerurAvivezer/Wood/Backdrop", "template": { "Nonsense": {} } })",
                     .ExpectedErrors = {"Nonsense", "VerurAvivezer/Wood/Backdrop"}});
    test.General.ReachMenu();
    test.Tap("MainMenuUI/_previousAgeButton");
    test.Advance(1);
    EXPECT_EQ(UISystem::Find("MainMenuBattleCoverUI/_fadeCanvasGroup")->Get<UIGroup>()->Opacity(), 0);
    // The failed age is not kept as the selection; the enemy is the one from before the press.
    EXPECT_EQ(test.Battle().EnemyAge->DisplayName, "Tin");
}

// The record starts empty and no battle is played, so the 5 can only come from the page.
TEST(VerurAvivezerPreparation, TheCheatsPageSetsTheCountOfBattles)
{
    TussleTest test("", {.Engine = {.HasDeveloperTools = true}});
    test.General.ReachMenu();
    test.PressKey(Key::Q); // opens the cheats
    // The tap puts the input field in focus, so that the typed digit goes there.
    test.Tap("Toybox Tussle/_wantedBattleCountInput");
    test.Type("5");
    test.Tap("Toybox Tussle/_setBattleCountButton");
    test.Advance(0.1);
    EXPECT_EQ(test.General.Record().TotalBattlesCompletedCount, 5);
}

// In the game the shell's bar takes the key first.
TEST(VerurAvivezerScreens, TheBackKeyResumesAndLeadsBackToTheBattleSection)
{
    ScreenTest screens;
    // An empty side means that nobody has won yet.
    const auto pause = screens.Show<PausePopupUIHandle>(PausePopupUIValues{ReadOnlyProperty(std::optional<Side>())});
    screens.PressBack();
    EXPECT_EQ(pause->Result(), PausePopupUIHandle::Response::Resume);
    // An ad is on offer, but `OnWatchAd` is empty: the back key has to close the screen without
    // it.
    const auto result = screens.Show<ResultUIHandle>(ResultUIValues{
        .Battle = {.CoinsGenerated = 9}, .Winners = {}, .IsAdAvailable = ReadOnlyProperty(true), .OnWatchAd = {}});
    screens.PressBack();
    EXPECT_EQ(result->Result(), false);

    const ReadOnlyProperty one(1.0f);
    const VerurAvivezerConfig config;
    const PreparationState state{config, {one, one, one, one, one}, ReadOnlyProperty(0)};
    MenuPresses presses;
    const auto icons = MakeOwned<TweenedIconsController>(screens.UI);
    // Declared after the state, the presses and the icons, and so destroyed before them: the
    // menu's scope ends while they still exist.
    const TaskScope showing;
    screens.Open(MakeHandle<MainMenuUIHandle>({.Preparation = state,
                                               .DisplayedAgeIndex = ReadOnlyProperty(0),
                                               .CurrentActiveNotificationDots = ReadOnlyProperty(Dots::None),
                                               .TweenedIcons = *icons,
                                               .Callbacks = presses}),
                 showing);
    screens.Advance(1);
    screens.Tap("MainMenuUI/_cardsSectionButton");
    screens.PressBack();
    // Three inputs leave two entries: the tap gives Cards, and the two back presses together give
    // Battle just once.
    screens.PressBack();
    EXPECT_EQ(presses.Sections, (std::vector{MainMenuSection::Cards, MainMenuSection::Battle}));
}
}
