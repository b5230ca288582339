#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Games/TownMerge/Tests/IsleTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace Corvalenta::TownMerge
{
using namespace Application;

namespace
{
// In rows on the water behind the island.
std::vector<BlockData> WoodenHouses(int count)
{
    std::vector<BlockData> houses;
    for (int i = 0; i < count; ++i)
    {
        houses.push_back(Wood(i % 10 - 5, 9 + i / 10, 2));
    }
    return houses;
}

const std::vector<std::string>& Completed()
{
    return IsleTest::Isle().GetQuests().CompletedCharacterBlocks;
}
}

TEST(TownMergeStory, ANewPlayersMilestonesAreReportedInOrder)
{
    ShellTest shell{{.RealGame = "TownMerge"}};
    PlayThrough::Find("TownMerge")->Play(shell);
    auto line = shell.Log().begin();
    for (const char* event :
         {"tm_intro_placed_two_blocks", "tm_intro_placed_ten_blocks", "tm_intro_placed_thirty_blocks", "tm_intro_game",
          "tm_ftue_showed_swimmer_dialog", "tm_ftue_raised_first_9_pieces", "tm_ftue_deposited_from_container",
          "tm_ftue_merged_wood_into_level_2", "tm_ftue_summoned_3_containers", "tm_create_wooden_house",
          "tm_worker_button", "tm_completed_quest_stone_house", "tm_basic_coins", "tm_ad_bubble"})
    {
        line = std::find_if(line, shell.Log().end(), [event](const std::string& text) { return text.contains(event); });
        ASSERT_NE(line, shell.Log().end()) << event;
    }
    EXPECT_EQ(shell.CountLogged("Analytics: tm_ftue_deposited_from_container"), 1);
    EXPECT_EQ(shell.CountLogged("Analytics: tm_ftue_merged_wood_into_level_2"), 1);
    EXPECT_EQ(shell.CountLogged("table knows no"), 0);
}

TEST(TownMergeTutorial, AStepThatIsRepeatedTakesNoLevelAway)
{
    for (const int step : {0, 1})
    {
        TownMergeSaveData board = IslandWith({}, 2);
        board.TutorialStep = step;
        IsleTest game{board};
        game.Hand.AwaitText("item containers");
        EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 2);
        EXPECT_FALSE(FindNode("Worker")->IsActive());
        EXPECT_FALSE(game.IsShown(Islander::WorkerButton));
    }
}

TEST(TownMergeTutorial, TheSwimmerIsStillColdAfterARestart)
{
    TownMergeSaveData board = IslandWith({{.Coordinates = {-1, 1, 0}, .ID = "Swimmer", .Character = true}}, 2);
    board.TutorialStep = 1;
    IsleTest game{board};
    game.Hand.AwaitText("item containers");
    game.Hand.Tap(*game.At(-1, 0));
    game.Hand.AwaitText("So cold", 1);
}

