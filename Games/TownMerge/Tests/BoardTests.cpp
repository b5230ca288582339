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
// In logs: three make a plank, and three planks a house.
int WoodUnits(int level, int stackCount)
{
    return (stackCount + 1) * static_cast<int>(std::pow(3, level));
}

int WoodOnBoard()
{
    int units = 0;
    for (const auto* list : {&IsleTest::Isle().GetBoard().Blocks(), &IsleTest::Isle().GetBoard().FlyingBlocks()})
    {
        for (const Ref<TownMergeBlock>& block : *list)
        {
            units += block->ID == "Wood" && !block->IsAdBubble ? WoodUnits(block->Level, block->StackCount) : 0;
        }
    }
    return units;
}

std::vector<BlockData> Logs(int count)
{
    std::vector<BlockData> logs;
    for (int i = 0; i < count; ++i)
    {
        logs.push_back(Wood(i % 3 - 1, i / 3 % 3 - 1));
    }
    return logs;
}

const BlockData WoodCrate{.Coordinates = {-2, 0, -4}, .ID = "Wood Crate"};
}

TEST(TownMergeMerging, ATapTakesOneAndAHoldFillsTheItemWithNoneTooMany)
{
    IsleTest game{IslandWith(Logs(8))};
    game.Hand.Tap(*game.At(0, 0));
    game.Advance(0.4);
    EXPECT_EQ(game.At(0, 0)->StackCount, 1);
    EXPECT_EQ(game.CountOf("Wood", 0), 7);

    // The hold begins its next merge while the last log is still in the air.
    game.Hand.Hold(*game.At(-1, 1), 1.5);
    game.Advance(0.4);
    EXPECT_EQ(game.At(-1, 1)->Level, 1);
    EXPECT_EQ(game.At(-1, 1)->StackCount, 0);
    EXPECT_EQ(WoodOnBoard(), 8);
    game.Advance(2.5);
    EXPECT_EQ(game.Isle().GetProgress().XpCount(), 2);
    EXPECT_TRUE(game.Isle().GetProgress().HasDiscovered("Wood"));
}

TEST(TownMergeMerging, ATapIsNoHoldOnASlowMachine)
{
    IsleTest game{IslandWith(Logs(8))};
    game.GetEngine().GetClock().SetFrameTime(0.21);
    game.TapWhen([] { return true; }, Islander::Handle(*game.At(0, 0)));
    game.Advance(1);
    EXPECT_EQ(game.At(0, 0)->StackCount, 1);
}

TEST(TownMergeMerging, AStackLargerThanTheRoomKeepsTheRestAndItsCell)
{
    IsleTest game{IslandWith({Wood(0, 0, 0, 1), Wood(1, 1, 0, 1)})};
    game.Hand.Tap(*game.At(0, 0));
    game.Advance(0.1);
    EXPECT_TRUE(game.At(1, 1)) << "a crate that is emptied meanwhile would drop something there";
    game.Advance(0.7);
    EXPECT_EQ(game.At(0, 0)->Level, 1);
    ASSERT_NE(game.At(1, 1), nullptr);
    EXPECT_EQ(game.At(1, 1)->StackCount, 0);
    EXPECT_EQ(game.At(1, 1)->GetNode().Position(), Vector3(1, 1, 1));
    EXPECT_TRUE(game.Hand.Reads("Wood lv. 2"));
}

TEST(TownMergeMerging, AnItemThatUnitsFlyToIsNotTakenAndOneThatFliesTakesNothing)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(0, 0), Wood(1, 1)})};
    const Ref<TownMergeBlock> flying = game.At(-1, -1);
    Merger& merger = game.Isle().GetMerger();
    merger.MergeIntoBlock(game.At(0, 0), true, nullptr, {}).Forget();
    merger.MergeIntoBlock(game.At(1, 1), true, nullptr, {}).Forget();
    merger.MergeIntoBlock(flying, true, nullptr, {}).Forget();
    EXPECT_EQ(game.Isle().GetBoard().FlyingBlocks().size(), 1u);
    game.Advance(0.4);
    EXPECT_EQ(game.At(0, 0)->StackCount, 1);
    EXPECT_EQ(game.At(1, 1)->StackCount, 0);
}

