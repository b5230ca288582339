/*
 * Plays the merge town from prepared boards and checks what becomes of the blocks, the coins, the
 * levels, the worker and the camera. A test describes a board as save data, starts its own game
 * from it, acts by scripted touches or by calls to the engine, and lets time pass before it reads
 * the result. Merges and drags take time, so expectations about settled blocks need that wait.
 * Blocks change their cells, so a test that follows one through a move takes its `Ref` beforehand.
 */
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/Spot.h"
#include "Engine/Window/Screen.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"
#include "Games/TownMerge/Scripts/Rules/Crates.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Games/TownMerge/Tests/IsleTest.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <utility>

namespace Corvalenta::TownMerge
{
namespace
{
// The highest digit in the map of the land in Islander.cpp, where it is written as e.
constexpr int LastLevelWithLand = 14;

bool IsWood(const TownMergeBlock& block)
{
    // A plank in an advertisement bubble has the same ID but doesn't belong to the player yet, so
    // it must not count.
    return block.ID == "Wood" && !block.IsAdBubble;
}

// How many logs the item was made of.
int LogsIn(const TownMergeBlock& wood)
{
    // `StackCount` leaves out the item itself, and each level is worth three of the level below. A
    // level 1 item with a `StackCount` of 1 gives (1 + 1) * 3 = 6. This holds only for boards on
    // which three make one.
    return (wood.StackCount + 1) * static_cast<int>(std::pow(3, wood.Level));
}

int LogsOnBoard()
{
    int logs = 0;
    // Items on their way to a merge are in a list of their own. Without it, their logs would seem
    // lost until they land.
    for (const auto* list : {&IsleTest::Isle().GetBoard().Blocks(), &IsleTest::Isle().GetBoard().FlyingBlocks()})
    {
        for (const Ref<TownMergeBlock>& block : *list)
        {
            logs += IsWood(*block) ? LogsIn(*block) : 0;
        }
    }
    return logs;
}

// Spreads the logs over the nine tiles of the first land. If there are more, several share a tile.
std::vector<BlockData> Logs(int count)
{
    std::vector<BlockData> logs;
    for (int i = 0; i < count; ++i)
    {
        // The column runs fastest, and both go from -1 to 1. Log 7 lies on (0, 1), log 8 on (1,
        // 1), and log 9 shares (-1, -1) with log 0. So eight logs leave (1, 1) free.
        logs.push_back(Wood(i % 3 - 1, i / 3 % 3 - 1));
    }
    return logs;
}

// A crate with five logs.
const BlockData WoodCrate{.Coordinates = FirstSlot, .ID = "Wood Crate"};

// Does what a tap does, but also while another merge is running.
void MergeOneInto(Ref<TownMergeBlock> target)
{
    // The null animator means that no worker carries out this merge. `Forget` lets it run on by
    // itself, so a test can start several before the first one lands.
    const Ref<Animator> noWorker;
    IsleTest::Isle().GetMerger().MergeIntoBlock(target, /*mergeSingle=*/true, noWorker, CancellationToken{}).Forget();
}

// Gains a level by the developers' key, and gives the camera time to step back.
void SkipLevel(IsleTest& game)
{
    // Both tests that call this start the engine with `HasDeveloperTools`.
    game.PressKey(Key::L);
    game.Advance(1.5);
    game.Hand.AwaitBoard();
}

// Orders a crate, or taps, holds or drags any item or crate, whatever is going on there.
void MoveHastily(IsleTest& game, Random& random)
{
    // A copy, because the next line takes out whatever is neither wood nor a crate, and the
    // board's own list must stay whole.
    std::vector<Ref<TownMergeBlock>> blocks = game.Isle().GetBoard().Blocks();
    std::erase_if(blocks, [](const auto& block) { return !IsWood(*block) && !block->IsCrate(); });
    // A drag that begins while the worker merges moves the camera instead. Bring the camera back.
    FindInScenes<CameraDrag>(Search::Active)->SetPosition({0, 0, -1.2f});
    game.Hand.AwaitIsland();
    // With fewer than four blocks to choose from, the move is always a new crate, so the game
    // can't run dry. Otherwise about one move in ten is.
    if (blocks.size() < 4 || random.Chance(0.1f))
    {
        game.Isle().CreateContainer(/*premiumContainer=*/false);
    }
    else if (const Ref<TownMergeBlock> block = random.Pick(blocks); block && block->House)
    {
        // Behind the island, because houses would soon fill the land.
        game.Isle().GetBoard().Place(*block, {random.Int(-5, 5), 1, 9});
    }
    else if (block && random.Chance(0.2f))
    {
        game.Drag(Islander::Handle(*block), Vector3(random.Int(-1, 2), 0.9f, random.Int(-1, 2)), 0.1);
    }
    else if (block)
    {
        // Six in ten are taps of 0.02 seconds. The others last from 0.2 seconds on, which is when
        // a touch becomes a hold.
        game.Hand.Hold(*block, random.Chance(0.6f) ? 0.02 : random.Float(0.2f, 0.7f));
    }
    // Shorter than a merge needs, so that the next move often comes while units are still in the
    // air.
    game.Advance(random.Float(0.02f, 0.15f));
}
}

TEST(TownMergeMerging, ATapTakesOneAndAHoldFillsTheItemWithNoneTooMany)
{
    IsleTest game{IslandWith(Logs(8))};
    game.Hand.Tap(*game.On(0, 0));
    game.Advance(0.4);
    EXPECT_EQ(game.On(0, 0)->StackCount, 1);
    EXPECT_EQ(game.CountOf("Wood", Log), 7);

    // The hold begins its next merge while the last log is still in the air.
    game.Hand.Hold(*game.On(-1, 1), 1.5);
    game.Advance(0.4);
    // Two more logs complete the plank. The logs that are left don't fit a plank, so the long hold
    // must add nothing: `StackCount` stays 0.
    EXPECT_EQ(game.On(-1, 1)->Level, Plank);
    EXPECT_EQ(game.On(-1, 1)->StackCount, 0);
    // The plank counts for three, and five logs are left.
    EXPECT_EQ(LogsOnBoard(), 8);

    game.Advance(2.5); // the plank's experience flies to the bar
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), ExperienceForAPlank);
    EXPECT_TRUE(game.Isle().GetProgress().HasDiscovered("Wood"));
}