TEST(TownMergeTutorial, NoHintAsksForWhatHeHasDoneAlready)
{
    const struct
    {
        const char* Name;
        BlockData Built;
        const char* Hint;
    } cases[] = {
        {"a plank before five logs lay there", Wood(0, 0, 1), "Tap and hold item"},
        {"two planks in one stack", Wood(0, 0, 1, 1), "Keep merging to make a house"},
        {"a house", Wood(0, 0, 2), "You leveled up"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        TownMergeSaveData board = IslandWith({c.Built}, 2);
        board.TutorialStep = 1;
        IsleTest game{board};
        game.Hand.AwaitText("item containers");
        game.Tap(Islander::AddButton);
        game.Hand.AwaitText(c.Hint, 5);
    }
}

TEST(TownMergeTutorial, WhoAskedForTheGameByItsNameIsNotLedToAnother)
{
    const std::string levelFive = R"(, "MissionRoadSaveState": { "CompletedStepsCount": 4 })";
    const IsleTest game{IslandWith({}),
                        {.SavedState = IsleTest::Veteran + levelFive, .Engine = {.Start = "TownMerge"}}};
    EXPECT_FALSE(game.Get<IGameSelectionController>().ShouldShowForcedSecondGameTutorial());
}

TEST(TownMergeTutorial, FreeTokensThatAreDueAtTheStartCanBeTaken)
{
    ShellTest shell{{.RealGame = "TownMerge", .Files = FilesWith(IslandWith({}))}};
    shell.Tap("BoostTokensFreeTutorialTokensUI/_continueButton");
    shell.Advance(3);
    shell.Tap(Islander::WorkerButton);
    Islander{shell}.AwaitText("59s");
}

TEST(TownMergeTutorial, TheHintAboutHousesComesWithTheSecondOne)
{
    IsleTest game{IslandWith({Wood(0, 0, 1, 1), Wood(1, 1, 1), Wood(-2, -2, 2)})};
    game.Hand.Tap(*game.At(0, 0));
    game.Hand.AwaitText("on top of each other", 2);
    game.Hand.AwaitText("on water", 7);
}

TEST(TownMergeTutorial, TheHintAboutHousesComesOnlyAfterTheTutorial)
{
    TownMergeSaveData board = IslandWith({Wood(0, 0, 1, 1), Wood(1, 1, 1), Wood(-2, -2, 2)}, 2);
    board.TutorialStep = 1;
    IsleTest game{board};
    game.Hand.AwaitText("item containers");
    game.Tap(Islander::AddButton);
    game.Hand.Tap(*game.At(0, 0));
    game.Hand.AwaitText("Keep merging to discover", 60);
    game.Hand.AwaitText("on top of each other", 10);
}

TEST(TownMergeQuests, ASettlerTellsHisWishWhenHisLandRisesAndOnEveryTap)
{
    TownMergeSaveData board = IslandWith({}, 2);
    board.Playerlevel = 3;
    IsleTest game{board};
    game.Hand.Tap(*game.At(-2, 2, 0));
    game.Hand.Tap(*game.At(-2, 2)); // a hasty second tap does not cut his greeting short
    game.Hand.AwaitText("Dry land", 1);
    game.Hand.AwaitText("Build me a Stone House", 4.5);
    game.Advance(4.5);
    game.Hand.Tap(*game.At(-2, 2));
    game.Hand.AwaitText("stop grumbling", 1);
    EXPECT_EQ(game.CountLogged("Analytics: tm_discovered_quest_stone_house"), 2);
}

TEST(TownMergeQuests, AWishThatCameTrueWhileHeWasHiddenIsCompletedWhenHeIsRevealed)
{
    TownMergeSaveData board = IslandWith({{.Coordinates = {1, 1, -1}, .ID = "Stone", .Level = 2}}, 2);
    board.Playerlevel = 3;
    IsleTest game{board};
    game.Hand.Tap(*game.At(-2, 2, 0));
    game.Advance(12);
    EXPECT_EQ(FindNode("Mason"), nullptr);
    EXPECT_EQ(game.At(-2, 2), nullptr);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 6);
    EXPECT_EQ(game.CountLogged("Analytics: tm_completed_quest_stone_house"), 1);
}

TEST(TownMergeQuests, WhoLeavesDuringTheFarewellHasHisExperienceAllTheSame)
{
    TownMergeSaveData board = IslandWith({{.Coordinates = {1, 1, -1}, .ID = "Stone", .Level = 2}}, 2);
    board.Playerlevel = 3;
    IsleTest game{board};
    game.Hand.Tap(*game.At(-2, 2, 0));
    game.Advance(2);
    ASSERT_EQ(Completed().size(), 1u);
    game.Reopen();
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 6);
}

TEST(TownMergeQuests, TheHousesAreCountedAfterEachNewOneAndTheQuestCompletesOnce)
{
    // The hidden cottage counts, and the kind is known, so that no discovery follows.
    std::vector<BlockData> blocks = WoodenHouses(23);
    blocks.insert(blocks.end(), {Wood(0, 0, 1, 1), Wood(1, 1, 1), Wood(1, -1, 1, 1), Wood(-1, 1, 1)});
    IsleTest game{IslandWith(blocks, 7)};
    game.Hand.Tap(*game.At(-3, 3));
    game.Hand.AwaitText("We just need 1 more house!", 1);
    game.Hand.Tap(*game.At(0, 0));
    game.Advance(0.3);
    EXPECT_EQ(Completed(), std::vector<std::string>{"Mayor"});
    game.Isle().GetQuests().CheckIfHouseAmountGoalFulfileld();
    game.Advance(9);
    EXPECT_EQ(Completed().size(), 1u);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 5 + 6);
    EXPECT_EQ(FindNode("Mayor"), nullptr);
}

TEST(TownMergeQuests, SettlersWhoseWishesComeTrueTogetherSayFarewellInTurn)
{
    std::vector<BlockData> blocks = WoodenHouses(24);
    blocks.push_back({.Coordinates = {1, 1, -1}, .ID = "Stone", .Level = 2});
    IsleTest game{IslandWith(blocks, 7)};
    game.Isle().GetQuests().CheckIfHouseAmountGoalFulfileld();
    game.Isle().GetQuests().CheckIfBlockIsCharacterTargetHouseBlock(*game.At(1, -1));
    EXPECT_EQ(Completed(), (std::vector<std::string>{"Mayor", "Mason"}));
    game.Hand.AwaitText("I declare this a town", 1);
    game.Hand.AwaitText("Now THAT is a wall!", 12);
    EXPECT_EQ(FindNode("Mayor"), nullptr);
}