TEST(TownMergeMerging, ALevelUpUnderTheFingerTakesAMatchAtOnceAndGivesTheCameraBack)
{
    IsleTest game{IslandWith({Wood(0, 0, 0, 1), Wood(1, 1), Wood(-1, 1, 1)})};
    game.Hand.Hold(*game.At(0, 0), 1);
    game.Advance(0.3);
    EXPECT_EQ(game.At(0, 0)->Level, 1);
    EXPECT_EQ(game.At(0, 0)->StackCount, 1);
    EXPECT_TRUE(FindInScenes<CameraDrag>(Search::Active)->IsEnabled());
}

TEST(TownMergeMerging, ItAdvancesEachKindOfMission)
{
    // By its place in the game's list, with what two merges into one house are worth.
    for (const auto& [mission, progress] : {std::pair{0, 2}, {1, 1}, {2, 1}})
    {
        SCOPED_TRACE(mission);
        IsleTest game{
            IslandWith({Wood(0, 0, 1), Wood(1, 1, 1), Wood(-1, 1, 1)}),
            {.SavedState = fmt::format(R"({}, "MissionSystemSaveState": {{ "CurrentMissionGameId": "townmerge",
                          "CurrentMissionIndex": {}, "HasCompletedAllPresetMissions": true }})",
                                       IsleTest::Veteran, mission)}};
        game.Hand.Hold(*game.At(0, 0), 0.8);
        game.Advance(0.1);
        EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, progress);
        EXPECT_TRUE(game.HasReported(R"(tm_house_created {"type":"Wooden House"})"));
    }
}

TEST(TownMergeLevels, ExperienceGivesOneLevelAtATimeAndLandOpensWithIt)
{
    IsleTest game{IslandWith({})};
    Progress& progress = game.Isle().GetProgress();
    game.Hand.Tap(*game.At(2, 0, 0));
    EXPECT_TRUE(game.At(2, 0, 0)->Sunken);
    EXPECT_FALSE(game.At(2, 0)->IsShown());

    progress.AddXP(8 + 20);
    EXPECT_EQ(progress.PlayerLevel(), 2);
    game.Advance(1);
    EXPECT_TRUE(game.HasReported(R"(tm_player_level_up {"id":"Level 2"})"));
    while (game.Hand.RaiseLand())
    {
        EXPECT_EQ(game.CountLogged("Analytics: tm_raised_first_3_new_pieces"),
                  game.Isle().GetBoard().GetUnsunkenGroundAmouunt() / 12);
    }
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), 12);
    EXPECT_TRUE(game.At(2, 0)->IsShown());
    EXPECT_TRUE(progress.HasDiscovered("Stone"));
    progress.AddXP(1);
    EXPECT_EQ(progress.PlayerLevel(), 3);
}

TEST(TownMergeLevels, TheLandIsLaidOutForFourteenLevels)
{
    IsleTest game{IslandWith({}, 14)};
    EXPECT_EQ(game.Isle().GetBoard().GetUnsunkenGroundAmouunt(), 64);
    std::vector<int> tiles(15);
    for (const Ref<TownMergeBlock>& block : game.Isle().GetBoard().Blocks())
    {
        tiles[block->UnlockLevel] += block->Ground ? 1 : 0;
    }
    EXPECT_EQ(tiles, (std::vector{0, 9, 3, 4, 4, 4, 4, 4, 4, 4, 4, 4, 5, 5, 6}));
    EXPECT_EQ(game.Isle().GetProgress().GetLevelXPRequirement(), 1100);
}