// One frame of 0.21 seconds is longer than a hold needs, so the first frame after the press is
// past the limit already. The short touch must still take a single log, where a hold would go on
// to a plank.
TEST(TownMergeMerging, ATapIsNoHoldOnASlowMachine)
{
    IsleTest game{IslandWith(Logs(8))};
    game.GetEngine().GetClock().SetFrameTime(0.21); // a finger that stays down for 0.2 s holds
    game.TapWhen([] { return true; }, Islander::Handle(*game.On(0, 0)));
    game.Advance(1);
    EXPECT_EQ(game.On(0, 0)->StackCount, 1);
}

TEST(TownMergeMerging, AStackLargerThanTheRoomKeepsTheRestAndItsCell)
{
    IsleTest game{IslandWith({WoodPair(0, 0), WoodPair(1, 1)})};
    game.Hand.Tap(*game.On(0, 0));
    // Now the second pair is in the air. Its cell must stay taken, because one of its two logs
    // will come back: the first pair has room for just one more.
    game.Advance(0.1);
    EXPECT_TRUE(game.On(1, 1)) << "a crate that is emptied meanwhile would drop something there";
    game.Advance(0.7);
    EXPECT_EQ(game.On(0, 0)->Level, Plank);
    ASSERT_NE(game.On(1, 1), nullptr);
    EXPECT_EQ(game.On(1, 1)->StackCount, 0);
    EXPECT_EQ(game.On(1, 1)->GetNode().Position(), Vector3(1, 1, 1));
    // The text counts levels from 1 and the code from 0, so a plank has level 1 here and reads as
    // 2.
    EXPECT_TRUE(game.Hand.Reads("Wood lv. 2"));
}

TEST(TownMergeMerging, AnItemThatUnitsFlyToIsNotTakenAndOneThatFliesTakesNothing)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(0, 0), Wood(1, 1)})};
    const Ref<TownMergeBlock> flying = game.On(-1, -1);
    MergeOneInto(game.On(0, 0)); // takes the first log on the board, which is `flying`
    // Neither of the other logs may be taken now: one is in the air, and the other waits for it.
    // So this call starts nothing.
    MergeOneInto(game.On(1, 1));
    MergeOneInto(flying);
    EXPECT_EQ(game.Isle().GetBoard().FlyingBlocks().size(), 1u);
    game.Advance(0.4);
    EXPECT_EQ(game.On(0, 0)->StackCount, 1);
    EXPECT_EQ(game.On(1, 1)->StackCount, 0);
}

TEST(TownMergeMerging, ALevelUpUnderTheFingerTakesAMatchAtOnceAndGivesTheCameraBack)
{
    IsleTest game{IslandWith({WoodPair(0, 0), Wood(1, 1), Wood(-1, 1, Plank)})};
    // One hold makes two merges. The pair takes the log and becomes a plank, which then takes the
    // other plank and ends with a `StackCount` of 1.
    game.Hand.Hold(*game.On(0, 0), 1);
    game.Advance(0.3);
    EXPECT_EQ(game.On(0, 0)->Level, Plank);
    EXPECT_EQ(game.On(0, 0)->StackCount, 1);
    // The target changed its level under the finger, and that must not leave the camera's dragging
    // switched off.
    EXPECT_TRUE(FindInScenes<CameraDrag>(Search::Active)->IsEnabled());
}

