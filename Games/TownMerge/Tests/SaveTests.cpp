/*
 * Plays the game in the whole shell on prepared boards and compares the saved files with what
 * happened on the island. A test fills a `TownMergeSaveData`, from which `IsleTest` makes the
 * game's file before it waits for the island. The test then acts through `Hand` or on the engine
 * itself, and reads `SavedBoard()` or calls `Reopen()` to see what survives. The lengths of the
 * waits are part of the tests, since they decide what is still flying or not yet saved. The tests
 * of loading start from records that no play would produce, and those of leaving look for what
 * stays behind in the shell.
 */
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Scene/Scene.h"
#include "Games/TownMerge/Scripts/Configs/TownMergeConfig.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Games/TownMerge/Tests/IsleTest.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <climits>
#include <gmock/gmock.h>

namespace Corvalenta::TownMerge
{
using namespace Application;

TEST(TownMergeSaving, ALiftSavesTheLogThatIsStillFlying)
{
    IsleTest game{IslandWith({Wood(0, 0), Wood(1, 1)})};
    game.Hand.Tap(*game.On(0, 0));
    // Long enough for the second log to take off, too short for it to land. The record must still
    // hold it in its old cell, or a game closed now would lose a log.
    game.Advance(0.05);
    ASSERT_EQ(game.Isle().GetBoard().FlyingBlocks().size(), 1u);
    EXPECT_THAT(
        game.SavedRecord().PrototypeSaveString,
        testing::HasSubstr(
            R"({"Coordinates":{"x":1,"y":1,"z":1},"ID":"Wood","Level":0,"StackCount":0,"Sunken":false,"Character":false})"));
    game.Advance(1.4);
    EXPECT_EQ(std::ranges::count(game.SavedBoard().Blocks, "Wood", &BlockData::ID), 1);
}

TEST(TownMergeSaving, ALogIsSavedAsGrownWithTheStarForIt)
{
    IsleTest game{IslandWith({Wood(0, 0), Wood(1, 1), Wood(-1, 1), Wood(1, -1), Wood(-1, -1)})};
    game.Hand.Tap(*game.On(0, 0));
    // The star is looked for in the saved state, not in the running game. Play stops once it is on
    // file, and by then the plank must be on file too.
    const auto isPaid = [&] { return game.Saved().MissionRoadSaveState->TotalStarsGained() > 0; };
    game.Hand.PlayUntil(isPaid, "a log has grown");
    // Three of the five logs make the plank, and two are too few for another. Only the level is
    // compared, so no other block on this board may have level 1.
    EXPECT_EQ(std::ranges::count(game.SavedBoard().Blocks, Plank, &BlockData::Level), 1);
}

TEST(TownMergeSaving, CoinsExperienceAndCratesAreSavedWithinFiveSecondsEvenIfTheyNeverStopChanging)
{
    IsleTest game{IslandWith({})};
    // A change in every second leaves no quiet moment, so a save that waited for one would never
    // come.
    for (int second = 0; second < 5; ++second)
    {
        game.Isle().GetUI().Coins().ChangeCoinCount(1);
        game.Advance(1);
    }
    // The coins change at seconds 0 to 4 and the record is read at second 5. A save shortly before
    // the last change holds four, which is still in time.
    EXPECT_GE(game.SavedBoard().CoinCount, 4);
    game.Advance(5);
    game.Isle().GetProgress().AddXP(3);
    game.Advance(5);
    EXPECT_EQ(game.SavedBoard().XpCount, 3);
    game.Tap(Islander::AddButton);
    game.Advance(5);
    EXPECT_EQ(game.SavedBoard().Blocks.back().ID, "Wood Crate");
}

TEST(TownMergeSaving, TheCoinsOfAnAdvertisementAreSavedAsSoonAsItHasEnded)
{
    constexpr int CoinsForAd = 60; // `CoinsForAdAmount` in Items.json
    IsleTest game{IslandWith({})};
    game.Advance(5);
    Shared::WatchRewardedAd(game, Islander::AdButton);
    // Far less than the five seconds that other changes may wait, so the regular saving cannot be
    // what makes this pass.
    game.Advance(0.1);
    EXPECT_EQ(game.SavedBoard().CoinCount, CoinsForAd);
}

TEST(TownMergeSaving, WhatIsStillFlyingAtTheEndOfAVisitCounts)
{
    constexpr int ForFourthLevel = 35;
    IsleTest game{IslandAtLevel(3)};
    game.Isle().GetUI().Coins().AddCoinFromWorld({}, 600);
    game.Isle().GetUI().AddXPFromWorld({}, ForFourthLevel + 1, 0, 1); // one a second
    // At one a second, most of the 36 points are still on their way when the game restarts.
    game.Advance(3);
    game.Reopen();
    EXPECT_EQ(game.Isle().GetCoinCount(), 600);
    EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 4);
    // 35 of the 36 points are used up for the fourth level, which leaves one.
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 1);

    // The same again for a player who changes to another game instead of restarting: 600 + 600 =
    // 1200.
    game.Isle().GetUI().Coins().AddCoinFromWorld({}, 600);
    Shared::LeaveForGame(game, "ExampleGame");
    EXPECT_EQ(game.SavedBoard().CoinCount, 1200);
}