TEST(TownMergeDragging, WhereThingsLand)
{
    constexpr Vector3Int Log{-1, 1, -1}, Plank{1, 1, -1}, OnLand{1, 1, 1}, OnWater{-2, 1, -2};
    const struct
    {
        const char* Name;
        Vector3Int From;
        Vector3 Finger;
        Vector3Int To;
    } cases[] = {
        {"item onto land", Log, {0, 0.5f, 0}, {0, 1, 0}},
        {"item onto item", Log, Plank, Plank},
        {"item onto water", Log, {0, 0, -2}, Log},
        {"item onto house", Log, {1, 1.5f, 1}, Log},
        {"house onto water", OnLand, {1, 0, -2}, {1, 1, -2}},
        {"house onto sunken land", OnLand, {3, 0, 0}, OnLand},
        {"house onto a crate's slot", OnLand, {0, 0, -4}, OnLand},
        {"house onto house", OnLand, {-2, 1.5f, -2}, {-2, 2, -2}},
        {"house from land onto item", OnLand, Plank, Plank},
        {"house from water onto item", OnWater, Plank, OnWater},
        {"house back onto its own spot", OnWater, {-2, 0, -2}, OnWater},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        IsleTest game{IslandWith({Wood(-1, -1), Wood(1, -1, 1), Wood(1, 1, 2), Wood(-2, -2, 2)})};
        const Ref<TownMergeBlock> dragged = game.At(c.From.x, c.From.z);
        const Ref<TownMergeBlock> plank = game.At(1, -1);
        game.Hand.Drag(*dragged, c.Finger);
        game.Advance(0.6);
        EXPECT_EQ(dragged->Coordinates, c.To);
        EXPECT_EQ(dragged->GetNode().Position(), Vector3(c.To));
        EXPECT_EQ(dragged->GetNode().LocalScale(), Vector3(1));
        EXPECT_EQ(plank->Coordinates, c.To == Plank ? c.From : Plank);
        EXPECT_EQ(game.CountLogged("Analytics: tm_moved_house_to_water"), c.To.z == -2 && c.To.y == 1 ? 1 : 0);
    }
}

TEST(TownMergeDragging, AnItemReturnsFromATileThatIsTaken)
{
    const struct
    {
        const char* Name;
        Vector3 Finger;
    } cases[] = {
        {"beside a settler's feet", {-1.58f, 0.5f, 1.58f}},
        {"where a stack comes back from a merge", {1, 0.5f, 1}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        IsleTest game{IslandWith({Wood(0, 0, 0, 1), Wood(1, 1, 0, 1), Wood(-1, -1, 1)}, 8)};
        const Ref<TownMergeBlock> plank = game.At(-1, -1);
        game.Reaction = 0;
        game.OnFrame = [&, frame = 0]() mutable
        {
            if (++frame == 15)
            {
                game.Isle().GetMerger().MergeIntoBlock(game.At(0, 0), true, nullptr, {}).Forget();
            }
        };
        game.Drag(Islander::Handle(*plank), c.Finger);
        game.Advance(1);
        EXPECT_EQ(plank->Coordinates, Vector3Int(-1, 1, -1));
    }
}

TEST(TownMergeDragging, AnItemThatWasHeldInVainCanStillBeDragged)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(1, 1, 1)})};
    const Ref<TownMergeBlock> log = game.At(-1, -1);
    game.Press(Islander::Handle(*log));
    game.Advance(0.5);
    game.Slide(0.3f, 0.3);
    game.Lift();
    game.Advance(0.5);
    EXPECT_NE(log->Coordinates, Vector3Int(-1, 1, -1));
}