TEST(TownMergeMerging, ItAdvancesEachKindOfMission)
{
    // Two planks fly into the third. That is 2 for merged items, but only 1 for houses and 1 for
    // level-ups.
    const struct
    {
        const char* Name;
        int Index;    // in the game's list of missions
        int Progress; // after two planks were merged into a third one
    } cases[] = {{"merged items", 0, 2}, {"built houses", 1, 1}, {"items that levelled up", 2, 1}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // The index selects the mission that is current, so each case needs its own game. Doubled
        // braces are how fmt writes the single ones of the JSON.
        IsleTest game{
            IslandWith({Wood(0, 0, Plank), Wood(1, 1, Plank), Wood(-1, 1, Plank)}),
            {.SavedState = fmt::format(R"({}, "MissionSystemSaveState": {{ "CurrentMissionGameId": "townmerge",
                          "CurrentMissionIndex": {}, "HasCompletedAllPresetMissions": true }})",
                                       IsleTest::Veteran, c.Index)}};
        game.Hand.Hold(*game.On(0, 0), 0.8);
        game.Advance(0.1);
        EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, c.Progress);
        EXPECT_TRUE(game.HasReported(R"(tm_house_created {"type":"Wooden House"})"));
    }
}

TEST(TownMergeLevels, ExperienceGivesOneLevelAtATimeAndLandOpensWithIt)
{
    constexpr int ForSecondLevel = 8, ForThirdLevel = 20;
    constexpr int TilesOfFirstTwoLevels = 9 + 3;
    IsleTest game{IslandWith({})};
    Progress& progress = game.Isle().GetProgress();
    // The tile belongs to level 2, so the tap must do nothing yet, and the stones on it stay
    // hidden.
    game.Hand.Tap(*game.At(StonesTile));
    EXPECT_TRUE(game.At(StonesTile)->Sunken);
    EXPECT_FALSE(game.On(StonesTile)->IsShown());

    // These 28 points would pay for both levels, but one call gives one level. The 20 that are
    // left are kept, so a single point further down is enough for level 3.
    progress.AddXP(ForSecondLevel + ForThirdLevel);
    EXPECT_EQ(progress.PlayerLevel(), 2);
    game.Advance(1);
    EXPECT_TRUE(game.HasReported(R"(tm_player_level_up {"id":"Level 2"})"));
    while (game.Hand.RaiseLand())
    {
        // The report must come with the twelfth tile, which is the third of the new ones: not
        // earlier, and not twice.
        EXPECT_EQ(game.CountLogged("Analytics: tm_raised_first_3_new_pieces"),
                  game.Isle().GetBoard().GetUnsunkenGroundAmouunt() == TilesOfFirstTwoLevels ? 1 : 0);
    }
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), TilesOfFirstTwoLevels);
    EXPECT_TRUE(game.On(StonesTile)->IsShown());
    EXPECT_TRUE(progress.HasDiscovered("Stone"));

    progress.AddXP(1);
    EXPECT_EQ(progress.PlayerLevel(), 3);
}

TEST(TownMergeLevels, TheLandIsLaidOutForFourteenLevels)
{
    IsleTest game{IslandAtLevel(LastLevelWithLand)};
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), 64);
    // Indexed by level. Levels start at 1, so entry 0 stays empty.
    std::vector<int> tilesByLevel(LastLevelWithLand + 1);
    for (const Ref<TownMergeBlock>& block : game.Isle().GetBoard().Blocks())
    {
        // Blocks that are no land add 0 but are looked up too, so their `UnlockLevel` must also
        // lie between 0 and 14.
        tilesByLevel[block->UnlockLevel] += block->Ground ? 1 : 0;
    }
    EXPECT_EQ(tilesByLevel, (std::vector{0, 9, 3, 4, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5, 6}));
    EXPECT_EQ(game.Isle().GetProgress().GetLevelXPRequirement(), 1100) << "the last in Scenes.json";
}

TEST(TownMergeDragging, WhereThingsLand)
{
    // Land has a y of 0, so whatever stands directly on it, or on the water, has a y of 1. A
    // second storey has 2.
    constexpr Vector3Int LogCell{-1, 1, -1}, PlankCell{1, 1, -1}, OnLand{1, 1, 1}, OnWater{-2, 1, -2};
    const struct
    {
        const char* Name;
        Vector3Int From;
        Vector3 Finger; // where it is lifted, in the world
        Vector3Int To;
    } cases[] = {
        {"item onto land", LogCell, {0, 0.5f, 0}, {0, 1, 0}},
        {"item onto item", LogCell, PlankCell, PlankCell},
        {"item onto water", LogCell, {0, 0, -2}, LogCell},
        {"item onto house", LogCell, {1, 1.5f, 1}, LogCell},
        {"house onto water", OnLand, {1, 0, -2}, {1, 1, -2}},
        {"house onto sunken land", OnLand, {3, 0, 0}, OnLand},
        {"house onto a crate's slot", OnLand, {0, 0, -4}, OnLand},
        {"house onto house", OnLand, {-2, 1.5f, -2}, {-2, 2, -2}},
        {"house from land onto item", OnLand, PlankCell, PlankCell},
        {"house from water onto item", OnWater, PlankCell, OnWater},
        {"house back onto its own spot", OnWater, {-2, 0, -2}, OnWater},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        IsleTest game{IslandWith({Wood(-1, -1), Wood(1, -1, Plank), Wood(1, 1, House), Wood(-2, -2, House)})};
        const Ref<TownMergeBlock> dragged = game.At(c.From);
        const Ref<TownMergeBlock> plank = game.On(1, -1);
        game.Hand.Drag(*dragged, c.Finger);
        game.Advance(0.6);
        EXPECT_EQ(dragged->Coordinates, c.To);
        EXPECT_EQ(dragged->GetNode().Position(), Vector3(c.To));
        EXPECT_EQ(dragged->GetNode().LocalScale(), Vector3(1));
        // In both cases that end on the plank's cell, the plank moves to where the dragged block
        // came from. A house from the water can't swap, because the plank would then have to lie
        // on water.
        const bool haveSwapped = c.To == PlankCell;
        EXPECT_EQ(plank->Coordinates, haveSwapped ? c.From : PlankCell);
        // A house that falls back to its place on the water is reported too. One that lands on
        // another house isn't, as its y is 2.
        const bool standsOnWater = c.To.y == 1 && c.To.z == OnWater.z;
        EXPECT_EQ(game.CountLogged("Analytics: tm_moved_house_to_water"), standsOnWater ? 1 : 0);
    }
}

