/*
 * Checks battles from the first tap to the saved record. A test starts the game from a chosen
 * record, then drives it by taps, by `General`, or by felling units and bases directly where the
 * fight itself does not matter. It compares the live battle state with screens, log and record.
 * The tests named for leaving go through tables of moments and ways to leave, with a fresh game
 * for each row.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/Tween.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/Lane/BattleCoinBehaviour.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"
#include "Games/VerurAvivezer/Tests/TussleTest.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <array>
#include <string>
#include <vector>

#include <gtest/gtest.h>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
constexpr int PriceOfMelee = 5; // in the first age
constexpr int LeastCoins = 9;   // that a finished battle pays

void SendUnit(TussleTest& test)
{
    // A unit has to be paid for with food, so a tap before there is enough would send none.
    test.Await([&] { return test.Battle().State->FoodBarCount.Get() >= PriceOfMelee; }, "there is food");
    test.Tap("FirstUnit");
}

void LoseBattle(TussleTest& test)
{
    test.BeginBattle();
    // Felling the base directly decides the battle at once, without waiting for enemies to do it.
    // The helper returns with the result screen open.
    test.Fell(test.BaseOf(Side::Player));
    test.AwaitShown("ResultUI/_defeat");
}

int Tokens(const TussleTest& test)
{
    return test.Get<IBoostTokensController>().TokensCount();
}

AirDropBehaviour& AwaitCrate(TussleTest& test)
{
    // Crates come down slowly, so this waits up to 15 seconds. The count of landed crates is
    // checked first, because a crate already exists while it is still falling.
    test.Await([&] { return test.Battle().State->LandedAirDrops.Get() > 0; }, "a crate has landed", 15);
    return *test.Lane().GetNode().GetBelow<AirDropBehaviour>(Search::Active);
}
}

TEST(VerurAvivezerBattle, TheFirstOneIsWonAtBothFrameRatesAndPaysWhatItsCounterShowed)
{
    // Running the same battle with long and short frames shows whether its length or its pay
    // depends on the frame time.
    for (const double frameTime : {1 / 30.0, 1 / 60.0})
    {
        TussleTest test("", {.Engine = {.Clock = {.FrameTime = frameTime}}});
        // Kept from before the round, so that this battle's counter can be compared with the
        // record once the battle is over.
        const auto state = test.Battle().State;
        EXPECT_TRUE(test.General.PlayRound());
        test.Advance(0.2);
        // Accepts 30 to 42 seconds.
        EXPECT_NEAR(state->PassedEffectiveBattleTime.TotalSeconds(), 36, 6) << "as the first battle is balanced";
        // A lower limit, since fallen units pay as well and their number may vary; the next line
        // then compares the exact sum with the record.
        EXPECT_GE(state->CoinCount.Get(), 260 + 100) << "for the health of the enemy's base, and for its fall";
        EXPECT_EQ(test.General.Record().GameCurrency, state->CoinCount.Get());
        test.AwaitShown("ResultUI/_victory");
        test.Tap("ResultUI/_continueButton");
        test.AwaitShown("td-main-menu-progression-button");
        EXPECT_EQ(test.TextOf("MainMenuUI/_ageLabel"), "Age 2");
    }
}

TEST(VerurAvivezerBattle, AdvertisementsPayAndOnlyTheSpeedReachesTheNextOne)
{
    TussleTest test(Veteran, {.SavedState = WithTokens});
    test.BeginBattle();
    const auto state = test.Battle().State;
    Shared::WatchRewardedAd(test, "BattleUI/_extraFoodButton");
    test.Advance(0.2);
    constexpr int startingFood = 4, extraFood = 50;
    // The expected value is 56 with a tolerance of 2, so between 0 and 4 food may have grown since
    // the start.
    EXPECT_NEAR(state->FoodBarCount.Get(), startingFood + extraFood + 2, 2) << "a little has grown meanwhile";
    EXPECT_FALSE(test.IsShown("BattleUI/_extraFoodButton"));

    Shared::WatchRewardedAd(test, "BattleUI/_battleSpeedButton");
    // The crate is part of the lane and not of a screen, so it is touched at its position in the
    // world instead of by a path.
    Shared::WatchRewardedAd(test, AwaitCrate(test).GetNode().Position());
    // The coins fly to the counter first and are counted when they arrive.
    test.Advance(2);
    EXPECT_EQ(state->CoinCount.Get(), 56) << "the crate is worth eight fallen melee toys";

    EXPECT_TRUE(test.General.Fight());
    Shared::WatchRewardedAd(test, "ResultUI/_watchAdButton");
    test.BeginBattle();
    // `state` still belongs to the first battle. Its counter holds the coins before doubling,
    // while the label checked below belongs to the new battle and starts from 0.
    EXPECT_EQ(test.General.Record().GameCurrency, 2 * state->CoinCount.Get());
    EXPECT_EQ(test.Battle().BattleSpeedBoost.Multiplier.Get(), 1.5f) << "it still runs";
    EXPECT_EQ(test.TextOf("BattleUI/_coinCountText"), "0");
    // The first battle's report names both advertisements.
    EXPECT_EQ(test.CountLogged(R"("url":"extra-food","rank":"speed-up")"), 1);
}

TEST(VerurAvivezerBattle, BoostsStackInTimeAndAUnitIsRevivedOnce)
{
    const std::string fivePercentMoreDamage = R"(, "CardData": [0, 0, 0])"; // the first card, at its first level
    TussleTest test(Veteran + fivePercentMoreDamage, {.SavedState = WithTokens});
    test.BeginBattle();
    const BattleState& state = *test.Battle().State;
    SendUnit(test);
    // The only unit sent falls, so there is one to revive, and after the revival it is again the
    // first in the list.
    test.Fell(*state.AlivePlayerTroops[0]);

    test.Tap("ReviveButton");
    test.Tap("TroopDamage");
    test.Tap("TroopDamage");
    auto& revived = static_cast<TroopBehaviour&>(*state.AlivePlayerTroops[0]);
    EXPECT_EQ(revived.Id(), "P-1 (r)") << "the player's second unit, counted from 0";
    // This gives 7.875. If the second boost multiplied the strength again, it would be 11.8125.
    EXPECT_FLOAT_EQ(revived.GetDamage(), 5 * 1.05f * 1.5f) << "the second boost adds time, not strength";
    EXPECT_EQ(state.DamageBoost.MaximumDuration.Get(), TimeSpan::FromSeconds(20));
    // One token for the revival and one for each of the two damage boosts.
    EXPECT_EQ(Tokens(test), 5 - 3);

    test.Fell(revived);
    test.Tap("BattleUI/_pauseButton");
    // Read only after the pause has begun; a value from before the tap would still shrink while he
    // reacts.
    const auto left = state.DamageBoost.Duration.Get();
    test.Advance(3);
    EXPECT_EQ(state.DamageBoost.Duration.Get(), left) << "a pause does not use it up";
    // The list of fallen units is what a revival draws on, so the second fall must not put the
    // unit back into it.
    EXPECT_TRUE(state.DeadPlayerTroops.IsEmpty()) << "a revived unit cannot be revived again";
}

TEST(VerurAvivezerBattle, ItsResultOpensWhenTheListOfGamesIsClosed)
{
    TussleTest test(Veteran, {.SavedState = R"("UnlockedGames": ["examplegame", "veruravivezer"])"});
    test.BeginBattle();
    SendUnit(test);
    test.Fell(test.BaseOf(Side::Player));
    // Waits for the record and not for the result screen, to catch the moment between the two: the
    // battle is paid, but `ResultUI` has not opened yet.
    test.Await([&] { return test.General.Record().GameCurrency > 0; }, "the battle is paid");
    test.Back(); // opens the list of games
    // Long enough for the result to appear on top of the list if nothing held it back.
    test.Advance(4);
    EXPECT_TRUE(Shared::IsSelectionReady());
    EXPECT_FALSE(test.IsShown("ResultUI/_defeat"));
    test.Tap("UniversalBottomMetaBar/_continueButton");
    test.AwaitShown("ResultUI/_defeat");
}

TEST(VerurAvivezerBattle, GivingUpPaysNothingAndLeavesNothingBehind)
{
    TussleTest test(Veteran, {.SavedState = WithTokens});
    constexpr const char* kinds[] = {"nodes", "tweens", "tasks"};
    // One entry per battle, with the counts in the order of `kinds`.
    std::vector<std::array<int, std::size(kinds)>> inventories;
    for (int battle = 0; battle < 20; ++battle)
    {
        test.BeginBattle();
        SendUnit(test);
        // The crate here and the coins below are still on their way when he gives up, so the exit
        // has to clear away unfinished movements too.
        GameService<BattleLootController>().SpawnAirDrop();
        test.Tap("BattleUI/_pauseButton");
        GameService<BattleLootController>().DropCoin(50, {0, 0}, CoinSplashType::BattleField);
        test.Tap("PausePopupUI/_exitButton");
        test.General.ReachMenu();
        // Gives what is still fading out or closing time to end before it is counted.
        test.Advance(2);
        inventories.push_back({World::Current().NodeCount(), RunningTweenCount(),
                               Corvalenta::Detail::TaskRuntime::Current()->LiveTaskCount()});
    }
    // The first battle is the yardstick, as it has already created what is made once and kept. A
    // single node left behind per battle would show as 19 more after the twentieth.
    for (std::size_t kind = 0; kind < inventories.front().size(); ++kind)
    {
        // The shell's own waits may end meanwhile.
        EXPECT_LE(inventories.back()[kind], inventories.front()[kind]) << kinds[kind];
    }
    // The 50 coins dropped in each battle are not paid out either.
    EXPECT_EQ(test.General.Record().GameCurrency, 0);
    EXPECT_EQ(test.General.Record().TotalBattlesCompletedCount, 6) << "as before";
}

TEST(VerurAvivezerBattle, AWinUnderThePausePopupClosesItAndLaterPressesDoNothing)
{
    TussleTest test(Veteran, {.SavedState = WithTokens});
    test.BeginBattle();
    SendUnit(test);
    test.Tap("BattleUI/_pauseButton");
    test.AwaitShown("PausePopupUI/_exitButton");
    // The battle is won while the popup is still open, which puts the victory and the exit button
    // in competition.
    test.Fell(test.BaseOf(Side::Enemy));
    test.Advance(0.1);

    // Called directly, because the popup may already be closed. A forfeit after the decision must
    // not turn the victory into a defeat or take the coins away.
    test.Lane().ConcludeFightByForfeit(); // what the popup's exit button does
    for (const char* const button : {"TroopDamage", "BattleUI/_extraFoodButton", "BattleUI/_pauseButton"})
    {
        test.Tap(button);
        EXPECT_FALSE(Shared::IsAdShown() || test.IsShown("PausePopupUI/_exitButton")) << button;
    }
    // Neither the boost button nor the forfeit has used a token.
    EXPECT_EQ(Tokens(test), 5);
    // The battle stays stopped although the popup is gone; a battle that runs has 1 here.
    EXPECT_EQ(test.Battle().State->BattlePauseSpeed.Get(), 0);
    test.AwaitShown("ResultUI/_victory");
    EXPECT_EQ(test.General.Record().GameCurrency, 260 + 100) << "for the base's health, and for its fall";
}

TEST(VerurAvivezerBattle, ATutorialEndsUnfinishedWithItsBattle)
{
    TussleTest test(HalfTaught, {.SavedState = WithTokens});
    test.BeginBattle();
    AwaitCrate(test);
    test.Await(Shared::HighlightedByGame, "the crate is pointed at");
    // The base falls while the tutorial still points at the crate, so the tutorial has no chance
    // to finish by itself.
    test.Fell(test.BaseOf(Side::Player));
    test.AwaitShown("ResultUI/_defeat");

    test.BeginBattle();
    // The tutorial must not leave the next battle standing still, nor be recorded as seen, so that
    // it can come again. The only pay is that for the defeat.
    EXPECT_EQ(test.Battle().State->BattlePauseSpeed.Get(), 1);
    EXPECT_FALSE(test.General.Record().HasSeenAirdropTutorial);
    EXPECT_EQ(test.General.Record().GameCurrency, LeastCoins);
}

TEST(VerurAvivezerBattle, ACrateThatLandsInTheBoostTutorialWaitsItsTurn)
{
    TussleTest test(HalfTaught);
    test.BeginBattle();
    SendUnit(test);
    GameService<BattleLootController>().SpawnAirDrop();
    // The order matters: the unit has to fall before the crate lands, so that the boost tutorial
    // is already running when the crate would start its own.
    test.Advance(2); // it is still in the air
    test.Fell(*test.Battle().State->AlivePlayerTroops[0]);
    // `Fight` presses whatever the game highlights, and so goes through both tutorials.
    test.General.Fight();
    EXPECT_EQ(test.FirstMissing({"td_tut_bt_start {}", "td_tut_bt_complete {}", "td_tut_airdrop_start {}",
                                 "td_tut_airdrop_complete {}"}),
              "");
    EXPECT_EQ(test.CountLogged(R"("type":"forced")"), 3) << "the tutorial lets him use each boost once";
}

TEST(VerurAvivezerBattle, AUnitThatFallsUnderThePausePopupBringsTheBoostTutorialAfterIt)
{
    TussleTest test(Veteran);
    test.BeginBattle();
    SendUnit(test);
    test.Tap("BattleUI/_pauseButton");
    test.AwaitShown("PausePopupUI/_resumeButton");
    test.Fell(*test.Battle().State->AlivePlayerTroops[0]);
    // The tutorial would have had time to begin over the popup; it has to wait until the battle
    // goes on.
    test.Advance(5);
    EXPECT_EQ(test.CountLogged("td_tut_bt_start"), 0);

    test.Tap("PausePopupUI/_resumeButton");
    test.Await([&] { return test.CountLogged("td_tut_bt_start") == 1; }, "the tutorial begins");
    // Follows the highlights to the end of the tutorial, which the count below then confirms.
    test.General.Fight();
    EXPECT_EQ(test.CountLogged("td_tut_bt_complete"), 1);
}

TEST(VerurAvivezerBattle, ATouchOnAnAdvertisementDoesNotOpenTheCrateBehindIt)
{
    TussleTest test(Veteran);
    test.BeginBattle();
    // Worked out before the advertisement opens and kept as a point on the screen, so both touches
    // below hit the same place.
    const Vector2 crate = test.Lane().WorldToScreenUsingCamera(AwaitCrate(test).GetNode().Position());
    test.Tap("BattleUI/_extraFoodButton");
    test.Await(Shared::IsAdShown, "it runs");
    test.TapHastily({crate});
    test.Await([] { return !Shared::IsAdShown(); }, "it has ended");
    // A touch that reached the crate late would be counted by now.
    test.Advance(1);
    EXPECT_EQ(test.Battle().State->AirDropsCollected, 0);

    // The counterpart to the check above: the same point does open the crate when nothing covers
    // it, so the earlier touch was not simply off the mark.
    test.Tap(crate);
    test.Await(Shared::IsAdShown, "the crate still answers");
}

TEST(VerurAvivezerLeaving, TheGameCanBeLeftAtAnyMomentAndPaysOnlyForFinishedBattles)
{
    const struct
    {
        const char* Name;
        std::string Record;
        // Brings the game to the moment at which it is left. The lambdas capture nothing, so they
        // convert to plain function pointers, as `LoseBattle` does.
        void (*Reach)(TussleTest&);
        int Coins = 0; // in the record after leaving
    } cases[] = {
        {"in a tutorial", R"("TotalBattlesCompletedCount": 3)",
         [](TussleTest& test) { test.Await(Shared::HighlightedByGame, "it has begun"); }},
        {"in the menu", Veteran, [](TussleTest& test) { test.General.ReachMenu(); }},
        {"among coins and crates", Veteran,
         [](TussleTest& test)
         {
             test.BeginBattle();
             GameService<BattleLootController>().SpawnAirDrop();
             // Damage to the base throws out coins, which are then in the air together with the
             // crate.
             test.BaseOf(Side::Enemy).TakeDamage({"test"}, 50);
             test.Advance(1.6); // the coins fly to the counter, and the crate still falls
         }},
        {"under an advertisement for food", Veteran,
         [](TussleTest& test)
         {
             test.BeginBattle();
             test.Tap("BattleUI/_extraFoodButton");
             test.Await(Shared::IsAdShown, "it runs");
         }},
        {"on the result screen", Veteran, LoseBattle, LeastCoins},
        {"under the advertisement that would double the coins", Veteran,
         [](TussleTest& test)
         {
             LoseBattle(test);
             test.Tap("ResultUI/_watchAdButton");
             // The advertisement is left before it ends, so the coins stay at 9 and are not
             // doubled.
             test.Await(Shared::IsAdShown, "it runs");
         },
         LeastCoins},
        {"while the next lane loads", Veteran,
         [](TussleTest& test)
         {
             LoseBattle(test);
             const Ref<VerurAvivezerBattleEngine> old = test.Lane();
             test.Tap("ResultUI/_continueButton");
             // The reference becomes null when the old lane is destroyed. Leaving then falls into
             // the gap before the next lane is there.
             test.Await([&] { return !old; }, "the old lane has gone");
         },
         LeastCoins},
        {"while another enemy loads", Veteran + R"(, "UnlockedEnemyAgeIndex": 1)",
         [](TussleTest& test)
         {
             test.General.ReachMenu();
             // Returns right after the tap, without waiting for the other enemy, so that the game
             // is left during the loading.
             test.Tap("MainMenuUI/_previousAgeButton");
         }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        TussleTest test(c.Record, {.SavedState = R"("UnlockedGames": ["examplegame", "veruravivezer"])"});
        c.Reach(test);

        // Raised directly, so leaving does not depend on which button can be touched at that
        // moment.
        GameService<Shared::IUniversalMetaController>().NextGame().Raise(GameId("ExampleGame"));
        // The search includes inactive nodes, so a game that is merely hidden does not pass as
        // gone.
        test.Await([] { return !FindInScenes<VerurAvivezerContext>(Search::All); }, "the game has gone");
        test.Await([] { return !Shared::IsAdShown(); }, "no advertisement runs");
        test.Advance(2);

        // Whatever was open before, no lane, blocking screen or input block may stay behind, as it
        // would hold up the next game.
        EXPECT_FALSE(BattlePlayer::Lane());
        EXPECT_FALSE(test.Get<IUIController>().HasBlockingUIRoots().Get());
        EXPECT_EQ(test.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_EQ(test.General.Record().GameCurrency, c.Coins);
    }
}

TEST(VerurAvivezerLeaving, ADecidedBattleCountsOnceEvenIfItsLastCoinsHaveNotLanded)
{
    constexpr const char* onMissionToCollectCoins = R"("UnlockedGames": ["examplegame", "veruravivezer"],
        "MissionSystemSaveState": { "CurrentMissionGameId": "veruravivezer", "CurrentMissionIndex": 5,
                                    "HasCompletedAllPresetMissions": true })";
    const struct
    {
        const char* Name;
        // Only the way out differs between the rows; the restart that follows is the same for
        // them.
        void (*Leave)(TussleTest&);
    } cases[] = {
        {"for another game",
         [](TussleTest& test)
         {
             test.Back();
             test.Await(Shared::IsSelectionReady, "the games are shown");
             Shared::LeaveForGame(test, "ExampleGame");
         }},
        {"by closing the program", [](TussleTest&) {}},
        {"after the result", [](TussleTest& test) { test.AwaitShown("ResultUI/_victory"); }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        TussleTest test(Veteran, {.SavedState = onMissionToCollectCoins});
        test.BeginBattle();
        SendUnit(test);
        test.Fell(test.BaseOf(Side::Enemy));
        // Half a second after the base's fall the win is decided, but not yet in the record. This
        // is the gap in which it could get lost.
        test.Advance(0.5);
        EXPECT_EQ(test.General.Record().TotalBattlesCompletedCount, 6) << "the coins are still on their way";

        c.Leave(test);
        // The values below are read after a restart, so they come from what was saved and not from
        // what the old run still had in memory.
        test.RestartApplication();
        const VerurAvivezerSaveState record = test.General.Record();
        // Leaving must neither drop the battle nor count it a second time when its ending would
        // have come.
        EXPECT_EQ(record.TotalBattlesCompletedCount, 6 + 1);
        // The win also opens the next enemy, which shows that the whole result was saved and not
        // only the coins.
        EXPECT_EQ(record.UnlockedEnemyAgeIndex, 1);
        EXPECT_EQ(record.GameCurrency, 260 + 100) << "for the health of the enemy's base, and for its fall";
        EXPECT_EQ(test.Saved().MissionRoadSaveState->TotalStarsGained(), 3);
        EXPECT_EQ(test.Saved().MissionSystemSaveState->IntValue, 260 + 100) << "his mission counts the same coins";
    }
}

TEST(VerurAvivezerBattle, NoCoinComesToRestAboveTheGround)
{
    TussleTest test(Veteran);
    test.BeginBattle();
    for (int i = 0; i < 20; ++i)
    {
        GameService<BattleLootController>().DropCoin(1, {0, 0}, CoinSplashType::BattleField);
    }
    test.Advance(0.8); // they have jumped, and are not collected yet

    const auto coins = test.Lane().GetNode().GetAllBelow<BattleCoinBehaviour>(Search::Active);
    // Without this, an empty list would pass the loop below unnoticed.
    ASSERT_EQ(coins.size(), 20u);
    constexpr float topOfGround = 1.2f; // of the template `VerurAvivezer/Ground`
    // Adds the height within the template to the place of the backdrop, so the limit moves along
    // if the backdrop does.
    const float endOfGround = topOfGround + test.Lane().GetNode().FindBelow("_backdropPlace")->Position().y;
    for (const BattleCoinBehaviour* coin : coins)
    {
        EXPECT_LT(coin->GetNode().Position().y, endOfGround);
    }
}

TEST(VerurAvivezerBattle, CratesLandAllOverTheirAreaAndInSightInWindowsOfAllShapes)
{
    // A tall window, a narrower and taller one, and one that is wider than it is high.
    for (const Vector2Int& window : {Vector2Int(570, 1015), Vector2Int(480, 1066), Vector2Int(1400, 900)})
    {
        SCOPED_TRACE(window.x);
        TussleTest test(Veteran, {.Engine = {.ScreenSize = window}});
        test.BeginBattle();
        for (int i = 0; i < 60; ++i)
        {
            GameService<BattleLootController>().SpawnAirDrop();
        }
        test.Await([&] { return test.Battle().State->LandedAirDrops.Get() >= 60; }, "all have landed");

        std::vector<float> places;
        for (const AirDropBehaviour* crate : test.Lane().GetNode().GetAllBelow<AirDropBehaviour>(Search::Active))
        {
            const Vector3 place = crate->GetNode().Position();
            // The margins differ because the mark sticks out to the right.
            const Vector3 leftEdge = place - Vector3(0.2f, 0, 0);
            const Vector3 rightEdge = place + Vector3(0.4f, 0, 0); // with the mark for the advertisement
            EXPECT_GT(test.Lane().WorldToScreenUsingCamera(leftEdge).x, 0);
            EXPECT_LT(test.Lane().WorldToScreenUsingCamera(rightEdge).x, window.x);
            places.push_back(place.x);
        }
        // The thirds lie between the outermost crates. With places from -1 to 2 they are -1 to 0,
        // 0 to 1 and 1 to 2. At least 11 of the 60 crates must lie in each, so bunching in the
        // middle or at one side fails.
        const auto [left, right] = std::ranges::minmax(places);
        for (int third = 0; third < 3; ++third)
        {
            const float from = left + (right - left) * static_cast<float>(third) / 3;
            const float to = from + (right - left) / 3;
            EXPECT_GT(std::ranges::count_if(places, [&](float x) { return from <= x && x <= to; }), 10)
                << "of about 20 in third " << third;
        }
    }
}

TEST(VerurAvivezerBattle, TheLaneFitsBetweenTheScreensInWindowsOfAllShapes)
{
    const struct
    {
        Vector2Int Window;
        // Of the way from base to base, as shares of the window.
        float LeastWidth;
        // The last row has 0 here, and the check allows equality, so in the wide window both bases
        // may stand at the same height.
        float LeastHeight;
    } cases[] = {{{570, 1015}, 0.6f, 0.2f}, {{480, 1066}, 0.5f, 0.3f}, {{1400, 900}, 0.44f, 0}};
    constexpr float halfWidthOfBase = 0.42f;
    constexpr float heightOfBase = 1.6f; // with the character on it
    constexpr float crowdDepth = 0.4f;   // from the line between the bases to the foremost units
    // At the bottom, buttons cover 24 to 30 percent of these windows, and at the top, counters cover 14 to 17.
    // The limits of `lowest` and `highest` suit the window with the least of both, with a little slack.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Window.x);
        TussleTest test("", {.Engine = {.ScreenSize = c.Window}});
        // As shares of the window, from its lower left.
        const auto seen = [&](Side side, Vector2 fromBase)
        {
            const Vector2 place = test.BaseOf(side).SeenAt() + fromBase;
            return test.Lane().WorldToScreenUsingCamera({place, 0}) / Vector2(c.Window);
        };
        // In the window 570 wide, the share of 0.6 means that more than 342 pixels lie between the
        // bases.
        const Vector2 way = seen(Side::Enemy, {}) - seen(Side::Player, {});
        EXPECT_GT(way.x, c.LeastWidth);
        EXPECT_GE(way.y, c.LeastHeight);

        // The mean of both ends gives the height at the middle of the way, where the two sides
        // meet; both points are first moved down by the depth of a crowd.
        const float crowd = (seen(Side::Player, {0, -crowdDepth}).y + seen(Side::Enemy, {0, -crowdDepth}).y) / 2;
        EXPECT_GT(crowd, 0.3f) << "the foremost of a crowd stand behind the buttons";
        // The outer lower corner of the player's base and the outer upper corner of the enemy's.
        // As the way rises or stays level from left to right, these two are the points closest to
        // the window's edges and to the buttons and counters.
        const Vector2 lowest = seen(Side::Player, {-halfWidthOfBase, 0});
        const Vector2 highest = seen(Side::Enemy, {halfWidthOfBase, heightOfBase});
        EXPECT_TRUE(lowest.x > 0 && lowest.y > 0.22f) << lowest.x << " " << lowest.y;
        EXPECT_TRUE(highest.x < 1 && highest.y < 0.9f) << highest.x << " " << highest.y;
    }
}
}