TEST(TownMergeDragging, AnItemGoesWhereTheFingerIsLiftedAlsoInALongFrame)
{
    IsleTest game{IslandWith({Wood(-1, -1), Wood(1, 1)})};
    const Ref<TownMergeBlock> log = game.At(-1, -1);
    Input& input = game.GetEngine().Get<Input>();
    input.Post(FingerDown{0, Spot(Islander::Handle(*log)).Look().Pixel});
    game.Advance(0.02);
    input.Post(FingerUp{0, Spot(Vector3(0, 0.5f, 0)).Look().Pixel});
    game.Advance(0.5);
    EXPECT_EQ(log->Coordinates, Vector3Int(0, 1, 0));
}

TEST(TownMergeDragging, AHouseLetGoOverAButtonIsSetDown)
{
    IsleTest game{IslandWith({Wood(0, 0, 2)})};
    const Ref<TownMergeBlock> house = game.At(0, 0);
    game.Drag(Islander::Handle(*house), Islander::AddButton);
    game.Advance(0.5);
    EXPECT_EQ(game.Isle().GetTouch().SelectedBlock(), nullptr);
    EXPECT_EQ(house->GetNode().LocalScale(), Vector3(1));
    EXPECT_EQ(house->GetNode().Position(), Vector3(house->Coordinates));
}

TEST(TownMergeCrates, OneOnFullLandKeepsItsItems)
{
    std::vector<BlockData> blocks = Logs(8);
    blocks.push_back(WoodCrate);
    IsleTest game{IslandWith(blocks)};
    game.Hand.Hold(*game.At(-2, -4, 0), 0.8);
    EXPECT_EQ(game.CountOf("Wood", 0), 9);
    EXPECT_EQ(game.At(-2, -4, 0)->ContainerContentCount, 4);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));
}

TEST(TownMergeCrates, AHeldButtonFillsTheSlotsWithKnownKindsOnly)
{
    IsleTest game{IslandWith({})};
    game.Hold(Islander::AddButton, 0.9);
    EXPECT_EQ(game.CountOf("Wood Crate", 0), 3);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));

    game.Isle().GetCrates().CreateContainerOnGround();
    EXPECT_TRUE(game.At(0, 0)->IsCrate());
}

TEST(TownMergeCrates, ATapBuysOnePremiumCrateAndNothingIsPaidWithoutASlot)
{
    IsleTest game{IslandWith({WoodCrate}, 1, 100)};
    game.Hold(Islander::PremiumButton, 0.4);
    EXPECT_EQ(Islander::Count(Islander::Crate()), 2);
    EXPECT_EQ(game.SavedBoard().CoinCount, 85);
    EXPECT_EQ(game.TextOf("TownMergeGameUIRoot/_premiumGiftPriceText"), "40");

    game.Tap(Islander::AddButton);
    game.Tap(Islander::PremiumButton);
    EXPECT_EQ(game.Isle().GetCoinCount(), 85);
    EXPECT_EQ(game.SavedRecord().PremiumPurchaseCount, 1);
}

TEST(TownMergeHouses, OnePaysThreeCoinsAfterFiveSecondsAndThenAtItsInterval)
{
    IsleTest game{IslandWith({Wood(0, 0, 2)})};
    game.Await([&] { return game.Isle().GetCoinCount() == 3; }, "it has paid", 6.5);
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
    game.Advance(8);
    game.Isle().GetUI().Coins().AddCoinFromWorld(Vector3(0), 1);
    game.Advance(2);
    const std::vector<float> heard = volumes();
    ASSERT_GT(heard.size(), 3u);
    EXPECT_EQ(heard.front(), 1);
    EXPECT_LT(*std::max_element(heard.begin() + 1, heard.end() - 1), 0.5f);
    EXPECT_EQ(heard.back(), 1) << "after a pause";
}