TEST(TownMergeDragging, AnItemReturnsFromATileThatIsTaken)
{
    // Both tiles look free at the point where the finger lifts: one has the mason on it, but
    // beside that point, and the other has lost its stack for a moment only.
    const struct
    {
        const char* Name;
        Vector3 Finger;
    } cases[] = {
        {"beside the mason's feet", {-1.58f, 0.5f, 1.58f}},
        {"where a stack comes back from a merge", {1, 0.5f, 1}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        IsleTest game{IslandAtLevel(3, {WoodPair(0, 0), WoodPair(1, 1), Wood(-1, -1, Plank)})};
        const Ref<TownMergeBlock> plank = game.On(-1, -1);
        game.Reaction = 0;
        // While the plank is being dragged, the pair on (1, 1) flies into the other one, which has room for one log.
        game.OnFrame = [&, frame = 0]() mutable
        {
            // The lambda counts frames in its own variable, so the merge starts exactly once, in
            // the middle of the drag.
            if (++frame == 15)
            {
                MergeOneInto(game.On(0, 0));
            }
        };
        game.Drag(Islander::Handle(*plank), c.Finger);
        game.Advance(1);
        EXPECT_EQ(plank->Coordinates, Vector3Int(-1, 1, -1));
    }
}

TEST(TownMergeDragging, AnItemThatWasHeldInVainCanStillBeDragged)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(1, 1, Plank)})};
    const Ref<TownMergeBlock> log = game.On(-1, -1);
    game.Press(Islander::Handle(*log));
    // Long enough for a hold, but the plank doesn't fit the log, so no merge begins and the log
    // must remain free to be dragged.
    game.Advance(0.5);
    game.Slide(0.3f, 0.3);
    game.Lift();
    game.Advance(0.5);
    EXPECT_NE(log->Coordinates, Vector3Int(-1, 1, -1));
}

TEST(TownMergeDragging, AnItemGoesWhereTheFingerIsLiftedAlsoInALongFrame)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(1, 1)})};
    const Ref<TownMergeBlock> log = game.On(-1, -1);
    Input& input = game.GetEngine().Get<Input>();
    // No frame sees the finger on its way.
    input.Post(FingerDown{0, Spot(Islander::Handle(*log)).Look().Pixel});
    // Lets the game see the press before the release is posted. No event reports a move in
    // between, so the place of the release alone must decide where the log goes.
    game.Advance(0.02);
    input.Post(FingerUp{0, Spot(Vector3(0, 0.5f, 0)).Look().Pixel});
    game.Advance(0.5);
    EXPECT_EQ(log->Coordinates, Vector3Int(0, 1, 0));
}

TEST(TownMergeDragging, AHouseLetGoOverAButtonIsSetDown)
{
    IsleTest game{IslandWith({Wood(0, 0, House)})};
    const Ref<TownMergeBlock> house = game.On(0, 0);
    // The finger lifts over the screen's buttons instead of the board, and the board must still
    // notice that the drag is over.
    game.Drag(Islander::Handle(*house), Islander::AddButton);
    game.Advance(0.5);
    EXPECT_EQ(game.Isle().GetTouch().SelectedBlock(), nullptr);
    EXPECT_EQ(house->GetNode().LocalScale(), Vector3(1));
    // It doesn't matter where the house ends, only that its node stands where the board believes
    // it to be.
    EXPECT_EQ(house->GetNode().Position(), Vector3(house->Coordinates));
}

