/*
 * Plays the town game with simulated taps, holds, drags and keys, and checks its story: the intro,
 * the tutorial's hints, the settlers' quests and the developer keys. Most tests describe a save as
 * a list of blocks, open it in an `IsleTest`, act on it and then read the isle, the nodes or the
 * log. The intro, the full playthrough and the free tokens are played in a `ShellTest` instead.
 * Results that take time are awaited as texts or reached by advancing the clock, so the order of
 * taps and waits matters.
 */
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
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
// Ground tiles lie at y = 0 and what stands on them at y = 1. `At` takes the exact cell and so
// finds the tile itself, while `On` finds what stands on it.
constexpr Vector3Int MayorsTile{-3, 0, 3}, GardenersTile{2, 0, 3}, CottagesTile{-1, 0, 4};
const BlockData StoneHouse{.Coordinates = {1, 1, -1}, .ID = "Stone", .Level = 2};
constexpr int HousesForTheMayor = 25;
constexpr int ExperienceForAWish = 6; // three bursts of two

// The two steps of the tutorial, in which the swimmer needs land, and then a house.
constexpr int RaisingLesson = 0, MergingLesson = 1;

// A save at level 2 that resumes in the second lesson, so that a test need not raise the first
// land. The step is set last, over whatever the level's save holds.
TownMergeSaveData InMergingLesson(const std::vector<BlockData>& blocks)
{
    TownMergeSaveData board = IslandAtLevel(2, blocks);
    board.TutorialStep = MergingLesson;
    return board;
}

// In rows on the water behind the island.
std::vector<BlockData> WoodenHouses(int count)
{
    std::vector<BlockData> houses;
    for (int i = 0; i < count; ++i)
    {
        // Ten to a row, with x from -5 to 4. House 22 stands at x = 2 - 5 = -3 and z = 9 + 2 = 11.
        houses.push_back(Wood(i % 10 - 5, 9 + i / 10, House));
    }
    return houses;
}

// Refers to the list of the isle that is open now. Call it again after acting instead of keeping
// the reference, which must not outlive the isle.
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
        // The search goes on from the last hit, so an event that was logged only before its
        // predecessor is not found.
        line = std::find_if(line, shell.Log().end(), [event](const std::string& text) { return text.contains(event); });
        // Stops at the first missing event: `line` is then the end of the log, and all later
        // events would seem to be missing too.
        ASSERT_NE(line, shell.Log().end()) << event;
    }
    EXPECT_EQ(shell.CountLogged("Analytics: tm_ftue_deposited_from_container"), 1);
    EXPECT_EQ(shell.CountLogged("Analytics: tm_ftue_merged_wood_into_level_2"), 1);
    EXPECT_EQ(shell.CountLogged("table knows no"), 0);
}

TEST(TownMergeTutorial, AStepThatIsRepeatedTakesNoLevelAway)
{
    for (const int step : {RaisingLesson, MergingLesson})
    {
        TownMergeSaveData board = IslandAtLevel(2);
        board.TutorialStep = step;
        // A new game for either step, closed at the end of the round, so that the second step does
        // not inherit anything from the first.
        IsleTest game{board};
        game.Hand.AwaitText("item containers");
        EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 2);
        EXPECT_FALSE(FindNode("Worker")->IsActive());
        EXPECT_FALSE(game.IsShown(Islander::WorkerButton));
    }
}

TEST(TownMergeTutorial, TheSwimmerIsStillColdAfterARestart)
{
    IsleTest game{InMergingLesson({{.Coordinates = {-1, 1, 0}, .ID = "Swimmer", .Character = true}})};
    game.Hand.AwaitText("item containers");
    // The swimmer was saved at {-1, 1, 0}, one above the tile, which is where `On(-1, 0)` looks.
    // His complaint must come from the tap, although the game has just been loaded.
    game.Hand.Tap(*game.On(-1, 0));
    game.Hand.AwaitText("So cold", 1);
}