TEST(TownMergeQuests, TheGardenerMovesIntoHerCottageWhenItsLandRises)
{
    TownMergeSaveData board = IslandWith({}, 7);
    board.Playerlevel = 8;
    IsleTest game{board};
    game.Hand.Tap(*game.At(2, 3));
    game.Advance(4);
    EXPECT_TRUE(game.At(-1, 4, 0)->GetNode().FindBelow("Flag")->IsActive());
    game.Hand.AwaitBoard();
    game.Hand.Tap(*game.At(-1, 4, 0));
    game.Hand.AwaitText("You found my home!", 1);
    game.Advance(10);
    EXPECT_TRUE(game.At(-1, 4)->House);
    EXPECT_FALSE(FindNode("Gardener")->Get<TownMergeBlock>()->IsBehindGlass);
    EXPECT_EQ(game.At(2, 3), nullptr) << "her old tile is free again";
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 6);
    EXPECT_EQ(game.CountLogged("Analytics: tm_completed_quest_find_house"), 1);
    game.Reopen();
    EXPECT_EQ(FindNode("Gardener"), nullptr);
}

TEST(TownMergeIntro, QuickTapsBuildATowerAndNotTwoHousesInOneCell)
{
    ShellTest shell{{.RealGame = "TownMerge"}};
    Islander hand{shell};
    hand.AwaitIntro();
    hand.AwaitText("Just tap anywhere");
    shell.Reaction = 0;
    shell.Tap(Vector3(0, 0, 2));
    shell.Tap(Vector3(0, 0, 2));
    shell.Advance(1);
    EXPECT_EQ(Islander::Count(Islander::House()), 2);
    EXPECT_NE(IsleTest::At(0, 2, 0), nullptr);
    EXPECT_NE(IsleTest::At(0, 2, 1), nullptr);
}

TEST(TownMergeIntro, AFingerThatSlidesOffAButtonBuildsNothing)
{
    ShellTest shell{{.RealGame = "TownMerge"}};
    Islander hand{shell};
    hand.AwaitIntro();
    hand.AwaitText("Just tap anywhere");
    shell.Tap(Vector3(0, 0, 2));
    shell.Drag("UniversalMetaUI/_gameSelectionButton", Vector3(2, 0, 2));
    shell.Advance(1);
    EXPECT_EQ(Islander::Count(Islander::House()), 1);
}

TEST(TownMergeIntro, TheTornadoSweepsAllSpotsAndTheVideoStepNeverEnds)
{
    ShellTest shell{{.RealGame = "TownMerge"}};
    const Subscription loads = Scene::Loaded().Subscribe(
        [](const Scene&)
        {
            if (auto* const engine = FindInSceneRoots<TownMergeEngine>(Search::All))
            {
                engine->TutorialStep = 10;
            }
        });
    Islander hand{shell};
    hand.AwaitIntro();
    Board& board = Islander::Isle().GetBoard();
    for (int spot = 0; spot < 81; ++spot)
    {
        board.CreateNewBlock(*board.FindItemTemplate("Cottage"), {0, 30, 0}, {spot % 9 - 4, 0, spot / 9 - 4}, 0);
    }
    hand.AwaitText("Tap where you want to build!");
    hand.AwaitText("OH NOOO!!!");
    shell.Advance(10);
    EXPECT_EQ(Islander::Count(Islander::House()), 0);
    EXPECT_EQ(shell.CountLogged("Intro complete"), 0);
}

TEST(TownMergeTools, KeysGiveALevelWithItsLandACoinAndAToken)
{
    IsleTest game{IslandWith({}, 2), {.Engine = {.HasDeveloperTools = true}}};
    game.PressKey(Key::L);
    game.PressKey(Key::L);
    EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 4);
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), 9 + 3 + 4);
    game.PressKey(Key::C);
    game.PressKey(Key::K);
    game.Advance(3);
    EXPECT_EQ(game.Isle().GetCoinCount(), 1);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 1);
    EXPECT_GE(game.CountLogged("Worker timer ended"), 1);

    game.Isle().GetBoard().ShowUnlockLevelNumbers();
    const Node* const number = FindNode("Block Ground Level 14")->FindBelow("_debugUnlockLevelText");
    EXPECT_TRUE(number->IsActive());
    game.Isle().GetBoard().HideUnlockLevelNumbers();
    EXPECT_FALSE(number->IsActive());
}
}