TEST(TownMergeCrates, OneOnFullLandKeepsItsItems)
{
    std::vector<BlockData> blocks = Logs(8); // one of nine tiles is free
    blocks.insert(blocks.end(), {WoodCrate, Wood(-2, -2, House), Wood(1, -2, House)});
    IsleTest game{IslandWith(blocks)};
    game.Hand.Hold(*game.At(FirstSlot), 0.8);
    // The crate can give one log for the free tile, which makes nine. Four of its five must stay
    // inside and not vanish.
    EXPECT_EQ(game.CountOf("Wood", Log), 9);
    EXPECT_EQ(game.At(FirstSlot)->ContainerContentCount, 4);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));
    game.Advance(1.5);
    EXPECT_FALSE(game.Hand.Reads("on top of each other")) << "the houses stand on the water already";
}

TEST(TownMergeCrates, AHeldButtonFillsTheSlotsWithKnownKindsOnly)
{
    IsleTest game{IslandWith({})};
    // A held button acts at once and then, by default, every 0.2 seconds. That makes more orders
    // than there are slots, so the surplus ones are refused with the message.
    game.Hold(Islander::AddButton, 0.9);
    EXPECT_EQ(game.CountOf("Wood Crate"), 3);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));

    game.Isle().GetCrates().CreateContainerOnGround();
    EXPECT_TRUE(game.On(0, 0)->IsCrate());
}

TEST(TownMergeCrates, ATapBuysOnePremiumCrateAndNothingIsPaidWithoutASlot)
{
    TownMergeSaveData board = IslandWith({WoodCrate});
    board.CoinCount = 100;
    IsleTest game{board};
    // Held long enough for a button that repeats to buy again, yet only one crate may be paid for.
    game.Hold(Islander::PremiumButton, 0.4);
    EXPECT_EQ(Islander::Count(Islander::Crate()), 2);
    EXPECT_EQ(game.SavedBoard().CoinCount, 100 - FirstPremiumPrice);
    EXPECT_EQ(game.TextOf("TownMergeGameUIRoot/_premiumGiftPriceText"), "40") << "each costs 25 more than the last";

    game.Tap(Islander::AddButton); // takes the last of the three slots
    // The price is 40 now, and the 85 coins left would cover it. So only the lack of a slot can be
    // the reason for the refusal.
    game.Tap(Islander::PremiumButton);
    EXPECT_EQ(game.Isle().GetCoinCount(), 100 - FirstPremiumPrice);
    EXPECT_EQ(game.SavedRecord().PremiumPurchaseCount, 1);
}

TEST(TownMergeHouses, OnePaysThreeCoinsAfterFiveSecondsAndThenAtItsInterval)
{
    // The interval is 20 seconds, and the coins fly for one more.
    IsleTest game{IslandWith({Wood(0, 0, House)})};
    game.Await([&] { return game.Isle().GetCoinCount() == 3; }, "it has paid", 6.5);
    // The first coins landed at about 6 seconds, so this ends at about 25.5. The second payment
    // has left the house at 25 but lands at 26, which the next second covers.
    game.Advance(19.5);
    EXPECT_EQ(game.Isle().GetCoinCount(), 3);
    game.Advance(1);
    EXPECT_EQ(game.Isle().GetCoinCount(), 6);
}

TEST(TownMergeHouses, OnlyTheFirstOfManyCoinsIsLoud)
{
    IsleTest game{IslandWith({})};
    const auto volumes = [&]
    {
        std::vector<float> found;
        for (const AudioPlay& play : game.GetEngine().Get<Audio>().Plays())
        {
            if (play.Clip == "Sounds/Coin")
            {
                found.push_back(play.Volume);
            }
        }
        return found;
    };
    game.Isle().GetUI().Coins().AddCoinFromWorld(Vector3(0), 20);
    // Long enough for the whole stream to land and for the soft time after its last sound to pass.
    game.Advance(8);
    game.Isle().GetUI().Coins().AddCoinFromWorld(Vector3(0), 1);
    game.Advance(2);
    const std::vector<float> heard = volumes();
    // Guards the next check as well: without sounds between the first and the last, `max_element`
    // would have no element to return.
    ASSERT_GT(heard.size(), 3u);
    EXPECT_EQ(heard.front(), 1);
    // `WidgetSound` plays the later sounds of a stream at 0.4, so 0.5 separates them from full
    // volume.
    EXPECT_LT(*std::max_element(heard.begin() + 1, heard.end() - 1), 0.5f);
    EXPECT_EQ(heard.back(), 1) << "after a pause";
}