TEST(TownMergeTutorial, NoHintAsksForWhatHeHasDoneAlready)
{
    // Each row enters the merging lesson with something already built, and names the hint that
    // must follow a tap on the add button. A hint for an earlier stage would leave the wait
    // unfulfilled.
    const struct
    {
        const char* Name;
        BlockData Built;
        const char* Hint;
    } cases[] = {
        {"a plank before five logs lay there", Wood(0, 0, Plank), "Tap and hold item"},
        {"two planks in one stack", WoodPair(0, 0, Plank), "Keep merging to make a house"},
        {"a house", Wood(0, 0, House), "You leveled up"},
    };
    for (const auto& c : cases)
    {
        // The rows share the same lines of code, so a failure has to name its row.
        SCOPED_TRACE(c.Name);
        IsleTest game{InMergingLesson({c.Built})};
        game.Hand.AwaitText("item containers");
        game.Tap(Islander::AddButton);
        game.Hand.AwaitText(c.Hint, 5);
    }
}

TEST(TownMergeTutorial, WhoAskedForTheGameByItsNameIsNotLedToAnother)
{
    const IsleTest game{IslandWith({}), {.Engine = {.Start = "TownMerge"}}};
    // Read from the save and not from the running game, so that the choice also holds at the next
    // start.
    EXPECT_TRUE(game.Saved().GameSelectionSaveState->HasSeenForcedSecondGameTutorial);
}

TEST(TownMergeTutorial, FreeTokensThatAreDueAtTheStartCanBeTaken)
{
    ShellTest shell{{.RealGame = "TownMerge", .Files = FilesWith(IslandWith({}))}};
    // The tokens' dialog is open at the start and has to be confirmed before the worker can be
    // hired. The text "59s" then shows that his time is running.
    shell.Tap("BoostTokensFreeTutorialTokensUI/_continueButton");
    shell.Advance(3);
    shell.Tap(Islander::WorkerButton);
    Islander{shell}.AwaitText("59s");
}

TEST(TownMergeTutorial, TheHintAboutHousesComesWithTheSecondOne)
{
    // The pair and the single plank make three, which a tap merges into a house. With the one at
    // (-2, -2) that is the second.
    IsleTest game{IslandWith({WoodPair(0, 0, Plank), Wood(1, 1, Plank), Wood(-2, -2, House)})};
    game.Hand.Tap(*game.On(0, 0));
    game.Hand.AwaitText("on top of each other", 2);
    game.Hand.AwaitText("on water", 7);
}

TEST(TownMergeTutorial, WhoLeavesHisHousesOnTheLandIsToldAgainWhenItIsFull)
{
    // The same three planks and house as above, but with four more pieces of wood that take up
    // land. What the crate then yields finds no room, and the message about space brings back the
    // advice to stack houses.
    IsleTest game{IslandWith({WoodPair(0, 0, Plank), Wood(1, 1, Plank), Wood(-2, -2, House), Wood(-1, -1), Wood(0, -1),
                              Wood(1, -1), Wood(-1, 0), BlockData{.Coordinates = FirstSlot, .ID = "Wood Crate"}})};
    game.Hand.Tap(*game.On(0, 0));
    game.Hand.AwaitText("on top of each other", 2);
    game.Hand.AwaitText("on water", 7);
    game.Advance(6);
    game.Hand.Hold(*game.At(FirstSlot), 1.5);
    game.Hand.AwaitText("Out of space", 1);
    game.Hand.AwaitText("on top of each other", 2);
}

TEST(TownMergeTutorial, TheHintAboutHousesComesOnlyAfterTheTutorial)
{
    // These blocks would bring the hint at once after the tutorial. Here the lesson's own text has
    // to come first, and the hint is awaited only after that.
    IsleTest game{InMergingLesson({WoodPair(0, 0, Plank), Wood(1, 1, Plank), Wood(-2, -2, House)})};
    game.Hand.AwaitText("item containers");
    game.Tap(Islander::AddButton);
    game.Hand.Tap(*game.On(0, 0));
    game.Hand.AwaitText("Keep merging to discover", 60);
    game.Hand.AwaitText("on top of each other", 10);
}