TEST(TownMergeBubbles, OneIsNoItemUntilItsAdWasWatchedAndGoesAfterAMinute)
{
    for (const bool watches : {true, false})
    {
        SCOPED_TRACE(watches);
        IsleTest game{IslandWith({Wood(0, 0, 0, 1), Wood(1, 1)}),
                      {.Assets = WoodWith("2, 2", R"({ "Level": 1, "Probability": 1 })")}};
        game.Hand.Tap(*game.At(0, 0));
        game.Advance(2);
        const Ref<TownMergeBlock> offer = Islander::Find([](const TownMergeBlock& block) { return block.IsAdBubble; });
        ASSERT_TRUE(offer);
        game.Hand.Tap(*game.At(0, 0));
        game.Advance(55);
        EXPECT_EQ(WoodOnBoard(), 3);

        // The minute ends while the advertisement is shown.
        game.Hand.Tap(*offer);
        game.Await(Shared::IsAdShown, "the advertisement begins");
        if (!watches)
        {
            game.Tap("LocalAd/_closeButton");
        }
        game.Await([] { return !Shared::IsAdShown(); }, "it has ended", 60);
        game.Advance(5);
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
    EXPECT_GT(game.CountOf("Wood", 1) + game.CountOf("Wood", 2), 0);

    game.Isle().Services().Meta.OpenShop("test");
    game.Advance(2);
    const int units = WoodOnBoard();
    game.Advance(8);
    EXPECT_EQ(WoodOnBoard(), units);
    EXPECT_TRUE(game.Hand.Reads("50s"));
}

TEST(TownMergeWorker, HeStaysInTheAirWhileHeEmptiesACrate)
{
    IsleTest game{IslandWith({WoodCrate})};
    game.Tap(Islander::WorkerButton);
    const Node& figure = FindNode("Worker")->GetBelow<Animator>(Search::Active)->GetNode();
    float height = 0;
    float steepestFall = 0;
    const auto hasLanded = [&]()
    {
        const float before = std::exchange(height, figure.LocalPosition().y);
        steepestFall = std::max(steepestFall, before - height);
        return before > 0 && height == 0;
    };
    game.Await(hasLanded, "he has emptied the crate", 5);
    EXPECT_LT(steepestFall, 0.3f);
    EXPECT_FALSE(game.At(-2, -4, 0));
    EXPECT_EQ(figure.LocalScale(), Vector3(1));
}

TEST(TownMergeWorker, HeIsRefusedAloudOnlyOnce)
{
    std::vector<BlockData> houses{WoodCrate};
    for (int i = 0; i < 9; ++i)
    {
        houses.push_back(Wood(i % 3 - 1, i / 3 - 1, 2));
    }
    IsleTest game{IslandWith(houses)};
    game.Tap(Islander::WorkerButton);
    game.Advance(10);
    EXPECT_EQ(std::ranges::count(game.GetEngine().Get<Audio>().Plays(), "Sounds/Denied", &AudioPlay::Clip), 1);
    EXPECT_TRUE(game.Hand.Reads("Out of space"));
}

TEST(TownMergeWorker, AMergeThatTimesOutLeavesTheBoardToBeTouched)
{
    IsleTest game{IslandWith(Logs(45)), {.Assets = WoodWith("100")}};
    game.Tap(Islander::WorkerButton);
    game.Await([&] { return game.CountLogged("Worker routine timed out") == 1; }, "he gives up");
    EXPECT_FALSE(game.Isle().GetMerger().IsMerging());
    game.Advance(5.5);
    EXPECT_EQ(game.TextOf(Islander::WorkerTime), "50s");
}

TEST(TownMergeUnits, NoneAreWonOrLostByQuickFingersTheWorkerAndRestarts)
{
    // No land is raised, so all crates hold wood.
    IsleTest game{IslandWith({}), {.Assets = WoodWith("2, 2", R"({ "Level": 1, "Probability": 0.2 })")}};
    Shared::DealWithMetaLayer(game);
    game.Reaction = 0;
    Random random{26};

    // What is on the board and in its crates must be what the crates came with.
    std::vector<Ref<TownMergeBlock>> seen;
    int expected = 0;
    const auto isItem = [](const auto& block) { return block->ID == "Wood" && !block->IsAdBubble; };
    const auto count = [&]
    {
        int units = WoodOnBoard();
        for (const Ref<TownMergeBlock>& block : game.Isle().GetBoard().Blocks())
        {
            units += block->IsCrate() ? block->ContainerContentCount : 0;
            if (block->IsCrate() && std::ranges::count(seen, block) == 0)
            {
                seen.push_back(block);
                expected += block->ContainerContentCount + block->ItemsGiven();
            }
        }
        return units;
    };
    int wrongFrames = 0;
    for (int visit = 0; visit < 6; ++visit)
    {
        game.OnFrame = [&]
        {
            const int units = count();
            wrongFrames += units != expected ? 1 : 0;
        };
        game.Isle().AddWorkerTime();
        for (int move = 0; move < 120; ++move)
        {
            std::vector<Ref<TownMergeBlock>> blocks = game.Isle().GetBoard().Blocks();
            std::erase_if(blocks, [&](const auto& block) { return !isItem(block) && !block->IsCrate(); });
            // A drag that begins while the worker merges moves the camera instead.
            FindInScenes<CameraDrag>(Search::Active)->SetPosition({0, 0, -1.2f});
            game.Hand.AwaitIsland();
            if (blocks.size() < 4 || random.Chance(0.1f))
            {
                game.Isle().CreateContainer(false);
            }
            else if (const Ref<TownMergeBlock> block = random.Pick(blocks); block && block->House)
            {
                game.Isle().GetBoard().Place(*block, {random.Int(-5, 5), 1, 9});
            }
            else if (block && random.Chance(0.2f))
            {
                game.Drag(Islander::Handle(*block), Vector3(random.Int(-1, 2), 0.9f, random.Int(-1, 2)), 0.1);
            }
            else if (block)
            {
                game.Hand.Hold(*block, random.Chance(0.6f) ? 0.02 : random.Float(0.2f, 0.7f));
            }
            game.Advance(random.Float(0.02f, 0.15f));
        }
        game.OnFrame = nullptr;
        count();
        game.Reopen();
        seen.assign(game.Isle().GetBoard().Blocks().begin(), game.Isle().GetBoard().Blocks().end());
        const int units = count();
        ASSERT_EQ(units, expected) << "after visit " << visit;
    }
    EXPECT_EQ(wrongFrames, 0);
    EXPECT_GT(expected, 150);
}

TEST(TownMergeView, AHouseIsOfGlassWhileItHidesAnItemAndAFingerReachesThrough)
{
    IsleTest game{IslandWith({Wood(0, -1, 2), Wood(0, 0), Wood(1, 1)})};
    const Renderer& walls = *game.At(0, -1)->GetNode().FindBelow("_houseBase")->Get<Renderer>();
    game.Advance(3);
    EXPECT_EQ(walls.GetTint().A, 1) << "it is new";
    game.Advance(3);
    EXPECT_LT(walls.GetTint().A, 0.5f);

    game.Tap(game.At(0, 0)->Middle());
    game.Advance(1);
    EXPECT_EQ(game.At(0, 0)->StackCount, 1);

    game.Drag(game.At(0, 0)->Middle(), Vector3(1, 0.5f, 1), 0.2);
    game.Advance(1);
    EXPECT_EQ(walls.GetTint().A, 1);
}

TEST(TownMergeView, AFingerReachesThroughGlassForNoStackThatIsFlying)
{
    IsleTest game{IslandWith({Wood(0, -1, 2), Wood(0, 0, 0, 1), Wood(1, 1, 0, 1)})};
    const Ref<TownMergeBlock> stack = game.At(0, 0);
    game.Await([&] { return stack->IsBehindGlass; }, "the house has turned to glass");
    game.Reaction = 0;
    game.Isle().GetMerger().MergeIntoBlock(game.At(1, 1), true, nullptr, {}).Forget();
    game.Press(stack->Middle());
    ASSERT_TRUE(stack->IsFlying);
    EXPECT_NE(game.Isle().GetTouch().SelectedBlock(), stack.Get());
}

TEST(TownMergeView, ARoofAloneTurnsItsHouseToGlassToo)
{
    IsleTest game{IslandWith({Wood(0, -2, 2), Wood(0, -2, 2), Wood(0, 0)}, 10)};
    game.Isle().GetBoard().Place(*game.At(0, -2), {0, 2, -2});
    game.Isle().GetBoard().CheckHouseBlocks();
    game.Advance(6);
    EXPECT_LT(game.At(0, -2, 2)->GetNode().FindBelow("_houseBase")->Get<Renderer>()->GetTint().A, 0.5f);
}

TEST(TownMergeView, ASettlerIsOfGlassWhileHeHidesAnItem)
{
    IsleTest game{IslandWith({Wood(-2, 3)}, 8)};
    const Renderer& coat = *game.At(-2, 2)->GetNode().FindBelow("Body")->Get<Renderer>();
    game.Advance(3);
    EXPECT_LT(coat.GetTint().A, 0.5f);

    game.Drag(game.At(-2, 3)->Middle(), Vector3(1, 0.5f, 1), 0.2);
    game.Advance(1);
    EXPECT_EQ(coat.GetTint().A, 1);
}

TEST(TownMergeView, AllLandStaysInSightAsItGrows)
{
    IsleTest game{IslandWith({}, 1), {.Engine = {.HasDeveloperTools = true}}};
    // Below the mission panel, and above the level bar.
    const Rect free{{20, 400}, {1040, 1040}};
    while (game.Isle().GetProgress().PlayerLevel() < 14)
    {
        game.PressKey(Key::L);
        game.Advance(1.5);
        game.Hand.AwaitBoard();
        for (const Ref<TownMergeBlock>& tile : game.Isle().GetBoard().Blocks())
        {
            if (tile->Ground && tile->UnlockLevel <= game.Isle().GetProgress().PlayerLevel())
            {
                EXPECT_TRUE(free.Contains(Camera::Main()->WorldToScreen(tile->Middle()))) << tile->UnlockLevel;
            }
        }
    }
}

TEST(TownMergeView, IsTheSameAgainAfterTheWindowWasNarrow)
{
    IsleTest game{IslandWith({}, 1)};
    CameraDrag& view = *FindInScenes<CameraDrag>(Search::Active);
    const float distance = view.Distance();
    const auto widen = [&](float width) { game.GetEngine().Get<Screen>().Size.Set({width, 1920}); };
    for (const float narrow : {810.0f, 200.0f}) // the second one asks for more than the longest distance
    {
        widen(narrow);
        EXPECT_GT(view.Distance(), distance * 1.3f);
        widen(1080);
        EXPECT_NEAR(view.Distance(), distance, 0.01f);
    }
    widen(810);
    view.SetDistance(view.Distance() * 0.9f); // as by two fingers
    widen(1080);
    EXPECT_NEAR(view.Distance(), distance * 0.9f, 0.01f);
}

TEST(TownMergeView, StepsBackAsFarInANarrowWindow)
{
    std::vector<float> distances;
    for (const float width : {1080.0f, 660.0f})
    {
        IsleTest game{IslandWith({}, 1), {.Engine = {.HasDeveloperTools = true}}};
        auto& size = game.GetEngine().Get<Screen>().Size;
        size = Vector2(width, 1920);
        while (game.Isle().GetProgress().PlayerLevel() < 14)
        {
            game.PressKey(Key::L);
            game.Advance(1.5);
            game.Hand.AwaitBoard();
        }
        size = Vector2(1080, 1920);
        distances.push_back(FindInScenes<CameraDrag>(Search::Active)->Distance());
    }
    EXPECT_NEAR(distances[1], distances[0], 0.01f);
}
}