TEST(TownMergeBubbles, OneIsNoItemUntilItsAdWasWatchedAndGoesAfterAMinute)
{
    for (const bool watches : {true, false})
    {
        SCOPED_TRACE(watches);
        IsleTest game{IslandWith({WoodPair(0, 0), Wood(1, 1)}), {.Assets = WoodWith(ThreeMakeOne, BubbleForEachPlank)}};
        game.Hand.Tap(*game.On(0, 0));
        game.Advance(2);
        const Ref<TownMergeBlock> offer = Islander::Find([](const TownMergeBlock& block) { return block.IsAdBubble; });
        ASSERT_TRUE(offer);
        game.Hand.Tap(*game.On(0, 0)); // does not take the plank in the bubble
        // Ends shortly before the minute does. The three logs of the plank are all that counts,
        // since the bubble's plank is still an offer.
        game.Advance(55);
        EXPECT_EQ(LogsOnBoard(), 3);

        // The minute ends while the advertisement is shown.
        game.Hand.Tap(*offer);
        game.Await(Shared::IsAdShown, "the advertisement begins");
        if (!watches)
        {
            game.Tap("LocalAd/_closeButton");
        }
        game.Await([] { return !Shared::IsAdShown(); }, "it has ended", 60);
        game.Advance(5);
        // The `Ref` becomes null when the bubble is destroyed. After a watched advertisement the
        // block stays and is saved as a second plank.
        EXPECT_EQ(static_cast<bool>(offer), watches);
        EXPECT_EQ(std::ranges::count(game.SavedBoard().Blocks, "Wood", &BlockData::ID), watches ? 2 : 1);
    }
}

TEST(TownMergeWorker, HeOrdersEmptiesAndMergesForAMinuteThatStandsStillInTheShop)
{
    IsleTest game{IslandWith({})};
    game.Tap(Islander::WorkerButton);
    game.Advance(10.5);
    EXPECT_EQ(game.TextOf(Islander::WorkerTime), "50s");
    // The board began without items and nobody else plays, so a plank or a house proves that he
    // ordered, emptied and merged.
    EXPECT_GT(game.CountOf("Wood", Plank) + game.CountOf("Wood", House), 0);

    game.Isle().Services().Meta.OpenShop("test");
    // Lets what is under way come to rest before the units are counted.
    game.Advance(2);
    const int units = LogsOnBoard();
    game.Advance(8);
    EXPECT_EQ(LogsOnBoard(), units);
    EXPECT_TRUE(game.Hand.Reads("50s"));
}

TEST(TownMergeWorker, HeStaysInTheAirWhileHeEmptiesACrate)
{
    IsleTest game{IslandWith({WoodCrate})};
    game.Tap(Islander::WorkerButton);
    const Node& figure = FindNode("Worker")->GetBelow<Animator>(Search::Active)->GetNode();
    float height = 0;
    float steepestFall = 0; // within one frame
    const auto hasLanded = [&]()
    {
        const float before = std::exchange(height, figure.LocalPosition().y);
        steepestFall = std::max(steepestFall, before - height);
        // True in the first frame in which he is back on the ground. If he came down between two
        // logs, the wait would end there and the crate would still exist.
        return before > 0 && height == 0;
    };
    game.Await(hasLanded, "he has emptied the crate", 5);
    // A figure that is simply put back on the ground would lose its whole height in one frame.
    EXPECT_LT(steepestFall, 0.3f);
    EXPECT_FALSE(game.At(FirstSlot));
    EXPECT_EQ(figure.LocalScale(), Vector3(1));
}

TEST(TownMergeWorker, HeIsRefusedAloudOnlyOnce)
{
    std::vector<BlockData> blocks = Logs(9);
    for (BlockData& block : blocks)
    {
        // Houses on all nine tiles leave the crate no place for its logs, so every attempt to
        // empty it in these ten seconds is refused.
        block.Level = House;
    }
    blocks.push_back(WoodCrate);
    IsleTest game{IslandWith(blocks)};
    game.Tap(Islander::WorkerButton);
    game.Advance(10);
    EXPECT_EQ(std::ranges::count(game.GetEngine().Get<Audio>().Plays(), "Sounds/Denied", &AudioPlay::Clip), 1);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));
}

TEST(TownMergeWorker, AMergeThatTimesOutLeavesTheBoardToBeTouched)
{
    // Merging so many logs into one takes longer than the worker may need for a job.
    IsleTest game{IslandWith(Logs(45)), {.Assets = WoodWith("100")}};
    // Five logs share each tile. A level takes 100, which 45 can't reach, so no level-up cuts the
    // merge short.
    game.Tap(Islander::WorkerButton);
    game.Await([&] { return game.CountLogged("Worker routine timed out") == 1; }, "he gives up");
    // If this stayed true after he gives up, `AwaitBoard` could never return.
    EXPECT_FALSE(game.Isle().GetMerger().IsMerging());
    game.Advance(5.5);
    EXPECT_EQ(game.TextOf(Islander::WorkerTime), "50s") << "ten of his sixty seconds are over";
}