TEST(TownMergeQuests, ASettlerTellsHisWishWhenHisLandRisesAndOnEveryTap)
{
    IsleTest game{JustReachedLevel(3)};
    // The land has not risen yet, so the first tap goes to the tile. Only then is there a mason
    // for `On` to find.
    game.Hand.Tap(*game.At(MasonsTile));
    game.Hand.Tap(*game.On(MasonsTile)); // a hasty second tap does not cut his greeting short
    game.Hand.AwaitText("Dry land", 1);
    game.Hand.AwaitText("Build me a Stone House", 4.5);
    game.Advance(4.5);
    game.Hand.Tap(*game.On(MasonsTile));
    game.Hand.AwaitText("stop grumbling", 1);
    // He could have told his wish on three occasions: when the land rose, at the hasty tap and at
    // the later one. Two entries mean that the hasty tap started no telling of its own.
    EXPECT_EQ(game.CountLogged("Analytics: tm_discovered_quest_stone_house"), 2);
}

TEST(TownMergeQuests, AWishThatCameTrueWhileHeWasHiddenIsCompletedWhenHeIsRevealed)
{
    // The stone house stands before the mason is revealed, so no new house can trigger the check.
    // Revealing him has to do it.
    IsleTest game{JustReachedLevel(3, {StoneHouse})};
    game.Hand.Tap(*game.At(MasonsTile));
    // Long enough for him to be revealed, to have his wish fulfilled and to leave, after which his
    // tile must be free.
    game.Advance(12);
    EXPECT_EQ(FindNode("Mason"), nullptr);
    EXPECT_EQ(game.On(MasonsTile), nullptr);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), ExperienceForAWish);
    EXPECT_EQ(game.CountLogged("Analytics: tm_completed_quest_stone_house"), 1);
}

TEST(TownMergeQuests, TheHousesAreCountedAfterEachNewOneAndTheQuestCompletesOnce)
{
    // The gardener's hidden cottage counts too, so one house is missing. It must be of a known kind: a new kind would
    // be a discovery, after which the houses are counted anyway.
    std::vector<BlockData> blocks = WoodenHouses(HousesForTheMayor - 2);
    blocks.insert(blocks.end(), {WoodPair(0, 0, Plank), Wood(1, 1, Plank)});
    // 23 houses in the rows and the hidden cottage make 24. The three planks yield the 25th.
    IsleTest game{IslandAtLevel(7, blocks)};
    game.Hand.Tap(*game.On(MayorsTile));
    game.Hand.AwaitText("We just need 1 more house!", 1);
    game.Hand.Tap(*game.On(0, 0));
    game.Advance(0.3);
    EXPECT_EQ(Completed(), std::vector<std::string>{"Mayor"});
    // Asks for a second check while the mayor may still be on his way out. Completing again would
    // add a second "Mayor" to the list and six more experience.
    game.Isle().GetQuests().CheckIfHouseAmountGoalFulfileld();
    game.Advance(9);
    EXPECT_EQ(Completed().size(), 1u);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), ExperienceForAHouse + ExperienceForAWish);
    EXPECT_EQ(FindNode("Mayor"), nullptr);
}

TEST(TownMergeQuests, TheGardenerMovesIntoHerCottageWhenItsLandRises)
{
    IsleTest game{JustReachedLevel(8)};
    game.Hand.Tap(*game.On(GardenersTile));
    game.Advance(4);
    // Before she can move, the flag has to mark the tile where her cottage is hidden.
    EXPECT_TRUE(game.At(CottagesTile)->GetNode().FindBelow("Flag")->IsActive());
    game.Hand.AwaitBoard();
    game.Hand.Tap(*game.At(CottagesTile));
    game.Hand.AwaitText("You found my home!", 1);
    game.Advance(10);
    EXPECT_TRUE(game.On(CottagesTile)->House);
    // Unlike the mason's, her node remains after the quest, now without glass. It is gone only
    // when the game is reopened from its save.
    EXPECT_FALSE(FindNode("Gardener")->Get<TownMergeBlock>()->IsBehindGlass);
    EXPECT_EQ(game.On(GardenersTile), nullptr) << "her old tile is free again";
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), ExperienceForAWish);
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
    // Leaves no pause between the taps, so the second comes while the first house is still new.
    shell.Reaction = 0;
    constexpr Vector3Int Water{0, 0, 2};
    shell.Tap(Vector3(Water));
    shell.Tap(Vector3(Water));
    shell.Advance(1);
    EXPECT_EQ(Islander::Count(Islander::House()), 2);
    // Both taps hit the same point. The second house must take the cell above, since two in one
    // cell would also give a count of 2.
    EXPECT_NE(IsleTest::At(Water), nullptr);
    EXPECT_NE(IsleTest::At(Above(Water)), nullptr);
}