TEST(TownMergeSaving, APremiumCrateComesBackAsOneWithWhatIsLeftInIt)
{
    TownMergeSaveData board = IslandWith({});
    board.CoinCount = FirstPremiumPrice;
    IsleTest game{board};
    game.Tap(Islander::PremiumButton);
    game.Advance(0.5);
    // The short hold takes two of the five planks out. The long one after the restart must bring
    // exactly the other three, and the empty crate then frees its slot.
    game.Hand.Hold(*game.At(FirstSlot), 0.15);
    ASSERT_EQ(game.CountOf("Wood", Plank), 2);

    game.Reopen();
    EXPECT_TRUE(game.At(FirstSlot)->GetNode().FindBelow("_premiumIndicator")->IsActive());
    game.Hand.Hold(*game.At(FirstSlot), 1);
    EXPECT_EQ(game.CountOf("Wood", Plank), 5);
    EXPECT_EQ(game.At(FirstSlot), nullptr);
}

TEST(TownMergeLoading, RecordsReplaceOnlyAuthoredBlocks)
{
    TownMergeSaveData board =
        IslandAtLevel(3, {Wood(0, 0), Wood(0, 0, Plank), {.Coordinates = {1, 1, 1}, .ID = "Kelp"}});
    board.CompletedCharacterBlocks = {"Mason"};
    IsleTest game{board};
    EXPECT_EQ(game.CountOf("Wood", Log) + game.CountOf("Wood", Plank), 2) << "although they share a cell";
    EXPECT_EQ(game.CountLogged("Block prefab not found for ID: Kelp"), 1);
    EXPECT_EQ(game.CountOf("Stone"), 0) << "its land is raised, so it was used";
    // `Find` must still return the authored block here: it waits, hidden, for its tile to be
    // raised.
    EXPECT_FALSE(Islander::Find(Islander::Kind("Orange", 0))->IsShown()) << "its land is still sunken";
    // His land is raised as well, but unlike the stone he is gone because the record lists him as
    // completed. Without that entry he stands on `MasonsTile`, where a test below taps him.
    EXPECT_EQ(game.CountOf("Mason"), 0);
    EXPECT_FALSE(Islander::Find(Islander::Kind("Swimmer", 0))->IsShown());
}

TEST(TownMergeLoading, NumbersThatCannotBeAreTakenAsTheNearestThatCan)
{
    TownMergeSaveData board =
        IslandWith({Wood(-1, 0, -3, -3),
                    Wood(0, 0, 99, 99),
                    Wood(1, 0, Plank, 2), // three planks, which would be a house
                    {.Coordinates = SecondSlot, .ID = "Wood Crate", .Level = INT_MAX, .StackCount = INT_MAX},
                    {.Coordinates = {INT_MIN, INT_MAX, 0}, .ID = "Wood", .Level = House}});
    board.CoinCount = INT_MAX;
    board.Playerlevel = INT_MAX;
    board.XpCount = -5;
    // `IsleTest` merges its own files into these, and a merge keeps the entries that are there
    // already, so this record wins over the default one.
    IsleTest game{board, {.Files = FilesWith(board, INT_MAX)}};
    EXPECT_EQ(game.On(-1, 0)->Level + game.On(-1, 0)->StackCount, 0);
    EXPECT_EQ(game.On(0, 0)->Level, House);
    // A plank needs two more to level up, so a count of 2 would already be a house, and 1 is the
    // highest possible.
    EXPECT_EQ(game.On(1, 0)->StackCount, 1);
    EXPECT_EQ(game.At(SecondSlot)->ContainerContentCount, 1);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 0);
    EXPECT_EQ(game.TextOf("TownMergeGameUIRoot/_premiumGiftPriceText"), "99999") << "the highest price";

    game.Isle().GetProgress().AddXP(1000);
    // The coins start at `INT_MAX`. Whatever the houses add must leave them there, as a signed sum
    // beyond it would overflow.
    game.Advance(7); // the houses pay
    EXPECT_EQ(game.Isle().GetCoinCount(), INT_MAX);
}