TEST(TownMergeUnits, NoneAreWonOrLostByQuickFingersTheWorkerAndRestarts)
{
    // No more land is raised, so all crates hold wood.
    IsleTest game{IslandWith({}), {.Assets = WoodWith(ThreeMakeOne, R"({ "Level": 1, "Probability": 0.2 })")}};
    Shared::DealWithMetaLayer(game);
    game.Reaction = 0;
    // The fixed seed gives the same row of random numbers in each run.
    Random random{26};

    // The logs on the board and in its crates must always be as many as the crates have brought.
    std::vector<Ref<TownMergeBlock>> knownBlocks;
    int brought = 0;
    // Returns the logs that exist now and, on the way, adds those of each crate it hasn't seen
    // before to `brought`. So it has to run before `brought` is read, which is why the callers
    // store its result first.
    const auto countLogs = [&]
    {
        int logs = LogsOnBoard();
        for (const Ref<TownMergeBlock>& block : game.Isle().GetBoard().Blocks())
        {
            logs += block->IsCrate() ? block->ContainerContentCount : 0;
            if (block->IsCrate() && std::ranges::count(knownBlocks, block) == 0)
            {
                knownBlocks.push_back(block);
                // The worker may have begun to empty a crate before it is first seen here, so what
                // it has given already counts too.
                brought += block->ContainerContentCount + block->ItemsGiven();
            }
        }
        return logs;
    };
    int wrongFrames = 0;
    for (int visit = 0; visit < 6; ++visit)
    {
        game.OnFrame = [&]
        {
            const int logs = countLogs();
            wrongFrames += logs != brought ? 1 : 0;
        };
        // The worker plays at the same time, so his merges and the finger's compete for the same
        // logs.
        game.Isle().AddWorkerTime();
        for (int move = 0; move < 120; ++move)
        {
            MoveHastily(game, random);
        }
        // The board is replaced while the game reopens, and frames in between would be counted as
        // wrong.
        game.OnFrame = nullptr;
        // Called only for its effect on `brought`: a crate that has come since the last counted
        // frame must be known before the restart.
        countLogs();

        game.Reopen();
        // The loaded blocks are new objects. Without this, each saved crate would pass for a new
        // one and be added to `brought` again.
        knownBlocks.assign(game.Isle().GetBoard().Blocks().begin(), game.Isle().GetBoard().Blocks().end());
        const int logs = countLogs();
        ASSERT_EQ(logs, brought) << "after visit " << visit;
    }
    EXPECT_EQ(wrongFrames, 0);
    // Makes sure that the play was worth its name: at five logs each, 150 are thirty crates.
    EXPECT_GT(brought, 150);
}

TEST(TownMergeView, AHouseIsOfGlassWhileItHidesAnItemAndAFingerReachesThrough)
{
    IsleTest game{IslandWith({Wood(0, -1, House), Wood(0, 0), Wood(1, 1)})};
    const Renderer& walls = *game.On(0, -1)->GetNode().FindBelow("_houseBase")->Get<Renderer>();
    game.Advance(3);
    EXPECT_EQ(walls.GetTint().A, 1) << "it is new";
    game.Advance(3);
    EXPECT_LT(walls.GetTint().A, 0.5f);

    // Aims at the middle of the model, behind the wall. `Handle` would first look for a point that
    // nothing covers.
    game.Tap(game.On(0, 0)->Middle());
    game.Advance(1);
    EXPECT_EQ(game.On(0, 0)->StackCount, 1);

    // The tap has taken the log from (1, 1), so the stack can land there. Then the house hides
    // nothing and must be solid again.
    game.Drag(game.On(0, 0)->Middle(), Vector3(1, 0.5f, 1), 0.2);
    game.Advance(1);
    EXPECT_EQ(walls.GetTint().A, 1);
}

TEST(TownMergeView, AFingerReachesThroughGlassForNoStackThatIsFlying)
{
    IsleTest game{IslandWith({Wood(0, -1, House), WoodPair(0, 0), WoodPair(1, 1)})};
    const Ref<TownMergeBlock> stack = game.On(0, 0);
    game.Await([&] { return stack->IsBehindGlass; }, "the house hides the stack");
    game.Reaction = 0;
    MergeOneInto(game.On(1, 1));
    game.Press(stack->Middle());
    // If the stack were not in the air, the check after this would prove nothing.
    ASSERT_TRUE(stack->IsFlying);
    EXPECT_NE(game.Isle().GetTouch().SelectedBlock(), stack.Get());
}

TEST(TownMergeView, OnFullLandAFingerReachesThroughAHouseForTheOneBehind)
{
    std::vector<BlockData> blocks = Logs(9);
    // Entry 1 is the tile (0, -1), so the house replaces a log and the land stays full.
    blocks.at(1) = Wood(0, -1, House);
    for (int storey = 1; storey <= 3; ++storey) // on the water before it
    {
        blocks.push_back({.Coordinates = {0, storey, -2}, .ID = "Wood", .Level = House});
    }
    IsleTest game{IslandWith(blocks)};
    const Ref<TownMergeBlock> hidden = game.On(0, -1);
    // New houses stay solid for a while, so the front ones need this time to turn to glass.
    game.Advance(6);
    game.Drag(hidden->Middle(), Vector3(2, 0, -2));
    game.Advance(1);
    EXPECT_EQ(hidden->Coordinates, Vector3Int(2, 1, -2));
}