TEST(TownMergeIntro, AFingerThatSlidesOffAButtonBuildsNothing)
{
    ShellTest shell{{.RealGame = "TownMerge"}};
    Islander hand{shell};
    hand.AwaitIntro();
    hand.AwaitText("Just tap anywhere");
    // A proper tap first, to show that building is possible by now. The drag that follows must
    // leave the count at 1.
    shell.Tap(Vector3(0, 0, 2));
    shell.Drag("UniversalMetaUI/_gameSelectionButton", Vector3(2, 0, 2));
    shell.Advance(1);
    EXPECT_EQ(Islander::Count(Islander::House()), 1);
}

TEST(TownMergeIntro, TheTornadoSweepsAllSpotsAndTheVideoStepLeadsNowhere)
{
    constexpr int VideoStep = 10; // no other step leads here: the scene must begin with it
    ShellTest shell{{.RealGame = "TownMerge"}};
    // Runs at each scene load and sets the step as soon as a scene with a `TownMergeEngine`
    // appears. It has to be in place before the intro is awaited.
    const Subscription loads = Scene::Loaded().Subscribe(
        [](const Scene&)
        {
            if (auto* const engine = FindInSceneRoots<TownMergeEngine>(Search::All))
            {
                engine->TutorialStep = VideoStep;
            }
        });
    Islander hand{shell};
    hand.AwaitIntro();
    Board& board = Islander::Isle().GetBoard();
    for (int spot = 0; spot < 9 * 9; ++spot)
    {
        // Fills a square from -4 to 4 in x and z, row by row: spot 0 is (-4, 0, -4), spot 10 is
        // (-3, 0, -3) and spot 80 is (4, 0, 4). A spot that the tornado misses would leave a house
        // to be counted.
        const Vector3Int cell{spot % 9 - 4, 0, spot / 9 - 4};
        board.CreateNewBlock(*board.FindItemTemplate("Cottage"), Vector3(cell), cell);
    }
    hand.AwaitText("Tap where you want to build!");
    hand.AwaitText("OH NOOO!!!");
    shell.Advance(10);
    EXPECT_EQ(Islander::Count(Islander::House()), 0);
    // The houses are gone, yet the intro must not count as finished, because the video step has no
    // successor.
    EXPECT_EQ(shell.CountLogged("Intro complete"), 0);
}

TEST(TownMergeTools, KeysGiveALevelTheLandOfEarlierOnesACoinAndExperience)
{
    IsleTest game{IslandAtLevel(2), {.Engine = {.HasDeveloperTools = true}}};
    // Each press gives one level, so two lead from 2 to 4.
    game.PressKey(Key::L);
    game.PressKey(Key::L);
    EXPECT_EQ(game.Isle().GetProgress().PlayerLevel(), 4);
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), 9 + 3 + 4)
        << "the new level's land is left to the player";
    game.PressKey(Key::C);
    game.PressKey(Key::K); // sets the worker to work, for whom no time was paid
    game.Advance(3);
    EXPECT_EQ(game.Isle().GetCoinCount(), 1);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 1);
    // At least one, because how often the unpaid worker's timer ends is not the point here.
    EXPECT_GE(game.CountLogged("Worker timer ended"), 1);

    game.Isle().GetBoard().ShowUnlockLevelNumbers();
    // Level 14 is far above the level reached, so this ground is still waiting to be unlocked and
    // has a number to show.
    const Node* const number = FindNode("Block Ground Level 14")->FindBelow("_debugUnlockLevelText");
    EXPECT_TRUE(number->IsActive());
    game.Isle().GetBoard().HideUnlockLevelNumbers();
    EXPECT_FALSE(number->IsActive());
}
}