TEST(TownMergeLoading, ABoardThatCannotBeReadIsSetAsideForTheAuthoredOne)
{
    // The first text is no JSON at all, the second is valid JSON but not an object. The record
    // around them can be read in both cases, so it is the board alone that fails.
    for (const std::string text : {"{ torn", "[1, 2]"})
    {
        IsleTest game{{},
                      {.ExpectedErrors = {"townmerge.board.bad"},
                       .Files = {{"townmerge.json", R"({"PrototypeSaveString": ")" + text + "\"}"}}}};
        // The tutorial's first text shows that the authored board is played from its beginning.
        game.Hand.AwaitText("Help!");
        EXPECT_EQ(game.SavedFiles()["townmerge.board.bad"], text);
        EXPECT_EQ(game.CountLogged("cannot be read"), 1);
    }
}

TEST(TownMergeLoading, AMissingConfigurationOrEngineFailsTheRunWithOneLine)
{
    const std::pair<const char*, const char*> cases[] = {
        {R"({ "key": "TownMergeConfig" })", "no configuration \"TownMergeConfig\""},
        {R"({ "key": "TownMerge Intro", "scene": [ { "name": "Empty" } ] })",
         "\"TownMerge Intro\" has no Corvalenta::TownMerge::ITownMergeEngine"},
    };
    for (const auto& [assets, error] : cases)
    {
        // A plain `ShellTest`, because `IsleTest` would wait in its constructor for an island that
        // cannot appear.
        ShellTest shell{{.Assets = assets, .ExpectedErrors = {error}, .RealGame = "TownMerge"}};
        shell.Advance(8);
        EXPECT_EQ(shell.CountLogged(error), 1);
    }
}

TEST(TownMergeLoading, ARequirementBelowOneCountsAsOne)
{
    // With the requirement taken as 1, a single further log is enough, so two logs make a plank
    // where `ThreeMakeOne` asks for three.
    IsleTest game{IslandWith({Wood(0, 0), Wood(1, 1)}), {.Assets = WoodWith("-4")}};
    game.Hand.Tap(*game.On(0, 0));
    game.Advance(0.4);
    EXPECT_EQ(game.On(0, 0)->Level, Plank);
}

TEST(TownMergeLeaving, TheGameCanBeLeftAtAwkwardMoments)
{
    const std::pair<const char*, std::function<void(IsleTest&)>> moments[] = {
        {"the worker at work", [](IsleTest& game) { game.Tap(Islander::WorkerButton); }},
        {"a settler telling his wish", [](IsleTest& game) { game.Hand.Tap(*game.On(MasonsTile)); }},
        {"a bubble up", [](IsleTest& game) { game.Hand.Hold(*game.On(0, 0), 0.8); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        // One board serves all three moments: level 3 brings the mason, and the three logs make
        // the plank whose bubble comes with probability 1.
        IsleTest game{IslandAtLevel(3, {Wood(0, 0), Wood(1, 1), Wood(-1, 1)}),
                      {.Assets = WoodWith(ThreeMakeOne, BubbleForEachPlank)}};
        reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        EXPECT_EQ(FindInScenes<TownMergeEngine>(Search::All), nullptr);
        EXPECT_EQ(FindInScenes<TownMergeGameUIRoot>(Search::All), nullptr);
        // A block left behind would keep the shell's screens from taking touches after the game
        // has gone.
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_GE(game.CountLogged("tm_main_game"), 1);
    }
}

TEST(TownMergeLeaving, ItCanBeLeftInTheTutorialsCloseUp)
{
    IsleTest game{TownMergeSaveData{}};
    game.Hand.AwaitText("Help!");
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    EXPECT_EQ(FindInScenes<TownMergeEngine>(Search::All), nullptr);
    EXPECT_EQ(game.SavedBoard().TutorialStep, 0);
}

TEST(TownMergeLeaving, TheIntroLeavesNoFileAndIsNotPlayedAgainBeforeARestart)
{
    // `IsleTest` would add a saved board, and the intro plays only without one.
    ShellTest shell{{.SavedState = IsleTest::Veteran, .RealGame = "TownMerge"}};
    Islander hand{shell};
    hand.AwaitIntro();
    hand.AwaitText("Just tap anywhere");
    shell.Tap(Vector3(0));
    shell.Advance(2);
    Shared::LeaveForGame(shell, "ExampleGame");
    EXPECT_EQ(FindInScenes<TownMergeEngine>(Search::All), nullptr);
    EXPECT_FALSE(shell.SavedFiles().contains("townmerge.json"));
    // The state exists in memory although no file does. That keeps the intro from playing again
    // during this run.
    EXPECT_TRUE(shell.Get<ISaveStateController>().HasState(GameId{"townmerge"}));
}
}