TEST(TownMergeView, OnFullLandAFingerTakesTheStoreyThatItPointsAt)
{
    std::vector<BlockData> blocks = Logs(9);
    blocks.at(1) = Wood(0, -1, House);
    blocks.push_back({.Coordinates = {0, 2, -1}, .ID = "Wood", .Level = House});
    IsleTest game{IslandWith(blocks)};
    const Ref<TownMergeBlock> ground = game.On(0, -1);
    const Ref<TownMergeBlock> upper = game.At({0, 2, -1});
    game.Advance(6);
    // Towards the camera, which looks from the side of the smaller z, and just inside the front of
    // the cell.
    const Vector3 onItsFrontWall = upper->Middle() + Vector3(0, 0, -0.45f);
    game.Drag(onItsFrontWall, Vector3(2, 0, -2));
    game.Advance(1);
    EXPECT_EQ(ground->Coordinates, Vector3Int(0, 1, -1));
    EXPECT_EQ(upper->Coordinates, Vector3Int(2, 1, -2));
}

TEST(TownMergeView, ARoofAloneTurnsItsHouseToGlassToo)
{
    // At level 10 the camera has stepped back: it sees the log above the walls, but not above the roof.
    const Vector3Int secondStorey{0, 2, -2};
    IsleTest game{IslandAtLevel(
        10, {Wood(0, -2, House), {.Coordinates = secondStorey, .ID = "Wood", .Level = House}, Wood(0, 0)})};
    game.Advance(6);
    // The walls are read although it is the roof that covers the log: the house has to change as a
    // whole.
    EXPECT_LT(game.At(secondStorey)->GetNode().FindBelow("_houseBase")->Get<Renderer>()->GetTint().A, 0.5f);
}

TEST(TownMergeView, ASettlerIsOfGlassWhileHeHidesAnItem)
{
    IsleTest game{IslandAtLevel(8, {Wood(-2, 3)})}; // right behind the mason
    const Renderer& coat = *game.On(MasonsTile)->GetNode().FindBelow("Body")->Get<Renderer>();
    game.Advance(3);
    // A settler is glass after three seconds, a time for which a new house is still solid.
    EXPECT_LT(coat.GetTint().A, 0.5f);

    game.Drag(game.On(-2, 3)->Middle(), Vector3(1, 0.5f, 1), 0.2);
    game.Advance(1);
    EXPECT_EQ(coat.GetTint().A, 1);
}

TEST(TownMergeView, AllLandStaysInSightAsItGrows)
{
    IsleTest game{IslandWith({}), {.Engine = {.HasDeveloperTools = true}}};
    // Below the mission panel, and above the level bar, in pixels of a screen of 1080 x 1920.
    const Rect free{{20, 400}, {1040, 1040}};
    while (game.Isle().GetProgress().PlayerLevel() < LastLevelWithLand)
    {
        SkipLevel(game);
        for (const Ref<TownMergeBlock>& tile : game.Isle().GetBoard().Blocks())
        {
            // Asks for all tiles that the level unlocks, raised or not, because the player has to
            // find and tap them. Tiles of later levels may lie outside.
            if (tile->Ground && tile->UnlockLevel <= game.Isle().GetProgress().PlayerLevel())
            {
                EXPECT_TRUE(free.Contains(Camera::Main()->WorldToScreen(tile->Middle()))) << tile->UnlockLevel;
            }
        }
    }
}

TEST(TownMergeView, IsTheSameAgainAfterTheWindowWasNarrow)
{
    IsleTest game{IslandWith({})};
    CameraDrag& view = *FindInScenes<CameraDrag>(Search::Active);
    const float distance = view.Distance();
    const auto widen = [&](float width) { game.GetEngine().Get<Screen>().Size.Set({width, 1920}); };
    for (const float narrow : {810.0f, 200.0f}) // the second one asks for more than the longest distance
    {
        widen(narrow);
        // If the distance grows as the width shrinks, 810 instead of 1080 makes it 1.33 times as
        // long, so 1.3 leaves a little tolerance.
        EXPECT_GT(view.Distance(), distance * 1.3f);
        widen(1080);
        EXPECT_NEAR(view.Distance(), distance, 0.01f);
    }
    widen(810);
    // The player's own zoom is made in the narrow window and must survive as a factor of 0.9 in
    // the wide one.
    view.SetDistance(view.Distance() * 0.9f); // as by two fingers
    widen(1080);
    EXPECT_NEAR(view.Distance(), distance * 0.9f, 0.01f);
}

TEST(TownMergeView, StepsBackAsFarInANarrowWindow)
{
    std::vector<float> distances;
    for (const float width : {1080.0f, 660.0f})
    {
        IsleTest game{IslandWith({}), {.Engine = {.HasDeveloperTools = true}}};
        auto& size = game.GetEngine().Get<Screen>().Size;
        size = Vector2(width, 1920);
        while (game.Isle().GetProgress().PlayerLevel() < LastLevelWithLand)
        {
            SkipLevel(game);
        }
        // Both games are measured at the same width, so a difference can only come from the steps
        // back that were made in the narrow window.
        size = Vector2(1080, 1920);
        distances.push_back(FindInScenes<CameraDrag>(Search::Active)->Distance());
    }
    EXPECT_NEAR(distances[1], distances[0], 0.01f);
}
}
