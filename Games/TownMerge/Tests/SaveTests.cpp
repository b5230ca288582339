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
    game.Hand.Tap(*game.At(0, 0));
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
    game.Hand.Tap(*game.At(0, 0));
    const auto isPaid = [&] { return game.Saved().MissionRoadSaveState->TotalStarsGained() > 0; };
    game.Hand.PlayUntil(isPaid, "a log has grown");
    EXPECT_EQ(std::ranges::count(game.SavedBoard().Blocks, 1, &BlockData::Level), 1);
}

TEST(TownMergeSaving, CoinsExperienceAndCratesAreSavedWithinFiveSecondsEvenIfTheyNeverStopChanging)
{
    IsleTest game{IslandWith({})};
    for (int second = 0; second < 5; ++second)
    {
        game.Isle().GetUI().Coins().ChangeCoinCount(1);
        game.Advance(1);
    }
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
    IsleTest game{IslandWith({})};
    game.Advance(5);
    Shared::WatchRewardedAd(game, Islander::AdButton);
    game.Advance(0.1);
    EXPECT_EQ(game.SavedBoard().CoinCount, 60);
}

TEST(TownMergeSaving, WhatIsStillFlyingAtTheEndOfAVisitCounts)
{
    IsleTest game{IslandWith({}, 3)};
    game.Isle().GetUI().Coins().AddCoinFromWorld({}, 600);
    game.Isle().GetUI().AddXPFromWorld({}, 36, 0, 1);
    game.Advance(3);
    game.Reopen();
    EXPECT_EQ(game.Isle().GetCoinCount(), 600);
    EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 4) << "35 are enough for that";
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 1);

    game.Isle().GetUI().Coins().AddCoinFromWorld({}, 600);
    Shared::LeaveForGame(game, "ExampleGame");
    EXPECT_EQ(game.SavedBoard().CoinCount, 1200);
}

TEST(TownMergeSaving, APremiumCrateComesBackAsOneWithWhatIsLeftInIt)
{
    IsleTest game{IslandWith({}, 1, 15)};
    game.Tap(Islander::PremiumButton);
    game.Advance(0.5);
    game.Hand.Hold(*game.At(-2, -4, 0), 0.15);
    ASSERT_EQ(game.CountOf("Wood", 1), 2);
    game.Reopen();
    EXPECT_TRUE(game.At(-2, -4, 0)->GetNode().FindBelow("_premiumIndicator")->IsActive());
    game.Hand.Hold(*game.At(-2, -4, 0), 1);
    EXPECT_EQ(game.CountOf("Wood", 1), 5);
    EXPECT_EQ(game.At(-2, -4, 0), nullptr);
}

TEST(TownMergeLoading, RecordsReplaceOnlyAuthoredBlocks)
{
    TownMergeSaveData board = IslandWith({Wood(0, 0), Wood(0, 0, 1), {.Coordinates = {1, 1, 1}, .ID = "Kelp"}}, 3);
    board.CompletedCharacterBlocks = {"Mason"};
    IsleTest game{board};
    EXPECT_EQ(game.CountOf("Wood", 0) + game.CountOf("Wood", 1), 2);
    EXPECT_EQ(game.CountLogged("Block prefab not found for ID: Kelp"), 1);
    EXPECT_EQ(game.CountOf("Stone", 0), 0) << "its land is raised, so it was used";
    EXPECT_FALSE(Islander::Find(Islander::Kind("Orange", 0))->IsShown());
    EXPECT_EQ(game.CountOf("Mason", 0), 0);
    EXPECT_FALSE(Islander::Find(Islander::Kind("Swimmer", 0))->IsShown());
}

TEST(TownMergeLoading, NumbersThatCannotBeAreTakenAsTheNearestThatCan)
{
    TownMergeSaveData board =
        IslandWith({Wood(-1, 0, -3, -3),
                    Wood(0, 0, 99, 99),
                    Wood(1, 0, 1, 2),
                    {.Coordinates = {0, 0, -4}, .ID = "Wood Crate", .Level = INT_MAX, .StackCount = INT_MAX},
                    {.Coordinates = {INT_MIN, INT_MAX, 0}, .ID = "Wood", .Level = 2}},
                   1, INT_MAX);
    board.Playerlevel = INT_MAX;
    board.XpCount = -5;
    IsleTest game{board, {.Files = FilesWith(board, INT_MAX)}};
    EXPECT_EQ(game.At(-1, 0)->Level + game.At(-1, 0)->StackCount, 0);
    EXPECT_EQ(game.At(0, 0)->Level, 2);
    EXPECT_EQ(game.At(1, 0)->StackCount, 1);
    EXPECT_EQ(game.At(0, -4, 0)->ContainerContentCount, 1);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 0);
    EXPECT_EQ(game.TextOf("TownMergeGameUIRoot/_premiumGiftPriceText"), "99999");
    game.Isle().GetProgress().AddXP(1000);
    game.Advance(7);
    EXPECT_EQ(game.Isle().GetCoinCount(), INT_MAX);
}

TEST(TownMergeLoading, ABoardThatCannotBeReadIsSetAsideForTheAuthoredOne)
{
    for (const std::string text : {"{ torn", "[1, 2]"})
    {
        IsleTest game{{},
                      {.ExpectedErrors = {"townmerge.board.bad"},
                       .Files = {{"townmerge.json", R"({"PrototypeSaveString": ")" + text + "\"}"}}}};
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
        ShellTest shell{{.Assets = assets, .ExpectedErrors = {error}, .RealGame = "TownMerge"}};
        shell.Advance(8);
        EXPECT_EQ(shell.CountLogged(error), 1);
    }
}

TEST(TownMergeLoading, ARequirementBelowOneCountsAsOne)
{
    IsleTest game{IslandWith({Wood(0, 0), Wood(1, 1)}), {.Assets = WoodWith("-4")}};
    game.Hand.Tap(*game.At(0, 0));
    game.Advance(0.4);
    EXPECT_EQ(game.At(0, 0)->Level, 1);
}

TEST(TownMergeLeaving, TheGameCanBeLeftAtAwkwardMoments)
{
    const std::pair<const char*, std::function<void(IsleTest&)>> moments[] = {
        {"the worker at work", [](IsleTest& game) { game.Tap(Islander::WorkerButton); }},
        {"a settler telling his wish", [](IsleTest& game) { game.Hand.Tap(*game.At(-2, 2)); }},
        {"a bubble up", [](IsleTest& game) { game.Hand.Hold(*game.At(0, 0), 0.8); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        IsleTest game{IslandWith({Wood(0, 0), Wood(1, 1), Wood(-1, 1)}, 3),
                      {.Assets = WoodWith("2, 2", R"({ "Level": 1, "Probability": 1 })")}};
        reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        EXPECT_EQ(FindInScenes<TownMergeEngine>(Search::All), nullptr);
        EXPECT_EQ(FindInScenes<TownMergeGameUIRoot>(Search::All), nullptr);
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
    ShellTest shell{{.SavedState = IsleTest::Veteran, .RealGame = "TownMerge"}};
    Islander hand{shell};
    hand.AwaitIntro();
    hand.AwaitText("Just tap anywhere");
    shell.Tap(Vector3(0));
    shell.Advance(2);
    Shared::LeaveForGame(shell, "ExampleGame");
    EXPECT_EQ(FindInScenes<TownMergeEngine>(Search::All), nullptr);
    EXPECT_FALSE(shell.SavedFiles().contains("townmerge.json"));
    EXPECT_TRUE(shell.Get<ISaveStateController>().HasState(GameId{"townmerge"}));
}
}
